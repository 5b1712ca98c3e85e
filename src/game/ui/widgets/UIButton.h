#pragma once
#include "core/callbacks/EventBus.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/IFtueTaggableUi.h"
#include "model/noxaudio.fwd.h"

namespace kestrun {
template <class T> class ConfigHandle;
}

namespace lumaro {

class CurrencyElement;
class FlowMotion;
class InteractionLocker;
class Rooster;
class UIButton;
class UIInteractionComponent;
struct FtueTriggerEvent;

enum class UIButtonLook {
  Pressed,
  Disabled,
  Locked,
  DisabledPressed,
  LockedPressed,
  Roostered,
  Shiney,
  LoadingSpinner
};
class UIButtonState final : public TypedFlowMultiToggle<UIButtonLook> {
 public:
  using State = UIButtonLook;
  using Authored = Fields<TypedFlowMultiToggle<UIButtonLook>>;
};

// Fired for every tap on an enabled button.
struct UIButtonClickedEvent {
  Ref<UIButton> Button;
};

// The game's button. Its input component reports touches. A button can be enabled, disabled or locked. A locked button
// still reacts to a tap, for example with an explanation. Each of the three modes has its own sounds and its own
// pressed look.
class UIButton : public Component, public IFtueTaggableUi {
 public:
  virtual bool Interactable() const { return interactable; }
  virtual void SetInteractable(bool value);
  bool FullyInteractable() const;  // also false while the player's input is locked
  bool Locked() const { return locked; }
  void SetLocked(bool value);
  bool LoadingSpinner() const { return loadingSpinner; }
  void SetLoadingSpinner(bool value);
  void SetShiney(bool on);
  // Shows or hides the button's badge, if there is one; a count below 1 is not shown.
  void EnableNewRooster(bool enabled, int count = -1);
  void EnableAlertRooster(bool enabled, int count = -1);

  Ref<CurrencyElement> currencyElement;  // the currency of the button's price; optional

  void AddListener(const Callback<>& action) { enabledTappedEvent.Add(action); }
  void RemoveListener(const Callback<>& action) { enabledTappedEvent.Remove(action); }
  void ClearListener() { enabledTappedEvent.RemoveAll(); }
  void AddEnterListener(const Callback<>& action) { enabledEnterEvent.Add(action); }
  void AddExitListener(const Callback<>& action) { enabledExitEvent.Add(action); }
  // These listeners are called instead of the others while the button is locked.
  void AddLockedListener(const Callback<>& action) { lockedTappedEvent.Add(action); }
  void RemoveLockedListener(const Callback<>& action) { lockedTappedEvent.Remove(action); }
  // Ids of audio events; 0: no sound.
  void SetTapAudioTrigger(std::uint32_t tap) { tapAudioTrigger = tap; }
  void SetTouchAudioTriggers(std::uint32_t enter, std::uint32_t exit) {
    touchEnterAudioTrigger = enter;
    touchExitAudioTrigger = exit;
  }
  void OnTapped();

  void SetupStates() {
    if (states) states->Setup();
  }
  void SetFtueTriggerId(std::string id) { ftueTriggerId = std::move(id); }
  const std::string& FtueTaggableId() const override { return ftueTriggerId; }
  SceneObject* FtueTaggableGameObject() const override { return Owner().get(); }

  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 protected:
  void SetState(UIButtonLook state, bool on) {
    if (states) states->SetStateActive(state, on);
  }

 private:
  enum class Mode { Enabled, Disabled, Locked };
  // Ids of audio events; 0: no sound.
  struct Sounds {
    std::uint32_t tap, enter, exit;
  };
  Mode CurrentMode() const;
  Sounds SoundsOf(Mode mode) const;
  static UIButtonLook PressedLook(Mode mode);
  void PostAudio(std::uint32_t audioEventId) const;
  void OnTouchEnter();
  void OnTouchExit(bool isClick);

  Inject<EventBus> eventBus{optional};
  Inject<ConfigHandle<noxaudio::AudioConfig>> audioConfig{optional};
  Inject<InteractionLocker> interactionLocker{optional};
  Inject<Signal<UIButtonClickedEvent>> clickedDispatcher{optional};
  Inject<FtueTaggedUis> ftueTaggables{optional};
  Inject<Signal<FtueTriggerEvent>> ftueTriggerDispatcher{optional};

  Ref<UIButtonState> states;
  Ref<UIInteractionComponent> inputComponent;  // without it the button cannot be tapped
  Ref<Rooster> rooster;
  bool playTapSounds = true;
  std::string ftueTriggerId;  // the button's id in the first-time experience
  Ref<FlowMotion> tappedAnimation, lockedTappedAnimation;
  std::uint32_t tapAudioTrigger = 0, touchEnterAudioTrigger = 0, touchExitAudioTrigger = 0;
  std::uint32_t disabledTapAudioTrigger = 0, disabledTouchEnterAudioTrigger = 0, disabledTouchExitAudioTrigger = 0;
  std::uint32_t lockedTapAudioTrigger = 0, lockedTouchEnterAudioTrigger = 0, lockedTouchExitAudioTrigger = 0;
  bool disableAnimationsWhenDisabled = false, disableAnimationsWhenLocked = false;
  bool locked = false, interactable = true, loadingSpinner = false, shiney = false;
  Signal<> enabledTappedEvent, enabledEnterEvent, enabledExitEvent, lockedTappedEvent;

 public:
  using Authored = Fields<
      Component, &UIButton::states, &UIButton::inputComponent, &UIButton::playTapSounds, &UIButton::ftueTriggerId,
      &UIButton::tappedAnimation, &UIButton::lockedTappedAnimation, &UIButton::tapAudioTrigger,
      &UIButton::touchEnterAudioTrigger, &UIButton::touchExitAudioTrigger, &UIButton::disabledTapAudioTrigger,
      &UIButton::disabledTouchEnterAudioTrigger, &UIButton::disabledTouchExitAudioTrigger,
      &UIButton::lockedTapAudioTrigger, &UIButton::lockedTouchEnterAudioTrigger, &UIButton::lockedTouchExitAudioTrigger,
      &UIButton::disableAnimationsWhenDisabled, &UIButton::disableAnimationsWhenLocked, &UIButton::locked,
      &UIButton::interactable, &UIButton::shiney, &UIButton::currencyElement, &UIButton::rooster>;
};

}  // namespace lumaro
