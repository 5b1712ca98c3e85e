#pragma once
#include "core/tasks/TaskRunner.h"
#include "data/Ptr.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/input/BackKey.h"
#include "model/config.fwd.h"
#include "model/noxaudio.fwd.h"

namespace engine {
class CanvasGroup;
}

namespace lumaro {

class EngineFactory;
class GameCanvas;
class IBackButton;
class ScreenManager;
class UIBlurrer;
struct ContextDisabledEvent;
struct FtueTriggerEvent;

// the page that the player sees now
struct TrackAppViewSessionEvent {
  std::string AppViewArea;
};

enum class ScreenState { Active, TransitioningIn, Inactive, TransitioningOut };

// A screen of the game, on the root of its template. Made hidden, initialised once, then entered and closed any number
// of times. Whoever loads it calls Initialise; Enter waits for that.
class UIScreen : public Component, public IBackKeyListener {
 public:
  // Raised with this screen. Its state has changed already when "enter" and "close" are told.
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
  // From Enter until the transition out has ended. Also true while Enter waits, and while a dialog is hidden.
  bool IsOpen() const { return open; }
  bool HasDisplayCanvas() const { return bool(displayCanvas); }
  const Ref<Canvas>& DisplayCanvas() const { return displayCanvas; }
  void SetDestroyOnTransitionOut(bool destroy) { destroyOnTransitionOut = destroy; }
  virtual bool ShouldLockInteractionDuringTransition() const { return true; }
  virtual std::string AnalayticsTrackingName() const { return {}; }  // of the page; none is not told
  // A screen ignores the back key: closing it could leave the player with nothing to press. A dialog closes.
  BackKey OnBackKey() override { return BackKey::Stays; }
  void SendAudioTrigger(const Ptr<noxaudio::AudioTrigger>& trigger);
  void TrackAppView(const std::string& viewName);

  // What lies behind the screen, blurred: from its next Enter on, or at once. The group fades the blur; none on weak
  // devices.
  void SetShouldBlurBackground(bool blur) { blurBackground = blur; }
  bool GetShouldBlurBackground() const { return blurBackground; }
  bool ShouldUse3dSceneForBgBlur() const { return use3dSceneForBgBlur; }
  CanvasGroup* EnableBackgroundBlur();
  void DisableBackgroundBlur();

  void Debug_CloseImmediate(const Callback<>& onComplete = {});  // without sound or transition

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
  BackKey CloseOnBackKey();  // for an OnBackKey that closes the screen

  // Raises OnScreenTransitionBegin, and OnScreenTransitionEnd at End(). A transition that fails or is stopped raises
  // OnScreenTransitionEnd too, which ends the canvas's input lock.
  class Transition {
   public:
    explicit Transition(UIScreen& moving);
    Transition(const Transition&) = delete;
    ~Transition();
    void End();

   private:
    Weak<UIScreen> screen;  // none once the transition has ended
  };
  void SetState(ScreenState value) { state = value; }
  bool BackgroundBlurred() const { return backgroundBlurred; }
  void LogInvalidState(std::string_view attempt) const;

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<EngineFactory> engineFactory{optional};
  Inject<GameCanvas> gameCanvas{optional};
  Inject<ScreenManager> screenManager{optional};
  Inject<config::GameConfig> gameConfig{optional};
  Inject<IBackButton> backButton{optional};

 private:
  Task<> EnterSequence(Callback<> onTransitionComplete);
  void Hide();

  Inject<UIBlurrer> blurrer{optional};
  Inject<Signal<FtueTriggerEvent>> ftueTriggerDispatcher{optional};
  Inject<Signal<TrackAppViewSessionEvent>> trackAppViewEventDispatcher{optional};
  Inject<Signal<ContextDisabledEvent>> contextDisabledListener{optional};

  std::string ftueTriggerable;  // what the first-time experience knows this screen by; empty: it does not
  Ref<Canvas> displayCanvas;    // shown and hidden instead of the whole object
  bool blurBackground = false, use3dSceneForBgBlur = false, backgroundBlurred = false;
  bool playOpenPopupSound = false, playClosePopupSound = false;
  bool destroyOnTransitionOut = false;
  bool initialised = false;
  bool open = false;
  ScreenState state = ScreenState::Active;  // until it is injected

 public:
  using Authored =
      Fields<Component, &UIScreen::ftueTriggerable, &UIScreen::displayCanvas, &UIScreen::blurBackground,
             &UIScreen::use3dSceneForBgBlur, &UIScreen::playOpenPopupSound, &UIScreen::playClosePopupSound,
             &UIScreen::destroyOnTransitionOut>;
};

// Enters a screen, and ends when the screen has closed or has been destroyed. Without a screen it ends at once.
//   co_await ShowUntilClosed(co_await screens->GetScreen<SeasonEndedDialog>());
Task<> ShowUntilClosed(Ref<UIScreen> screen);

}  // namespace lumaro
