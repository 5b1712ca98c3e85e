#include "game/frontend/leaderboards/song/FriendRankElement.h"

#include "core/collections/ListQueries.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "engine/tween/Tweens.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/shuffle/ShufflePlayFrontendController.h"
#include "game/frontend/leaderboards/LeagueLeaderboardListData.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenHelperFrontend.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/FriendLeaderboards.h"
#include "game/services/social/boards/LastPlayedBeatmapScoreTracking.h"
#include "game/text/Lang.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Icon.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/profile/UserRoosters.h"
#include "model/config/beatmaps.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"
#include "model/vantor.model/songs.h"

namespace lumaro {

using Hint = RankBragRooster::Rooster;

void FriendRankElement::OnInjected() {
  Owner()->SetActive(featureFlags->FriendsSongLeaderboardEnabled());
  beatmapLeaderboardButton->AddListener({this, &FriendRankElement::ShowBeatmapLeaderboard});
  songSet->Add(this, &FriendRankElement::OnSongSet);
}

// ---- Finding the rank

void FriendRankElement::OnSongSet(const PlaySongScreenSetSongEvent& event) {
  if (event.Beatmap != lastPlayed->LastPlayedBeatmap()) lastPlayed->Reset();
  beatmap = featureFlags->FriendsSongLeaderboardEnabled() ? event.Beatmap : nullptr;
  if (!beatmap) return;

  const LeaderboardEntries& board = friendLeaderboards->GetCachedLeaderboard(*beatmap);
  const vantor::model::BeatmapTO* owned = model->CurrentBeatmapTO();
  const bool isNews = roosters->Contains({logic::UserRoosters::NewRankHomepage}) && owned && owned->BragState;
  rank = {.RankStart = isNews ? owned->BragState->previousRank : RankOn(board), .WasOnBoard = !board.empty()};
  rank.SetRank(RankOn(board), static_cast<int>(board.size()));
  RefreshRank();
  if (event.ForceRefreshLeaderboard) RefreshLeaderboardRank();
}

void FriendRankElement::RefreshLeaderboardRank() {
  const logic::LeaderboardInfo board = leaderboardNaming->GetBeatmapLeaderboardInfo(*beatmap, /*friendsOnly=*/true);
  friendLeaderboards->SyncLeaderboard(
      board, {this, [this, askedFor = beatmap](const SyncResult& result) {
                if (result.WasResultError || askedFor != beatmap) return;
                rank.RankSyncUpdate(RankOn(result.AvailableResults), static_cast<int>(result.AvailableResults.size()));
                RefreshRank();
              }});
}

int FriendRankElement::RankOn(const LeaderboardEntries& board) const {
  const LeaderboardDataEntry* own = FindEntry(board, socialPlayers->User());
  return own && own->Score > 0 ? own->Position : FriendRank::kNone;
}

// ---- Returning from a song

void FriendRankElement::TransitionIn() {
  isArriving = true;
  RefreshRank();
}

Task<> FriendRankElement::ShowRewards(Ref<PlaySongScreen>) {
  if (!beatmap) co_return;
  if (friendLeaderboards->GetCachedLeaderboard(*beatmap).size() < 2) {
    if (rankBragRooster->CanTriggerNoFriendRooster()) rankBragRooster->AddRooster(beatmap->id, Hint::NoFriends);
    co_return;
  }
  if (!rank.RankChanged()) co_return;
  rankBragRooster->SetRoosterSeen(beatmap->id, Hint::NoFriends);
  if (leaderboardController->CanBragToAnyoneOnLeaderboard(*beatmap)) {
    rankBragRooster->AddRooster(beatmap->id, Hint::Brag);
    if (featureFlags->ShufflePlayNoAutoShuffleIfBragActive()) shuffle->CancelAutoShuffle();
  }

  const int from = rank.RankStart == FriendRank::kNone ? rank.RankMax : rank.RankStart;
  Tween counting = ValueTo(Func<int>(this, [from] { return from; }), Callback<int>(this, &FriendRankElement::ShowRank),
                           rank.RankEnd, Motion::kNumbers.seconds);
  co_await counting.Ease(Motion::kNumbers.ease).Wait();
  isArriving = false;
  RefreshRank();
  PunchScale(*rankUpObject->Transform(), {0.4f, 0.4f, 0}, Motion::kDialog.seconds);
}

void FriendRankElement::OnTransitionInComplete() {
  isArriving = false;
  roosters->SetSeen({logic::UserRoosters::NewRankHomepage});
  RefreshRank();
}

// ---- Drawing the rank

void FriendRankElement::RefreshRank() {
  if (!beatmap) return;
  ShowRank(isArriving ? rank.RankStart : rank.RankEnd);
  rankUpObject->SetActive(!isArriving && rank.RankChanged());
  ShowBubble(Hint::Brag, *bragBubble);
  ShowBubble(Hint::NoFriends, *noFriendsBubble);
}

void FriendRankElement::ShowRank(int place) {
  face->SetText(place < 1 ? "" : Lang::Ordinal(place).ToString());
  face->SetSign(place < 1 ? Sign::Trophy : Sign::None);
}

void FriendRankElement::ShowBubble(Hint rooster, SceneObject& bubble) {
  const vantor::model::BeatmapTO* owned = model->CurrentBeatmapTO();
  if (owned) rankBragRooster->RemoveIfExpired(*owned, rooster);
  bubble.SetActive(owned && !isArriving && rankBragRooster->Exist(beatmap->id, rooster));
}

void FriendRankElement::ShowBeatmapLeaderboard() {
  if (!beatmap) return;
  leaderboardHelper->ShowBeatmapFriendLeaderboard(beatmap, /*returningToMainMenuOnClose=*/true);
  for (Hint rooster : {Hint::Brag, Hint::NoFriends}) rankBragRooster->SetRoosterSeen(beatmap->id, rooster);
  RefreshRank();
}

}  // namespace lumaro
