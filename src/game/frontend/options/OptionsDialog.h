#pragma once
#include "game/ui/screens/UIAnimationScreen.h"

namespace lumaro {

class DeviceSettings;
class PlayerSupport;
class UIButton;
struct PlayerSupportMessageUpdateEvent;
namespace musickit {
struct MusicKitLikedSongsStatusChangedEvent;
}

// What the gear opens: the ways to the settings, to the sound's delay, to the music library and to help.
class OptionsDialog final : public UIAnimationScreen {
 public:
  BackKey OnBackKey() override { return CloseOnBackKey(); }
  void Enter(Callback<> onTransitionComplete = {}) override;
  void CloseFromAnotherUIOnTop();  // tutorials are not told then that the player is back in the menus
  void OnInjected() override;

 private:
  enum class OptionsDialogCloseType { Regular, ClosedByUIOnTop };
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  void RefreshRooster();

  Inject<PlayerSupport> playerSupport;
  Inject<Signal<FtueTriggerEvent>> triggerDispatcher;
  Inject<Signal<musickit::MusicKitLikedSongsStatusChangedEvent>> likedSongsStatusChanged;
  Inject<DeviceSettings> deviceSettings;
  Inject<Signal<PlayerSupportMessageUpdateEvent>> playerSupportMessageUpdate;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<UIButton> settingsButton, supportButton;
  OptionsDialogCloseType closeType = OptionsDialogCloseType::Regular;

 public:
  using Authored = Fields<UIAnimationScreen, &OptionsDialog::closeButtons, &OptionsDialog::settingsButton,
                          &OptionsDialog::supportButton>;
};

}  // namespace lumaro
