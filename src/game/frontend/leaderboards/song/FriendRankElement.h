#pragma once
#include "game/frontend/leaderboards/song/FriendRank.h"
#include "game/frontend/playsong/AbstractPlaySongScreenAddon.h"
#include "game/frontend/social/brags/RankBragRooster.h"
#include "game/services/social/boards/LeaderboardDataEntry.h"

namespace lumaro::logic {
class FeatureFlags;
class LeaderboardNaming;
}  // namespace lumaro::logic

namespace lumaro {

class BeatmapLeaderboardScreenController;
class BeatmapLeaderboardScreenHelperFrontend;
class Face;
class FriendLeaderboards;
class LastPlayedBeatmapScoreTracking;
class PlaySongScreen;
class PlaySongScreenModel;
class ShufflePlayFrontendController;
class SocialPlayers;
class UIButton;
class UserRoostersClient;
struct PlaySongScreenSetSongEvent;

// At home: the player's place among friends on the chosen song, and the way to its board. After a song it counts up to
// the new place; a bubble tells when there is somebody to brag to, or nobody to compare with.
class FriendRankElement final : public AbstractPlaySongScreenAddon {
 public:
  void TransitionIn() override;
  void OnTransitionInComplete() override;
  Task<> ShowRewards(Ref<PlaySongScreen> playSongScreen) override;

  void OnInjected() override;

 private:
  void OnSongSet(const PlaySongScreenSetSongEvent& event);
  void RefreshLeaderboardRank();
  int RankOn(const LeaderboardEntries& board) const;
  void RefreshRank();
  void ShowRank(int place);
  void ShowBubble(RankBragRooster::Rooster rooster, SceneObject& bubble);
  void ShowBeatmapLeaderboard();

  Inject<BeatmapLeaderboardScreenController> leaderboardController;
  Inject<BeatmapLeaderboardScreenHelperFrontend> leaderboardHelper;
  Inject<FriendLeaderboards> friendLeaderboards;
  Inject<LastPlayedBeatmapScoreTracking> lastPlayed;
  Inject<PlaySongScreenModel> model;
  Inject<RankBragRooster> rankBragRooster;
  Inject<ShufflePlayFrontendController> shuffle;
  Inject<SocialPlayers> socialPlayers;
  Inject<UserRoostersClient> roosters;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
  Inject<Signal<PlaySongScreenSetSongEvent>> songSet;

  Ref<UIButton> beatmapLeaderboardButton;
  Ref<Face> face;
  Ref<SceneObject> rankUpObject, bragBubble, noFriendsBubble;

  Ptr<BeatmapTemplate> beatmap;
  FriendRank rank;
  bool isArriving = false;  // the screen is coming in: the former place is shown until it has been counted up

 public:
  using Self = FriendRankElement;
  using Authored = Fields<AbstractPlaySongScreenAddon, &Self::beatmapLeaderboardButton, &Self::face,
                          &Self::rankUpObject, &Self::bragBubble, &Self::noFriendsBubble>;
};

}  // namespace lumaro
