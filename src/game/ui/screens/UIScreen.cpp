#include "game/ui/screens/UIScreen.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/audio/NoxAudio.h"
#include "game/ui/blur/UIBlurrer.h"
#include "game/ui/canvas/GameCanvas.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void UIScreen::OnInjected() {
  state = ScreenState::Inactive;
  if (contextDisabledListener)
    AutoSignalDetach::Add(*contextDisabledListener, {this, [this](ContextDisabledEvent) { Deinitialise(); }}, *this);
}

void UIScreen::Initialise() { coroutineRunner->StartCoroutine(InitialiseCoroutine()); }

Task<> UIScreen::InitialiseCoroutine() {
  if (initialised) Logger::ErrorCh("UI", 0, "Trying to initialise a screen that's already initialised - ", Name());
  co_await InitialiseCoroutineInternal();
  initialised = true;
}

Task<> UIScreen::EnsureInitialisedCoroutine() {
  if (initialised) co_return;
  co_await InitialiseCoroutineInternal();
  initialised = true;
}

void UIScreen::Deinitialise() {
  OnDeinitialise();
  initialised = false;
}

void UIScreen::LogInvalidState(std::string_view attempt) const {
  Logger::ErrorCh("UI", 0, attempt, Name(), " whilst in invalid state ", EnumName(state));
}

void UIScreen::Enter(Callback<> onTransitionComplete) {
  if (!CanEnter()) return LogInvalidState("Trying to Enter screen ");
  coroutineRunner->StartCoroutine(EnterSequence(std::move(onTransitionComplete)));
  TrackAppView(AnalayticsTrackingName());
}

Task<> UIScreen::EnterSequence(Callback<> onTransitionComplete) {
  if (!initialised) {
    eventBus->Fire(BeginInteractionLock{"ScreenInitialising"});
    while (!initialised) co_await NextFrame();
    eventBus->Fire(EndInteractionLock{"ScreenInitialising"});
  }
  if (!ftueTriggerable.empty() && ftueTriggerDispatcher) {
    FtueTriggerEvent event(
        FtueTriggerEventType::OnTriggerableTransitionIn, ftueTriggerable, /*requiresOutputResult=*/true);
    ftueTriggerDispatcher->Dispatch(event);
    co_await event.ResultOutput->ActionCoroutine();
    if (event.ResultOutput->ShouldCancelNormalFlow) co_return;
  }
  if (blurBackground)
    if (CanvasGroup* blur = EnableBackgroundBlur()) blur->SetAlpha(1);
  if (!ActiveInHierarchy()) Owner()->SetActive(true);
  if (displayCanvas) displayCanvas->SetEnabled(true);
  Logger::LogCh("UI", Concat("Screen Set to transitioning in: ", ShortName(ClassType().key)));

  state = ScreenState::TransitioningIn;
  OnScreenEnter.Dispatch(this);
  if (backButton) backButton->AddScreen(this);
  TransitionBegin();
  if (playOpenPopupSound && gameConfig) SendAudioTrigger(GetOpenPopupSound());
  co_await TransitionIn();
  state = ScreenState::Active;
  OnTransitionInComplete();
  if (onTransitionComplete) onTransitionComplete();  // input is still locked
  TransitionEnd();
}

void UIScreen::Close(Callback<> onComplete) { coroutineRunner->StartCoroutine(CloseCoroutine(std::move(onComplete))); }

Task<> UIScreen::CloseCoroutine(Callback<> onComplete) {
  if (state == ScreenState::TransitioningIn) LogInvalidState("Trying to Close screen ");
  if (state == ScreenState::Inactive && onComplete) onComplete();
  if (state != ScreenState::Active) co_return;

  state = ScreenState::TransitioningOut;
  OnScreenClose.Dispatch(this);
  if (playClosePopupSound && gameConfig) SendAudioTrigger(GetClosePopupSound());
  TransitionBegin();
  co_await TransitionOut();
  state = ScreenState::Inactive;
  OnTransitionOutComplete();
  TransitionEnd();
  if (onComplete) onComplete();  // input is free again
}

void UIScreen::Debug_CloseImmediate(const Callback<>& onComplete) {
  state = ScreenState::TransitioningOut;
  OnScreenClose.Dispatch(this);
  TransitionBegin();  // the lock that its end releases
  state = ScreenState::Inactive;
  OnTransitionOutComplete();
  TransitionEnd();
  if (onComplete) onComplete();
}

CanvasGroup* UIScreen::EnableBackgroundBlur() {
  if (!blurrer) return nullptr;
  backgroundBlurred = true;
  blurrer->StartBlurBehindObject(Owner());
  return blurrer->GetBlurrerCanvasGroup(Owner());
}

void UIScreen::DisableBackgroundBlur() {
  if (std::exchange(backgroundBlurred, false) && blurrer) blurrer->StopBlur(Owner());
}

BackKey UIScreen::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  Close();
  return BackKey::Done;
}

void UIScreen::Hide() {
  if (displayCanvas) displayCanvas->SetEnabled(false);
  else if (Owner()) Owner()->SetActive(false);
}

void UIScreen::OnTransitionOutComplete() {
  Hide();
  DisableBackgroundBlur();
  if (destroyOnTransitionOut) Destroy(Owner());
  TryTriggerFtue(FtueTriggerEventType::OnTriggerableLeft);
}

void UIScreen::OnTransitionInComplete() { TryTriggerFtue(FtueTriggerEventType::OnTriggerableEntered); }

void UIScreen::TryTriggerFtue(FtueTriggerEventType type) {
  if (!ftueTriggerable.empty() && ftueTriggerDispatcher)
    ftueTriggerDispatcher->Dispatch(FtueTriggerEvent(type, ftueTriggerable));
}

Ptr<noxaudio::AudioTrigger> UIScreen::GetOpenPopupSound() const { return gameConfig->Audio->UIGenericPopupAppear(); }
Ptr<noxaudio::AudioTrigger> UIScreen::GetClosePopupSound() const {
  return gameConfig->Audio->UIGenericPopupDisappear();
}

void UIScreen::SendAudioTrigger(const Ptr<noxaudio::AudioTrigger>& trigger) {
  if (trigger) eventBus->Fire(PostAudioTrigger{trigger});
}

void UIScreen::TrackAppView(const std::string& viewName) {
  if (trackAppViewEventDispatcher && !viewName.empty()) trackAppViewEventDispatcher->Dispatch({viewName});
}

void UIScreen::OnDestroyed() {
  OnScreenDestroy.Dispatch(this);
  for (auto* signal :
       {&OnScreenEnter, &OnScreenClose, &OnScreenTransitionBegin, &OnScreenTransitionEnd, &OnScreenDestroy})
    signal->RemoveAll();
}

}  // namespace lumaro
