#pragma once
#include "game/ui/loading/LoadingScreenProvider.h"

namespace lumaro {

// Shows the app's loading screen. Only one is visible at a time. Code that loads something uses it like this:
//   co_await loading->ShowCoroutine(LoadingScreenType::RhythmGame, LoadingScreenDataProvider::CreateForBeatmap(map));
//   loading->SetProgress(0.5f);
//   co_await loading->HideCoroutine();
// A request during a transition waits until the transition has ended.
class LoadingScreenController final : public Object {
 public:
  void AddLoadingScreenProvider(const Ref<LoadingScreenProvider>& provider);

  void Show(LoadingScreenType type, Callback<> onComplete = {}, const LoadingScreenDataProvider& data = {},
            const Ref<EngineFactory>& factory = nullptr);
  Task<> ShowCoroutine(LoadingScreenType type, LoadingScreenDataProvider data = {},
                       Ref<EngineFactory> factory = nullptr);
  void ShowAtOnce(LoadingScreenType type);  // without a transition
  // Replaces the visible screen without a transition.
  Task<> SwitchLoadingScreen(LoadingScreenType type, LoadingScreenDataProvider data);
  void Hide(Callback<> onComplete = {});
  Task<> HideCoroutine();

  void SetProgress(float percent);  // 0 to 1
  Task<> WaitForLoadingScreenLoadComplete();
  bool AllowEventSystemForLoadingScreen() const {
    return activeLoadingScreen && activeLoadingScreen->AllowEventSystem();
  }

  // True from the start of the show transition to the end of the hide transition.
  bool Showing() const { return showing; }
  bool Transitioning() const { return transitioningState != State::NotTransitioning; }
  bool TransitioningIn() const { return transitioningState == State::TransitioningIn; }
  const Ref<LoadingScreen>& ActiveLoadingScreen() const { return activeLoadingScreen; }
  LoadingScreenType ActiveLoadingScreenType() const { return activeLoadingScreenType; }

  Task<> PreloadLoadingScreensForType(LoadingScreenType type, Ref<EngineFactory> factory);
  Task<> GetLoadingScreenForShowing(LoadingScreenType type, LoadingScreenDataProvider data, Ref<EngineFactory> factory,
                                    Callback<LoadingScreen*> onComplete);
  std::vector<LoadingScreen*> GetAllCreatedLoadingScreensForType(LoadingScreenType type) const;
  void RemoveAndDestroyLoadingScreen(LoadingScreenType type);  // a visible screen is destroyed when it is hidden

 private:
  enum class State { NotTransitioning, TransitioningIn, TransitioningOut };
  Task<> ShowInternal(LoadingScreenType type, LoadingScreenDataProvider data, Ref<EngineFactory> factory,
                      bool skipTransition = false);
  Task<> HideInternal();
  Task<> ByItself(Task<> ofScreen);
  bool IsHeldByProvider() const;

  Inject<ICoroutineRunner> coroutineRunner;
  std::vector<Ref<LoadingScreenProvider>> loadingScreenProviders;  // sorted by priority, highest first
  Ref<LoadingScreen> activeLoadingScreen;
  LoadingScreenType activeLoadingScreenType = LoadingScreenType::None;
  State transitioningState = State::NotTransitioning;
  bool showing = false;
  int hidesRequested = 0;
};

// Creates the loading screens that belong to the session, and destroys them at its end.
class LoadingScreenControllerSessionContext final : public Object, public IDiDestroyedHandler {
 public:
  Task<> SetupSessionContextLoadingScreens();
  void OnDiDestroyed() override;

 private:
  Inject<LoadingScreenController> loadingScreenController;
  Inject<EngineFactory> sessionEngineFactory;
};

}  // namespace lumaro
