#pragma once
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

class DeviceSettings;
class ScreenManager;
class UIButton;
namespace logic {
class UserMusicKit;
}
namespace musickit {
class MusicKitStatus;
struct MusicKitLikedSongsStatusChangedEvent;
struct MusicKitStatusChangedEvent;
}  // namespace musickit

enum class MusicKitButtonLook { SyncRewardAvailable, UserIsFullyEligableForAppleMusic };
class MusicKitButtonState final : public TypedFlowMultiToggle<MusicKitButtonLook> {
 public:
  using State = MusicKitButtonLook;
  using Authored = Fields<TypedFlowMultiToggle<MusicKitButtonLook>>;
};

// Opens the dialog for the music library. The button is hidden on devices without one. Its badge says that liked songs
// have not been synced. `activeRoot` is a child object: the button's own object stays active while it is hidden, so
// that it receives status changes.
class MusicKitButton final : public UIElement {
 public:
  enum class ButtonLocation { Unknown, OptionsMenu, Wishlist };
  static constexpr const char* STATE_APPLE_BUTTON_VISIBLE = "applebuttonvisible";

  void UpdateState();
  void OnStarted() override;

 private:
  void SetShouldBeActive(bool visible);
  void RefreshRooster();
  void OnMainButtonPressed();
  void OnInfoButtonPressed();

  Inject<musickit::MusicKitStatus> musicKitStatus;
  Inject<Signal<musickit::MusicKitStatusChangedEvent>> statusChanged;
  Inject<Signal<musickit::MusicKitLikedSongsStatusChangedEvent>> likedSongsStatusChanged;
  Inject<logic::UserMusicKit> userMusicKit;
  Inject<ScreenManager> screenManager;
  Inject<DeviceSettings> deviceSettings;

  Ref<MusicKitButtonState> buttonState;
  Ref<FlowMultiToggle> state;
  Ref<SceneObject> activeRoot;
  Ref<UIButton> mainButton, infoButton;
  ButtonLocation buttonLocation = ButtonLocation::Unknown;
  std::string buttonTextOverrideWhenNotSynced, buttonTextOverrideWhenSynced;  // ids of translations; can be empty

 public:
  using Self = MusicKitButton;
  using Authored =
      Fields<UIElement, &Self::buttonState, &Self::state, &Self::activeRoot, &Self::mainButton, &Self::infoButton,
             &Self::buttonLocation, &Self::buttonTextOverrideWhenNotSynced, &Self::buttonTextOverrideWhenSynced>;
};

}  // namespace lumaro
