#pragma once

namespace lumaro {

class MainMenuModel;
class ScreenManager;
class DeeplinkRewardClientSystem;
class GameCanvas;
class PlaySongScreenController;
class PostTransitionPopups;
struct SongCollectionShown;

// Collects the presents of links when the player comes home, or at once while he is there with nothing else open.
class PresentsAtHome final : public Object {
 public:
  void OnInjected() override;

 private:
  bool CanImmediatelyCollectReward() const;

  Inject<EventBus> eventBus;
  Inject<GameCanvas> gameCanvas;
  Inject<DeeplinkRewardClientSystem> deeplinkRewards;
  Inject<PlaySongScreenController> playSong;
  Inject<PostTransitionPopups> popups;
  Inject<MainMenuModel> mainMenuModel;
  Inject<ScreenManager> screenManager;
  bool songCollectionShown = false;
};

}  // namespace lumaro
