#include "game/frontend/events/leaderboard/SongLeaderboardEvent_InfoDialog.h"

#include "game/frontend/events/leaderboard/SongLeaderboardEvent_SongElement.h"
#include "game/ui/lists/LocalPrefabPool.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/time/TimeElement.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

using Item = SongLeaderboardEvent_InfoSongItem;

void Item::Setup(logic::LiveOpsLeaderboardEvent& event, int index) {
  game = &event;
  segmentIndex = index;
  LocalPrefabPool<SongLeaderboardEvent_SongElement> songs(engineFactory.get(), songPrefab);
  for (const auto& set : event.Template().segments[std::size_t(index)].beatmaps)
    if (set.beatmap()) songs.GetNext()->Populate(event, set, /*canJoin=*/false);
  OnUpdate();
}

void Item::OnUpdate() {
  if (!game) return;
  const DateTime now = time->Timestamp(), start = game->GetSegmentIndexStartTime(segmentIndex),
                 end = game->GetSegmentIndexEndTime(segmentIndex);
  const bool isPlayed = game->Data().leaderboardSegmentIndex == segmentIndex && game->Data().leaderboardEnded;
  const std::string_view current = now <= start ? "notstarted" : now >= end ? "ended" : isPlayed ? "played" : "started";
  if (current == shownState) return;
  state->SetStateActive(std::exchange(shownState, current), false);
  state->SetStateActive(current, true);
  timeElement->InitialiseWithDebugOffset(now <= start ? start : end);
}

void SongLeaderboardEvent_InfoDialog::Setup(logic::LiveOpsLeaderboardEvent& game) {
  SetEvent(game);
  LocalPrefabPool<Item> items(engineFactory.get(), itemPrefab);
  for (int segment = 0; segment < int(game.Template().segments.size()); ++segment)
    items.GetNext()->Setup(game, segment);
}

}  // namespace lumaro
