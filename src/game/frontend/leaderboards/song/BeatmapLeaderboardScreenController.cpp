#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"

#include "core/collections/ListQueries.h"
#include "game/frontend/leaderboards/brags/BragSender.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreen.h"
#include "game/frontend/players/PublicViewProfileScreen.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/FriendLeaderboards.h"
#include "game/services/social/boards/LastPlayedBeatmapScoreTracking.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/profile/UserRoosters.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"

namespace lumaro {

void BeatmapLeaderboardScreenController::ShowBeatmapFriendLeaderboard(const BeatmapLeaderboardScreenSetup& setup) {
  userRoosters->SetSeen({logic::UserRoosters::NewRankLeaderboard});
  screenManager->RequestScreen<BeatmapLeaderboardScreen>(
      {this, [this, setup](BeatmapLeaderboardScreen* screen) {
         if (!screen) return;
         if (!screen->CanEnter())
           return Logger::ErrorCh(
               "LeagueFlowController", 0,
               "BeatmapLeaderboardScreenController.StartFlow() called while previous flow was still active.");
         screen->Setup(setup, GetBeatmapFriendLeaderboardEntries(*setup.BeatmapTemplate));
         screen->Enter();
       }});
}

LeaderboardRows BeatmapLeaderboardScreenController::GetBeatmapFriendLeaderboardEntries(BeatmapTemplate& beatmap) {
  const model::BeatmapTO* owned = userBeatmaps->GetOwnedBeatmap(&beatmap);
  const bool mayBrag = owned && owned->BragState && owned->HighestScore && userFriendBrags->IsBragStillValid(*owned);
  const bool justImproved = lastBeatmapScore->LastPlayedBeatmap().get() == &beatmap;

  LeaderboardRows rows;
  bool hasPassedAnybody = false;
  for (const Ref<LeaderboardDataEntry>& entry : friendLeaderboards->GetCachedLeaderboard(beatmap)) {
    auto row = New<LeagueLeaderboardListData>(entry);
    row->BeatmapType = logic::GetBeatmapType(&beatmap);
    row->IsUser = socialPlayers->IsUser(row->Player());
    row->ShowScore = true;
    const bool isPassed =
        mayBrag && !row->IsUser && entry->Score >= owned->BragState->bragScoreThresholdMin &&
        entry->Score < owned->HighestScore->absoluteScore;
    row->AlreadyBraggedTo = mayBrag && Exists(owned->BragState->braggedToPlayers, entry->Player->Clide);
    row->CanBragTo = isPassed && !row->AlreadyBraggedTo;
    row->RankedDown = isPassed && justImproved;
    row->OnBragSelected = {
        this, [this, song = Ptr(&beatmap)](SocialPlayer& target) { HandleBragSelected(target, song); }};
    row->OnViewProfileSelected = {this, &BeatmapLeaderboardScreenController::HandleOnViewProfileSelected};
    hasPassedAnybody |= row->RankedDown;
    rows.push_back(row);
  }
  if (const int own = IndexOfUser(rows); own >= 0) rows[own]->RankedUp = hasPassedAnybody;
  return rows;
}

bool BeatmapLeaderboardScreenController::CanBragToAnyoneOnLeaderboard(BeatmapTemplate& beatmap) {
  return Exists(GetBeatmapFriendLeaderboardEntries(beatmap), [](const Ref<LeagueLeaderboardListData>& row) {
    return row->CanBragTo;
  });
}

void BeatmapLeaderboardScreenController::HandleBragSelected(SocialPlayer& target, const Ptr<BeatmapTemplate>& beatmap) {
  // BragSender informs the row, so no callback is needed.
  bragSender->Brag(&target, beatmap, userBeatmaps->GetOwnedBeatmap(beatmap.get())->HighestScore, /*onSent=*/{});
}

void BeatmapLeaderboardScreenController::HandleOnViewProfileSelected(SocialPlayer& player) {
  PublicViewProfileScreen::Open(
      *screenManager, player, PublicViewProfileScreen::SourceScreen::Leaderboard_BeatmapFriends);
}

}  // namespace lumaro
