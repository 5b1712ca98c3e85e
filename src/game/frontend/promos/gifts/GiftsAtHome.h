#pragma once

namespace lumaro {

class MainMenuModel;
class ScreenManager;
class DeeplinkRewardClientSystem;
class GameCanvas;
class PlaySongScreenController;
class PostTransitionPopups;
class TransactionStepRewarderHelper;
struct SongCollectionShown;

// Collects gifts from links when the home screen opens, or at once if it is already open without dialogs.
class GiftsAtHome final : public Object {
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
  Inject<TransactionStepRewarderHelper> rewarderHelper;
  bool songCollectionShown = false;
};

}  // namespace lumaro
