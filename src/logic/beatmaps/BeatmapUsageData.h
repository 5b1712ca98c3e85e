#pragma once
#include "logic/RuleRecords.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro::logic {

using config::BeatmapTemplate;

// A set of beatmaps, in the order in which they were added. Beatmaps with the same id count as the same.
class BeatmapUsageData {
 public:
  const std::vector<BeatmapTemplate*>& Beatmaps() const { return beatmaps; }
  void AddBeatmap(BeatmapTemplate* beatmap) {
    if (beatmap && beatmapsById.emplace(beatmap->id, beatmap).second) beatmaps.push_back(beatmap);
  }
  bool HasBeatmap(const BeatmapTemplate* beatmap) const { return beatmap && HasBeatmapId(beatmap->id); }
  bool HasBeatmapId(std::uint32_t id) const { return beatmapsById.contains(id); }
  // Keeps the beatmap in the list.
  void RemoveBeatmapCache(const BeatmapTemplate& beatmap) { beatmapsById.erase(beatmap.id); }

 private:
  std::vector<BeatmapTemplate*> beatmaps;
  std::unordered_map<std::uint32_t, BeatmapTemplate*> beatmapsById;
};

bool IsApproved(const config::SongTemplate* song);
// Without an edition, every item matches.
bool Matches(const config::GameSKU* gameSku, std::optional<std::uint32_t> skuIdOfItem);

// Returns the beatmaps of the song catalogue that belong to this edition of the game, in the catalogue's order.
BeatmapUsageData GetAllBeatmapsInGame(const GameConfig& gameConfig, const SongConfig& songConfig);
BeatmapUsageData GetAllCalibrationBeatmaps(const GameConfig& gameConfig, const SongConfig& songConfig);

}  // namespace lumaro::logic
