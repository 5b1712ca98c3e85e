#pragma once
#include "game/ui/loading/LoadingScreenProvider.h"

namespace lumaro {

// The one loading screen of the app. Whoever has work to cover shows it, reports progress and hides it again:
//   co_await loading->ShowCoroutine(LoadingScreenType::RhythmGame,
//   LoadingScreenDataProvider::CreateForBeatmap(beatmap)); loading->SetProgress(0.5f); co_await
//   loading->HideCoroutine();
// Requests that come while it moves wait for their turn, and each is answered once.
class LoadingScreenController final : public Object {
 public:
  void AddLoadingScreenProvider(const Ref<LoadingScreenProvider>& provider);

  void Show(LoadingScreenType type, Callback<> onComplete = {}, const LoadingScreenDataProvider& data = {},
            const Ref<EngineFactory>& factory = nullptr);
  Task<> ShowCoroutine(LoadingScreenType type, LoadingScreenDataProvider data = {},
                       Ref<EngineFactory> factory = nullptr);
  Task<> SwitchLoadingScreen(LoadingScreenType type, LoadingScreenDataProvider data);  // to another one, at once
  void Hide(Callback<> onComplete = {});
  Task<> HideCoroutine();

  void SetProgress(float percent);  // 0 to 1
  Task<> WaitForLoadingScreenLoadComplete();
  bool AllowEventSystemForLoadingScreen() const {
    return activeLoadingScreen && activeLoadingScreen->AllowEventSystem();
  }

  bool Showing() const { return showing; }  // from the start of a show to the end of its hide
  bool Transitioning() const { return transitioningState != State::NotTransitioning; }
  bool TransitioningIn() const { return transitioningState == State::TransitioningIn; }
  const Ref<LoadingScreen>& ActiveLoadingScreen() const { return activeLoadingScreen; }
  LoadingScreenType ActiveLoadingScreenType() const { return activeLoadingScreenType; }

  Task<> PreloadLoadingScreensForType(LoadingScreenType type, Ref<EngineFactory> factory);
  Task<> GetLoadingScreenForShowing(LoadingScreenType type, LoadingScreenDataProvider data, Ref<EngineFactory> factory,
                                    Callback<LoadingScreen*> onComplete);
  std::vector<LoadingScreen*> GetAllCreatedLoadingScreensForType(LoadingScreenType type) const;
  void RemoveAndDestroyLoadingScreen(LoadingScreenType type);  // one that is shown goes when it is hidden

 private:
  enum class State { NotTransitioning, TransitioningIn, TransitioningOut };
  Task<> ShowInternal(LoadingScreenType type, LoadingScreenDataProvider data, Ref<EngineFactory> factory);
  Task<> HideInternal();
  Task<> ByItself(Task<> ofScreen);
  bool IsHeldByProvider() const;

  Inject<ICoroutineRunner> coroutineRunner;
  std::vector<Ref<LoadingScreenProvider>> loadingScreenProviders;  // the highest priority first
  Ref<LoadingScreen> activeLoadingScreen;
  LoadingScreenType activeLoadingScreenType = LoadingScreenType::None;
  State transitioningState = State::NotTransitioning;
  bool showing = false;
  int hidesRequested = 0;
};

// The session's loading screens are made when it starts, and end with it.
class LoadingScreenControllerSessionContext final : public Object, public IDiDestroyedHandler {
 public:
  Task<> SetupSessionContextLoadingScreens();
  void OnDiDestroyed() override;

 private:
  Inject<LoadingScreenController> loadingScreenController;
  Inject<EngineFactory> sessionEngineFactory;
};

}  // namespace lumaro
