#include "game/frontend/results/FriendsOfPlay.h"

#include "game/frontend/leaderboards/brags/FriendBragResultsScreen.h"
#include "game/frontend/leaderboards/brags/ShareConfirmDialog.h"
#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/FriendLeaderboards.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/song/GameSetup.h"
#include "model/config/beatmaps.h"
#include "model/vantor.commands/song.h"

namespace lumaro {

void FriendsOfPlay::LoadBoard() {
  BeatmapTemplate& beatmap = *gameSetup->BeatMap;
  if (featureFlags->FriendsSongLeaderboardEnabled() && friendLeaderboards->GetCachedLeaderboard(beatmap).empty())
    friendLeaderboards->SyncLeaderboard(leaderboardNaming->GetBeatmapLeaderboardInfo(beatmap, /*friendsOnly=*/true));
}

void FriendsOfPlay::DescribeStart(commands::RhythmGameStarted_VexorAudit& started) {
  const LeaderboardEntries& board = friendLeaderboards->GetCachedLeaderboard(*gameSetup->BeatMap);
  const LeaderboardDataEntry* own = FindEntry(board, socialPlayers->User());
  started.numFriends = socialPlayers->GetNumOfFriends();
  started.currentBeatmapLeaderboardRank = own ? own->Position : 0;
  started.currentBeatmapLeaderboardNumEntries = static_cast<int>(board.size());
}

void FriendsOfPlay::DescribeEnd(commands::RhythmGameEnded_VexorAudit& ended) {
  const FriendLeaderboards::Ranks ranks =
      friendLeaderboards->RanksWith(*gameSetup->BeatMap, ended.score->absoluteScore);
  ended.previousBeatmapLeaderboardRank = ranks.Before;
  ended.currentBeatmapLeaderboardRank = ranks.After;
  ended.currentBeatmapLeaderboardNumEntries = ranks.NumEntries;
}

void FriendsOfPlay::EnterScore(const BeatmapScore& score) {
  friendLeaderboards->UpdateUserScore(*gameSetup->BeatMap, score.absoluteScore);
}

Task<bool> FriendsOfPlay::ShowBragResults(Ptr<BeatmapScore> score) {
  if (!gameSetup->FriendBrag) co_return false;
  Ref<FriendBragResultsScreen> screen = co_await screenManager->GetScreen<FriendBragResultsScreen>();
  if (!screen) co_return false;
  Completion<bool> triesAgain;
  auto answer = [&](bool again) { return Callback<>(this, [triesAgain, again]() mutable { triesAgain.Set(again); }); };
  screen->Setup(gameSetup->FriendBrag, score, /*onRetrySelected=*/answer(true), /*onContinueSelected=*/answer(false));
  screen->Enter();
  co_return co_await triesAgain;
}

void FriendsOfPlay::OfferToShare(const Ptr<BeatmapScore>& score) {
  screenManager->RequestScreen<ShareConfirmDialog>(
      {this, [this, score](ShareConfirmDialog* dialog) {
         if (!dialog) return;
         dialog->Setup(*gameSetup->BeatMap, *score,
                       {this, [this, score] { shareDispatcher->Dispatch({gameSetup->BeatMap, score}); }});
         dialog->Enter();
       }});
}

}  // namespace lumaro
