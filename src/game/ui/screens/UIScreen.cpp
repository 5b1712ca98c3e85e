#include "game/ui/screens/UIScreen.h"

#include "core/callbacks/Unhandled.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/audio/NoxAudio.h"
#include "game/ui/blur/UIBlurrer.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/GameCanvas.h"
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
  open = true;
  if (!initialised) {
    const InteractionLock lock(*eventBus, "ScreenInitialising");
    while (!initialised) co_await NextFrame();
  }
  if (!ftueTriggerable.empty() && ftueTriggerDispatcher) {
    FtueTriggerEvent event(
        FtueTriggerEventType::OnTriggerableTransitionIn, ftueTriggerable, /*requiresOutputResult=*/true);
    ftueTriggerDispatcher->Dispatch(event);
    co_await event.ResultOutput->ActionCoroutine();
    if (event.ResultOutput->ShouldCancelNormalFlow) {
      open = false;
      co_return;
    }
  }
  if (blurBackground)
    if (CanvasGroup* blur = EnableBackgroundBlur()) blur->SetAlpha(1);
  if (!ActiveInHierarchy()) Owner()->SetActive(true);
  if (displayCanvas) displayCanvas->SetEnabled(true);
  Logger::LogCh("UI", Concat("Screen Set to transitioning in: ", FullName(ClassType().key)));

  state = ScreenState::TransitioningIn;
  OnScreenEnter.Dispatch(this);
  if (backButton) backButton->AddScreen(this);
  Transition transition(*this);
  if (playOpenPopupSound && gameConfig) SendAudioTrigger(GetOpenPopupSound());
  co_await TransitionIn();
  state = ScreenState::Active;
  OnTransitionInComplete();
  if (onTransitionComplete) onTransitionComplete();  // called while input is still locked
  transition.End();
}

void UIScreen::Close(Callback<> onComplete) { coroutineRunner->StartCoroutine(CloseCoroutine(std::move(onComplete))); }

Task<> UIScreen::CloseCoroutine(Callback<> onComplete) {
  if (state == ScreenState::TransitioningIn) LogInvalidState("Trying to Close screen ");
  if (state == ScreenState::Inactive) {
    // A dialog can be hidden while it is open; without initialisation, Enter is still waiting.
    if (initialised && std::exchange(open, false)) EndTasksOfOpenScreen();
    if (onComplete) onComplete();
    co_return;
  }
  if (state != ScreenState::Active) co_return;

  state = ScreenState::TransitioningOut;
  EndTasksOfOpenScreen();
  OnScreenClose.Dispatch(this);
  if (playClosePopupSound && gameConfig) SendAudioTrigger(GetClosePopupSound());
  Transition transition(*this);
  co_await TransitionOut();
  state = ScreenState::Inactive;
  open = false;
  EndTasksOfOpenScreen();  // those that were started during the transition
  OnTransitionOutComplete();
  transition.End();
  if (onComplete) onComplete();  // called when input is unlocked again
}

void UIScreen::Debug_CloseImmediate(const Callback<>& onComplete) {
  state = ScreenState::TransitioningOut;
  EndTasksOfOpenScreen();
  OnScreenClose.Dispatch(this);
  Transition transition(*this);
  state = ScreenState::Inactive;
  open = false;
  OnTransitionOutComplete();
  transition.End();
  if (onComplete) onComplete();
}

TaskHandle UIScreen::RunWhileOpen(Task<> task) {
  if (!open) return {};
  std::erase_if(tasksOfOpenScreen, [](const TaskHandle& each) { return each.Done(); });
  return tasksOfOpenScreen.emplace_back(coroutineRunner->StartCoroutine(std::move(task)));
}

TaskHandle UIScreen::RunToTheEnd(Task<> task, Callback<std::exception_ptr> onError) {
  return coroutineRunner->StartCoroutine(std::move(task), std::move(onError));
}

void UIScreen::EndTasksOfOpenScreen() {
  const std::vector<TaskHandle> ending = std::exchange(tasksOfOpenScreen, {});
  if (!coroutineRunner) return;  // the context has ended, and its tasks with it
  for (const TaskHandle& task : ending) StopTask(task);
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

UIScreen::Transition::Transition(UIScreen& moving) : screen(&moving) {
  moving.OnScreenTransitionBegin.Dispatch(&moving);
}

UIScreen::Transition::~Transition() {
  try {
    End();
  } catch (...) {
    ReportUnhandled(std::current_exception(), "end of a screen's transition");
  }
}

void UIScreen::Transition::End() {
  if (UIScreen* moved = std::exchange(screen, nullptr).get()) moved->OnScreenTransitionEnd.Dispatch(moved);
}

BackKey UIScreen::CloseOnBackKey() {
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
  EndTasksOfOpenScreen();
  OnScreenDestroy.Dispatch(this);
  for (auto* signal :
       {&OnScreenEnter, &OnScreenClose, &OnScreenTransitionBegin, &OnScreenTransitionEnd, &OnScreenDestroy})
    signal->RemoveAll();
}

Task<> ShowUntilClosed(Ref<UIScreen> screen) {
  if (screen && !screen->IsOpen()) screen->Enter();
  while (screen && screen->IsOpen()) co_await NextFrame();
}

}  // namespace lumaro
