/*
 * Turns the events of a pool into counters for each template. PrefabPoolCreated must add a
 * template first, since events with an unknown id change nothing. Created and reused copies both
 * pass through Wake, and a release moves a copy from awake to asleep.
 */
#include "game/othergames/PoolStatsTracker.h"

namespace lumaro {

void PoolStatsTracker::Reset() {
  // The entries and their names stay, so later events are still counted.
  for (auto& [id, stats] : Stats) stats.Reset();
}

void PoolStatsTracker::ResetHighWater() {
  for (auto& [id, stats] : Stats) stats.ResetHighWater();
}

// The count rises before the comparison, so the maximum includes the new copy.
static void Wake(PoolStatsTracker::PoolStats& stats) { stats.MaxAwake = std::max(stats.MaxAwake, ++stats.NumAwake); }

void PoolStatsTracker::PoolInstancePrepooled(int prefabId, PooledGameObject&) {
  if (PoolStats* stats = Stats.Find(prefabId)) ++stats->NumPrepooled;
}

void PoolStatsTracker::PoolInstanceCreated(int prefabId, PooledGameObject&) {
  PoolStats* stats = Stats.Find(prefabId);
  if (!stats) return;
  ++stats->NumCacheMisses;
  Wake(*stats);
}

void PoolStatsTracker::PoolInstanceUsed(int prefabId, PooledGameObject&) {
  PoolStats* stats = Stats.Find(prefabId);
  if (!stats) return;
  --stats->NumAsleep;
  Wake(*stats);
}

void PoolStatsTracker::PoolInstanceReleasing(int prefabId, PooledGameObject&) {
  PoolStats* stats = Stats.Find(prefabId);
  if (!stats) return;
  --stats->NumAwake;
  ++stats->NumAsleep;
}

void PoolStatsTracker::PoolInstanceDestroying(int prefabId, PooledGameObject&) {
  if (PoolStats* stats = Stats.Find(prefabId)) --stats->NumAwake;
}

}  // namespace lumaro
