#include "logic/session/BeatmapAndSongRemovalResolver.h"

#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/leaderboards/LeaderboardNaming.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserGrades.h"
#include "logic/profile/UserLikedBeatmaps.h"
#include "logic/song/SongEvents.h"

namespace lumaro::logic {

void BeatmapAndSongRemovalResolver::ResolveBeatmapsRemoved() {
  const BeatmapUsageData& playable = campaignSongs->AllUserPlayableBeatmaps();
  likedBeatmaps->Cmd_ClearAnyRemovedBeatmaps(playable, campaignSongs->AllBeatmapsInUserCampaign());
  auto outcome = beatmaps->ResolveBeatmapAndSongRemoval(playable, campaignSongs->AllDisabledBeatmaps());

  bool hasChanged = outcome.BeatmapsRemoved || outcome.BeatmapsDisabled || !outcome.ReinstatedBeatmaps.empty() || !outcome.ReenabledBeatmaps.empty() ||
                    !outcome.ActiveBeatmapsWithChangedVersion.empty() || !outcome.RemovedBeatmapsWithChangedVersion.empty() ||
                    !outcome.BeatmapReplacementsPerformed.empty();
  if (hasChanged) {
    grades->Recalculate(nullptr);
    leaderboards->TellOfGlobalScores(*beatmaps, *events);
    for (auto& song : outcome.ReinstatedBeatmaps) {
      if (song->HighestScore->normalizedScore <= 0) continue;
      std::string name = leaderboards->GetBeatmapLeaderboardName(*song->template_());
      events->Dispatch(HighScoreChangedEvent{song->template_(), name, name, song->HighestScore});
    }
  }
  if (!playable.HasBeatmap(frontend->SelectedBeatmap()) && !beatmaps->Songs().empty()) frontend->SetSelectedBeatmap(beatmaps->Songs()[0].template_());
}

}  // namespace lumaro::logic
