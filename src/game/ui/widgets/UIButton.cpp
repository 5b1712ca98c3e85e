#include "game/ui/widgets/UIButton.h"

#include "data/ConfigHandle.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/audio/NoxAudio.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/input/UIInteractionComponent.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/widgets/Rooster.h"

namespace lumaro {

// ---- Creation and state

void UIButton::OnCreated() {
  if (inputComponent) {
    inputComponent->AddEnterListener({this, &UIButton::OnTouchEnter});
    inputComponent->AddExitListener({this, &UIButton::OnTouchExit});
    inputComponent->AddTapListener({this, &UIButton::OnTapped});
  }
  SetShiney(shiney);
  SetState(UIButtonLook::Disabled, !interactable);
  SetState(UIButtonLook::Locked, locked);
}

void UIButton::OnStarted() {
  SetupStates();
  if (!ftueTriggerId.empty() && ftueTaggables) ftueTaggables->Register(this);
}

void UIButton::OnDestroyed() {
  if (ftueTaggables) ftueTaggables->Unregister(this);
}

void UIButton::SetInteractable(bool value) {
  interactable = value;
  SetState(UIButtonLook::Disabled, !value);
}

void UIButton::SetLocked(bool value) {
  locked = value;
  SetState(UIButtonLook::Locked, value);
}

void UIButton::SetLoadingSpinner(bool value) {
  loadingSpinner = value;
  SetState(UIButtonLook::LoadingSpinner, value);
}

void UIButton::SetShiney(bool on) {
  shiney = on;
  SetState(UIButtonLook::Shiney, on);
}

void UIButton::EnableNewRooster(bool enabled, int count) {
  if (!rooster) return;
  rooster->SetNewRooster(enabled, count);
  SetState(UIButtonLook::Roostered, rooster->Roostering());
}

void UIButton::EnableAlertRooster(bool enabled, int count) {
  if (!rooster) return;
  rooster->SetAlertRooster(enabled, count);
  SetState(UIButtonLook::Roostered, rooster->Roostering());
}

bool UIButton::FullyInteractable() const {
  return Interactable() && (!interactionLocker || !interactionLocker->Locked());
}

UIButton::Mode UIButton::CurrentMode() const {
  return locked ? Mode::Locked : FullyInteractable() ? Mode::Enabled : Mode::Disabled;
}

UIButtonLook UIButton::PressedLook(Mode mode) {
  return mode == Mode::Locked ? UIButtonLook::LockedPressed
         : mode == Mode::Disabled
             ? UIButtonLook::DisabledPressed
             : UIButtonLook::Pressed;
}

// ---- Sounds

UIButton::Sounds UIButton::SoundsOf(Mode mode) const {
  if (!playTapSounds) return {};
  if (mode == Mode::Locked) return {lockedTapAudioTrigger, lockedTouchEnterAudioTrigger, lockedTouchExitAudioTrigger};
  if (mode == Mode::Disabled)
    return {disabledTapAudioTrigger, disabledTouchEnterAudioTrigger, disabledTouchExitAudioTrigger};
  return {tapAudioTrigger, touchEnterAudioTrigger, touchExitAudioTrigger};
}

void UIButton::PostAudio(std::uint32_t audioEventId) const {
  if (audioEventId == 0 || !eventBus || !audioConfig) return;
  if (noxaudio::AudioEvent* event = audioConfig->Data().GetAudioEventById(audioEventId))
    eventBus->Fire(PostAudioEvent{event});
}

// ---- Touches

void UIButton::OnTouchEnter() {
  const Mode mode = CurrentMode();
  PostAudio(SoundsOf(mode).enter);
  const bool staysStill = (locked && disableAnimationsWhenLocked) || (!Interactable() && disableAnimationsWhenDisabled);
  SetState(PressedLook(mode), !staysStill);
  if (mode == Mode::Enabled) enabledEnterEvent.Dispatch();
}

void UIButton::OnTouchExit(bool isClick) {
  const Mode mode = CurrentMode();
  enabledExitEvent.Dispatch();
  const Sounds sounds = SoundsOf(mode);
  if ((sounds.tap == 0) == isClick) PostAudio(sounds.exit);  // a click plays its own sound instead, if it has one
  SetState(PressedLook(mode), /*on=*/false);
}

void UIButton::OnTapped() {
  if (!FullyInteractable()) return;
  const Mode mode = CurrentMode();
  if (const Ref<FlowMotion> animation = locked ? lockedTappedAnimation : tappedAnimation) animation->PlayFromStart();
  PostAudio(SoundsOf(mode).tap);
  if (locked) return lockedTappedEvent.Dispatch();
  if (clickedDispatcher) clickedDispatcher->Dispatch({this});
  if (!ftueTriggerId.empty() && ftueTriggerDispatcher) {
    FtueTriggerEvent trigger(FtueTriggerEventType::OnTriggerableClicked, ftueTriggerId, /*requiresOutputResult=*/true);
    ftueTriggerDispatcher->Dispatch(trigger);
    if (trigger.ResultOutput->ShouldCancelNormalFlow) return;
  }
  enabledTappedEvent.Dispatch();
}

}  // namespace lumaro
