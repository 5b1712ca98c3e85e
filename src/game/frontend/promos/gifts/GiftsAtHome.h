#pragma once

namespace lumaro {

class DeeplinkRewardClientSystem;
class FreeMoment;
class GameCanvas;
class MainMenuModel;
class PlaySongScreenController;
class PostTransitionPopups;
class ScreenManager;
class TransactionStepRewarderHelper;

// Collects gifts from links when the home screen opens, or at once if it is already open without dialogs.
class GiftsAtHome final : public Object {
 public:
  void OnInjected() override;

 private:
  bool CanImmediatelyCollectReward() const;

  Inject<FreeMoment> freeMoment;
  Inject<GameCanvas> gameCanvas;
  Inject<DeeplinkRewardClientSystem> deeplinkRewards;
  Inject<PlaySongScreenController> playSong;
  Inject<PostTransitionPopups> popups;
  Inject<MainMenuModel> mainMenuModel;
  Inject<ScreenManager> screenManager;
  Inject<TransactionStepRewarderHelper> rewarderHelper;
};

}  // namespace lumaro
