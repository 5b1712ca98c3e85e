#pragma once
#include "core/tasks/TaskRunner.h"
#include "data/Ptr.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/input/BackKey.h"
#include "model/config/game.fwd.h"
#include "model/noxaudio.fwd.h"

namespace engine {
class CanvasGroup;
}
namespace kestrun::config {
enum class FtueTriggerEventType : std::uint16_t;
}

namespace lumaro {

class EngineFactory;
class GameCanvas;
class IBackButton;
class ScreenManager;
class UIBlurrer;
struct ContextDisabledEvent;
struct FtueTriggerEvent;

// Reports the page that the player sees now.
struct TrackAppViewSessionEvent {
  std::string AppViewArea;
};

enum class ScreenState { Active, TransitioningIn, Inactive, TransitioningOut };

// The base class of the game's screens. It is a component on the root of the screen's template. A screen is created
// hidden and initialised once. After that, it can be opened and closed any number of times. The code that creates the
// screen calls Initialise. Enter waits for the initialisation.
class UIScreen : public Component, public IBackKeyListener {
 public:
  // Their argument is this screen. The state has already changed when OnScreenEnter and OnScreenClose are fired.
  Signal<UIScreen*> OnScreenEnter, OnScreenClose, OnScreenTransitionBegin, OnScreenTransitionEnd, OnScreenDestroy;

  virtual void OnLoaded() { Hide(); }
  void Initialise();
  Task<> InitialiseCoroutine();
  Task<> EnsureInitialisedCoroutine();
  void Deinitialise();
  bool Initialised() const { return initialised; }

  virtual void Enter(Callback<> onTransitionComplete = {});
  virtual Task<> EnterCoroutine() { return EnterSequence({}); }
  virtual void Close(Callback<> onComplete = {});
  virtual Task<> CloseCoroutine(Callback<> onComplete);
  bool CanEnter() const { return state == ScreenState::Inactive; }
  bool CanClose() const { return state == ScreenState::Active; }
  ScreenState State() const { return state; }
  // True from Enter to the end of the closing transition. Also true while Enter waits and while a dialog is hidden.
  bool IsOpen() const { return open; }
  bool HasDisplayCanvas() const { return bool(displayCanvas); }
  const Ref<Canvas>& DisplayCanvas() const { return displayCanvas; }
  void SetDestroyOnTransitionOut(bool destroy) { destroyOnTransitionOut = destroy; }
  virtual bool ShouldLockInteractionDuringTransition() const { return true; }
  virtual std::string AnalayticsTrackingName() const { return {}; }  // the name of the page; empty: not reported
  // The back key does not close a screen, because the player could be left without any button. It closes dialogs.
  BackKey OnBackKey() override { return BackKey::Stays; }
  void SendAudioTrigger(const Ptr<noxaudio::AudioTrigger>& trigger);
  void TrackAppView(const std::string& viewName);

  // Blurs what is behind the screen. SetShouldBlurBackground takes effect in the next Enter, EnableBackgroundBlur at
  // once. EnableBackgroundBlur returns a CanvasGroup to fade the blur, or null on devices without blur.
  void SetShouldBlurBackground(bool blur) { blurBackground = blur; }
  bool GetShouldBlurBackground() const { return blurBackground; }
  bool ShouldUse3dSceneForBgBlur() const { return use3dSceneForBgBlur; }
  CanvasGroup* EnableBackgroundBlur();
  void DisableBackgroundBlur();

  void Debug_CloseImmediate(const Callback<>& onComplete = {});  // without sound and transition

  void OnInjected() override;
  void OnDisabled() override { DisableBackgroundBlur(); }
  void OnDestroyed() override;

 protected:
  virtual Task<> InitialiseCoroutineInternal() { return {}; }
  virtual void OnDeinitialise() {}
  virtual Task<> TransitionIn() { return {}; }
  virtual Task<> TransitionOut() { return {}; }
  virtual void OnTransitionInComplete();
  virtual void OnTransitionOutComplete();
  virtual void TryTriggerFtue(config::FtueTriggerEventType type);
  virtual Ptr<noxaudio::AudioTrigger> GetOpenPopupSound() const;
  virtual Ptr<noxaudio::AudioTrigger> GetClosePopupSound() const;
  BackKey CloseOnBackKey();  // derived classes can return this from OnBackKey

  // A screen starts each of its tasks in one of these two ways.
  // The first task ends as soon as the screen begins to close, so it need not ask whether the screen is still open. Use
  // it for animations and delays. It does not start on a screen that is closed, and must not await CloseCoroutine.
  TaskHandle RunWhileOpen(Task<> task);
  // The second task goes on until it is done, even if the screen closes. Use it for payments, rewards, requests to the
  // server and ways to other screens. After each wait it must ask whether the screen is still open.
  TaskHandle RunToTheEnd(Task<> task, Callback<std::exception_ptr> onError = {});
  void StopTask(const TaskHandle& task) { coroutineRunner->StopCoroutine(task); }

  // Fires OnScreenTransitionBegin in its constructor and OnScreenTransitionEnd in End(). The destructor also calls
  // End(), so that a failed transition does not leave the input locked.
  class Transition {
   public:
    explicit Transition(UIScreen& moving);
    Transition(const Transition&) = delete;
    ~Transition();
    void End();

   private:
    Weak<UIScreen> screen;  // null after the end of the transition
  };
  void SetState(ScreenState value) { state = value; }
  bool BackgroundBlurred() const { return backgroundBlurred; }
  void LogInvalidState(std::string_view attempt) const;

  Inject<EventBus> eventBus;
  Inject<EngineFactory> engineFactory{optional};
  Inject<GameCanvas> gameCanvas{optional};
  Inject<ScreenManager> screenManager{optional};
  Inject<config::GameConfig> gameConfig{optional};
  Inject<IBackButton> backButton{optional};

 private:
  Task<> EnterSequence(Callback<> onTransitionComplete);
  void Hide();
  void EndTasksOfOpenScreen();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<UIBlurrer> blurrer{optional};
  Inject<Signal<FtueTriggerEvent>> ftueTriggerDispatcher{optional};
  Inject<Signal<TrackAppViewSessionEvent>> trackAppViewEventDispatcher{optional};
  Inject<Signal<ContextDisabledEvent>> contextDisabledListener{optional};

  std::vector<TaskHandle> tasksOfOpenScreen;
  std::string ftueTriggerable;  // the screen's name for the first-time experience; empty: none
  Ref<Canvas> displayCanvas;    // if set, this canvas is shown and hidden instead of the whole object
  bool blurBackground = false, use3dSceneForBgBlur = false, backgroundBlurred = false;
  bool playOpenPopupSound = false, playClosePopupSound = false;
  bool destroyOnTransitionOut = false;
  bool initialised = false;
  bool open = false;
  ScreenState state = ScreenState::Active;  // becomes Inactive when the screen is injected

 public:
  using Authored =
      Fields<Component, &UIScreen::ftueTriggerable, &UIScreen::displayCanvas, &UIScreen::blurBackground,
             &UIScreen::use3dSceneForBgBlur, &UIScreen::playOpenPopupSound, &UIScreen::playClosePopupSound,
             &UIScreen::destroyOnTransitionOut>;
};

// Opens a screen and returns when it has closed or was destroyed. Returns at once if the screen is null.
//   co_await ShowUntilClosed(co_await screens->GetScreen<SeasonEndedDialog>());
Task<> ShowUntilClosed(Ref<UIScreen> screen);

}  // namespace lumaro
