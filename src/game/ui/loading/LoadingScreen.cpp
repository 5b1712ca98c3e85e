#include "game/ui/loading/LoadingScreen.h"

#include <cmath>

#include "core/math/Mix.h"
#include "core/time/FrameClock.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/images/GradientExtension.h"
#include "game/ui/motion/chain/BaseChainStep.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

void LoadingScreen::OnCreated() {
  ApplyGradient(defaultGradient.Evaluate(0), defaultGradient.Evaluate(1));
  if (LoadingBarObjectDefault) LoadingBarObjectDefault->SetActive(false);
  for (const Ref<UIButton>& button : SkipButtons)
    if (button) button->AddListener({this, &LoadingScreen::HandleSkipButtonPressed});
  SetVisibleState(LoadingScreenVisibleState::Default);
}

void LoadingScreen::Setup(const LoadingScreenDataProvider& newData) {
  data = newData;
  if (data.HasGradientValues()) SetGradient(data.GradientBaseColor(), data.GradientDarkColor(), /*tween=*/false);
}

Task<> LoadingScreen::EnterCoroutine() {
  timeLoading = 0;
  skipLoad = false;
  return EnterCoroutine(/*skipTransitionInAnimation=*/false);
}

Task<> LoadingScreen::EnterCoroutine(bool skipAnimation) {
  for (const Ref<LoadingScreenUIExtra>& extra : uiExtras)
    if (extra) extra->AboutToOpen(*this);
  skipTransitionInAnimation = skipAnimation;
  co_await UIScreen::EnterCoroutine();
}

Task<> LoadingScreen::TransitionIn() {
  loadingProgress.reset();
  if (loadingProgressFill) loadingProgressFill->SetValue(0);
  if (LoadingBarObjectDefault) LoadingBarObjectDefault->SetActive(false);
  if (!AnimateInDefault) {
    Logger::ErrorCh("UI", 0, "Loading screen transition type has not been set");
    co_return;
  }
  if (!skipTransitionInAnimation) {
    if (OutroSeq()) OutroSeq()->Prepare();
    co_await AnimateInDefault->PlayCoroutine();
    co_return;
  }
  AnimateInDefault->PlayFromStart();
  AnimateInDefault->Skip();
  co_await NextFrame();
}

Task<> LoadingScreen::CloseCoroutine(bool skipAnimation, Callback<> onComplete) {
  timeLoading = MinimumVisibleTime;
  for (const Ref<LoadingScreenUIExtra>& extra : uiExtras)
    if (extra) extra->AboutToClose(*this);
  skipTransitionOutAnimation = skipAnimation;
  co_await UIScreen::CloseCoroutine(std::move(onComplete));
  for (const Ref<LoadingScreenUIExtra>& extra : uiExtras)
    if (extra) extra->CloseComplete(*this);
}

Task<> LoadingScreen::TransitionOut() {
  if (AnimateOutDefault && skipTransitionOutAnimation) {
    AnimateOutDefault->PlayFromStart();
    AnimateOutDefault->Skip();
  } else if (AnimateOutDefault) {
    co_await AnimateOutDefault->PlayCoroutine();
  }
  if (OutroSeq()) {
    const auto atOnce =
        skipTransitionOutAnimation ? std::optional(BaseChainStep::SkipOverrideSettings{}) : std::nullopt;
    co_await OutroSeq()->Play(atOnce, /*speed=*/1);
  }
  if (LoadingBarObjectDefault) LoadingBarObjectDefault->SetActive(false);
}

void LoadingScreen::SetProgress(float percent) {
  if (LoadingBarObjectDefault) LoadingBarObjectDefault->SetActive(true);
  if (loadingProgress.value_or(0) <= 0 && loadingProgressFill) loadingProgressFill->SetValue(0);
  loadingProgress = percent;
}

// The time fills at most its own share, so that the bar is not full while a song is still being downloaded.
float LoadingScreen::TargetProgress() const {
  const float timeShare = MinimumVisibleTime > 0 ? std::min(timeLoading / MinimumVisibleTime, 1.0f) : 1;
  return FractionOfVisibleLoadForProgress * *loadingProgress + timeShare * (1 - FractionOfVisibleLoadForProgress);
}

void LoadingScreen::OnUpdate() {
  if (State() == ScreenState::Active || State() == ScreenState::TransitioningOut)
    timeLoading += FrameClock::Current().DeltaTime();
  if (!loadingProgress || !loadingProgressFill) return;
  float target = TargetProgress(), shown = loadingProgressFill->Value();
  // The bar fills within one second, and faster near the end.
  float step = FrameClock::Current().DeltaTime() * (target > 0.9f ? 5 : 1);
  loadingProgressFill->SetValue(std::clamp(target, shown - step, shown + step));
}

Task<> LoadingScreen::WaitForLoadingScreenLoadComplete() {
  while (timeLoading < MinimumVisibleTime && !skipLoad) co_await NextFrame();
  if (skipLoad) Logger::LogCh("Loading", "Skipped loading screen after:", std::round(timeLoading * 100) / 100);
}

bool LoadingScreen::AllowEventSystem() const {
  return CanSkipAfterRealLoad &&
         std::ranges::any_of(SkipButtons, [](const Ref<UIButton>& button) { return bool(button); });
}

void LoadingScreen::ApplyGradient(Color top, Color bottom) {
  gradientTop = top;
  gradientBottom = bottom;
  if (gradientExtensions) gradientExtensions->SetColours(top, top, bottom, bottom);
}

void LoadingScreen::SetGradient(Color top, Color bottom, bool tween) {
  if (!gradientExtensions) return;
  if (!tween) return ApplyGradient(top, bottom);
  ValueTo([] { return 0.0f; },
          {this, [this, fromTop = gradientTop, fromBottom = gradientBottom, top,
                  bottom](float share) { ApplyGradient(Mix(fromTop, top, share), Mix(fromBottom, bottom, share)); }},
          1.0f, gradientTweenSecs);
}

void LoadingScreen::SetLoadingTipsVisibility(bool visible, float fadeDuration) {
  if (!loadingTipsGroup) return;
  SceneObject& tips = *loadingTipsGroup->Owner();
  float alpha = visible ? 1 : 0;
  if (fadeDuration <= 0) {
    loadingTipsGroup->SetAlpha(alpha);
    return tips.SetActive(visible);
  }
  if (!tips.ActiveSelf()) loadingTipsGroup->SetAlpha(0);
  tips.SetActive(true);
  FadeTo(*loadingTipsGroup, alpha, fadeDuration);
}

void LoadingScreen::SetVisibleState(LoadingScreenVisibleState visibleState) {
  for (const Ref<LoadingScreenUIExtra>& extra : uiExtras)
    if (extra) extra->SetVisibleState(visibleState);
}

}  // namespace lumaro
