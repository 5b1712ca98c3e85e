#pragma once
#include "game/frontend/leaderboards/song/BeatmapLeaderboardScreenController.h"
#include "game/ui/screens/UIDialog.h"

namespace lumaro {

class ConnectionNotice;
class FixedListLeaderboardView;
class FlowMultiToggle;
class SongInfoElement;
class UIButton;
struct FtueTriggerEvent;

// The friends' leaderboard of one song. After a new high score it shows which friends the player has passed.
class BeatmapLeaderboardScreen final : public UIDialog {
 public:
  void Setup(BeatmapLeaderboardScreenSetup setup, LeaderboardRows entries);

  void OnInjected() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;

 private:
  void PlaySong();
  void AddFriend();

  Inject<ConnectionNotice> connection;
  Inject<Signal<FtueTriggerEvent>> triggerDispatcher;

  Ref<SongInfoElement> songInfoElement;
  Ref<FixedListLeaderboardView> leaderboardView;
  Ref<CanvasGroup> screenCanvasGroup;
  std::vector<Ref<UIButton>> closeButtons, addFriendsButtons;
  Ref<UIButton> playSongButton, addFriendButton;
  Ref<SceneObject> alone;        // shown if no friend has a score
  Ref<SceneObject> unreachable;  // shown if the board could not be loaded
  Ref<FlowMultiToggle> states;   // "NoFriends": only the player has a score

  BeatmapLeaderboardScreenSetup setup;
  LeaderboardRows playerEntries;

 public:
  using Self = BeatmapLeaderboardScreen;
  using Authored =
      Fields<UIDialog, &Self::songInfoElement, &Self::leaderboardView, &Self::screenCanvasGroup, &Self::closeButtons,
             &Self::addFriendsButtons, &Self::playSongButton, &Self::addFriendButton, &Self::alone, &Self::unreachable,
             &Self::states>;
};

}  // namespace lumaro
