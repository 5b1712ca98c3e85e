#include "game/ui/loading/LoadingScreenController.h"

#include "game/app/contexts/SessionContext.h"
#include "game/ui/screens/EngineFactory.h"

namespace lumaro {

void LoadingScreenController::AddLoadingScreenProvider(const Ref<LoadingScreenProvider>& provider) {
  loadingScreenProviders.push_back(provider);
  SortStable(loadingScreenProviders, [](const auto& a, const auto& b) { return b->Priority() <=> a->Priority(); });
}

static Task<> Then(Task<> work, Callback<> onComplete) {
  co_await std::move(work);
  if (onComplete) onComplete();
}

void LoadingScreenController::Show(LoadingScreenType type, Callback<> onComplete, const LoadingScreenDataProvider& data,
                                   const Ref<EngineFactory>& factory) {
  coroutineRunner->StartCoroutine(Then(ShowInternal(type, data, factory), std::move(onComplete)));
}

void LoadingScreenController::ShowAtOnce(LoadingScreenType type) {
  coroutineRunner->StartCoroutine(ShowInternal(type, {}, nullptr, /*skipTransition=*/true));
}

// The controller's own runner runs this, and also HideCoroutine. Both continue when the caller is stopped.
Task<> LoadingScreenController::ShowCoroutine(
    LoadingScreenType type, LoadingScreenDataProvider data, Ref<EngineFactory> factory) {
  co_await coroutineRunner->StartCoroutine(ShowInternal(type, data, factory));
}

Task<> LoadingScreenController::ShowInternal(
    LoadingScreenType type, LoadingScreenDataProvider data, Ref<EngineFactory> factory, bool skipTransition) {
  if (TransitioningIn()) {  // the running transition also serves this request
    while (Transitioning()) co_await NextFrame();
    co_return;
  }
  const int hidesBefore = hidesRequested;
  while (Transitioning()) co_await NextFrame();
  const bool isHiddenAgain = hidesRequested != hidesBefore;  // a hide was requested before the screen could be shown
  if (showing || isHiddenAgain) co_return;

  transitioningState = State::TransitioningIn;
  showing = true;
  activeLoadingScreenType = type;
  co_await GetLoadingScreenForShowing(
      type, data, factory, {this, [this](LoadingScreen* screen) { activeLoadingScreen = screen; }});
  if (activeLoadingScreen) {
    activeLoadingScreen->Setup(data);
    if (skipTransition) co_await ByItself(activeLoadingScreen->EnterCoroutine(/*skipTransitionInAnimation=*/true));
    else co_await ByItself(activeLoadingScreen->EnterCoroutine());
  }
  transitioningState = State::NotTransitioning;
}

// Runs a screen's coroutine on the controller's own runner. The session that created the screen can end during a
// transition. The controller must still continue then.
Task<> LoadingScreenController::ByItself(Task<> ofScreen) {
  co_await coroutineRunner->StartCoroutine(std::move(ofScreen));
}

void LoadingScreenController::Hide(Callback<> onComplete) {
  coroutineRunner->StartCoroutine(Then(HideInternal(), std::move(onComplete)));
}

Task<> LoadingScreenController::HideCoroutine() { co_await coroutineRunner->StartCoroutine(HideInternal()); }

Task<> LoadingScreenController::HideInternal() {
  ++hidesRequested;
  while (TransitioningIn()) co_await NextFrame();
  if (Transitioning()) {
    while (Transitioning()) co_await NextFrame();
    co_return;
  }
  if (!showing) co_return;

  transitioningState = State::TransitioningOut;
  if (activeLoadingScreen) co_await ByItself(activeLoadingScreen->CloseCoroutine({}));
  if (activeLoadingScreen && !IsHeldByProvider()) Destroy(activeLoadingScreen->Owner());
  activeLoadingScreen = nullptr;
  transitioningState = State::NotTransitioning;
  showing = false;
}

bool LoadingScreenController::IsHeldByProvider() const {
  return std::ranges::any_of(loadingScreenProviders, [this](const auto& provider) {
    return provider->GetLoadingScreenForType(activeLoadingScreenType) == activeLoadingScreen.get();
  });
}

Task<> LoadingScreenController::SwitchLoadingScreen(LoadingScreenType type, LoadingScreenDataProvider data) {
  if (!showing) co_return co_await ShowCoroutine(type, data);
  if (type == activeLoadingScreenType) co_return;
  Ref<LoadingScreen> previous = activeLoadingScreen;
  Ref<EngineFactory> factory =
      SessionContext::Exists() ? SessionContext::CurrentContainer()->Resolve<EngineFactory>() : nullptr;
  co_await GetLoadingScreenForShowing(
      type, data, factory, {this, [this](LoadingScreen* screen) { activeLoadingScreen = screen; }});
  if (activeLoadingScreen) {
    activeLoadingScreen->Setup(data);
    co_await ByItself(activeLoadingScreen->EnterCoroutine(/*skipTransitionInAnimation=*/true));
  }
  if (previous && previous->ActiveAndEnabled())
    co_await ByItself(previous->CloseCoroutine(/*skipTransitionOutAnimation=*/true, {}));
  activeLoadingScreenType = type;
}

void LoadingScreenController::SetProgress(float percent) {
  if (activeLoadingScreen) activeLoadingScreen->SetProgress(percent);
}

Task<> LoadingScreenController::WaitForLoadingScreenLoadComplete() {
  if (activeLoadingScreen) co_await ByItself(activeLoadingScreen->WaitForLoadingScreenLoadComplete());
}

Task<> LoadingScreenController::GetLoadingScreenForShowing(
    LoadingScreenType type, LoadingScreenDataProvider data, Ref<EngineFactory> factory,
    Callback<LoadingScreen*> onComplete) {
  for (const Ref<LoadingScreenProvider>& provider : std::vector(loadingScreenProviders)) {
    if (!provider->CanShowLoadingScreenForType(type) || !provider->ShouldShowLoadingScreen(type, data)) continue;
    co_await provider->CreateLoadingScreenIfNecessary(type, factory, onComplete);
    co_return;
  }
}

Task<> LoadingScreenController::PreloadLoadingScreensForType(LoadingScreenType type, Ref<EngineFactory> factory) {
  for (const Ref<LoadingScreenProvider>& provider : std::vector(loadingScreenProviders))
    if (provider->CanShowLoadingScreenForType(type))
      co_await provider->CreateLoadingScreenIfNecessary(type, factory, {});
}

std::vector<LoadingScreen*> LoadingScreenController::GetAllCreatedLoadingScreensForType(LoadingScreenType type) const {
  std::vector<LoadingScreen*> screens;
  for (const Ref<LoadingScreenProvider>& provider : loadingScreenProviders)
    if (LoadingScreen* screen = provider->GetLoadingScreenForType(type)) screens.push_back(screen);
  return screens;
}

void LoadingScreenController::RemoveAndDestroyLoadingScreen(LoadingScreenType type) {
  bool isShown = showing && activeLoadingScreenType == type && activeLoadingScreen;
  for (const Ref<LoadingScreenProvider>& provider : loadingScreenProviders)
    provider->RemoveAndDestroyLoadingScreen(type, /*destroy=*/!isShown);
}

static constexpr LoadingScreenType kSessionScreens[] = {
    LoadingScreenType::Default, LoadingScreenType::RhythmGame, LoadingScreenType::IntroQuestionnaire};

Task<> LoadingScreenControllerSessionContext::SetupSessionContextLoadingScreens() {
  for (LoadingScreenType type : kSessionScreens) {
    // The default screen also covers the change to the next session. So it must not depend on this session's services.
    EngineFactory* factory = type == LoadingScreenType::Default ? nullptr : sessionEngineFactory.get();
    co_await loadingScreenController->PreloadLoadingScreensForType(type, factory);
  }
}

void LoadingScreenControllerSessionContext::OnDiDestroyed() {
  for (LoadingScreenType type : kSessionScreens) loadingScreenController->RemoveAndDestroyLoadingScreen(type);
}

}  // namespace lumaro
