#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class DeviceSettings;
class FtueTriggersSystem;
class PlayerSupport;
class UIButton;
struct PlayerSupportMessageUpdateEvent;
namespace musickit {
struct MusicKitLikedSongsStatusChangedEvent;
}

// The options menu. It opens the settings, the calibration of the sound's delay, the music library and the support
// dialog.
class OptionsDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void Enter(Callback<> onTransitionComplete = {}) override;
  // Like Close, but does not report to the tutorials that the player is back in the menus.
  void CloseFromAnotherUIOnTop();
  void OnInjected() override;

 private:
  enum class OptionsDialogCloseType { Regular, ClosedByUIOnTop };
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  void RefreshRooster();

  Inject<PlayerSupport> playerSupport;
  Inject<FtueTriggersSystem> ftueTriggers;
  Inject<Signal<FtueTriggerEvent>> triggerDispatcher;
  Inject<Signal<musickit::MusicKitLikedSongsStatusChangedEvent>> likedSongsStatusChanged;
  Inject<DeviceSettings> deviceSettings;
  Inject<Signal<PlayerSupportMessageUpdateEvent>> playerSupportMessageUpdate;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> settingsButton, supportButton, howToPlayButton;
  OptionsDialogCloseType closeType = OptionsDialogCloseType::Regular;

 public:
  using Authored = Fields<UIAnimationScreen, &OptionsDialog::closeButtons, &OptionsDialog::settingsButton,
                          &OptionsDialog::supportButton, &OptionsDialog::howToPlayButton>;
};

}  // namespace lumaro
