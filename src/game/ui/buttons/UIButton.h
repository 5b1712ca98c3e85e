#pragma once
#include "core/callbacks/EventBus.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/tutorials/IFtueTaggableUi.h"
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

// every tap that counts, wherever it is
struct UIButtonClickedEvent {
  Ref<UIButton> Button;
};

// The game's button. It hears of fingers through its input component. What a touch means depends on whether it is
// locked, which is something to say so about, or merely cannot be pressed now. Each of the three has sounds and a
// pressed look.
class UIButton : public Component, public IFtueTaggableUi {
 public:
  virtual bool Interactable() const { return interactable; }
  virtual void SetInteractable(bool value);
  bool FullyInteractable() const;  // and the player's input is on
  bool Locked() const { return locked; }
  void SetLocked(bool value);
  bool LoadingSpinner() const { return loadingSpinner; }
  void SetLoadingSpinner(bool value);
  void SetShiney(bool on);
  void EnableNewRooster(bool enabled, int count = -1);  // its badge, if it has one; a count below 1 is not shown
  void EnableAlertRooster(bool enabled, int count = -1);

  Ref<CurrencyElement> currencyElement;  // of its price, if it has one

  void AddListener(const Callback<>& action) { enabledTappedEvent.Add(action); }
  void RemoveListener(const Callback<>& action) { enabledTappedEvent.Remove(action); }
  void ClearListener() { enabledTappedEvent.RemoveAll(); }
  void AddEnterListener(const Callback<>& action) { enabledEnterEvent.Add(action); }
  void AddExitListener(const Callback<>& action) { enabledExitEvent.Add(action); }
  // instead of the others, while it is locked
  void AddLockedListener(const Callback<>& action) { lockedTappedEvent.Add(action); }
  void RemoveLockedListener(const Callback<>& action) { lockedTappedEvent.Remove(action); }
  // Ids of audio events; 0: none.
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
  // ids of audio events; 0: none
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
  Ref<UIInteractionComponent> inputComponent;  // without one nobody can tap it
  Ref<Rooster> rooster;
  bool playTapSounds = true;
  std::string ftueTriggerId;  // by which the first-time experience knows it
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
