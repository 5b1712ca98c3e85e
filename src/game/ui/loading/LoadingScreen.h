#pragma once
#include "engine/render/Gradient.h"
#include "game/ui/loading/LoadingScreenDataProvider.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class BaseChainStep;
class GradientExtension;
class LoadingScreen;
class ProgressBar;
class UIButton;

enum class LoadingScreenVisibleState {
  Default,
  GDPR,        // the privacy notice covers the screen
  Connecting,  // the server has not answered for some time
  Unreachable  // the first attempts to connect have failed, and others follow
};

// An optional part of a loading screen. The screen calls it when it opens and closes.
class LoadingScreenUIExtra : public Component {
 public:
  virtual void AboutToOpen(LoadingScreen& loadingScreen) = 0;
  virtual void AboutToClose(LoadingScreen& loadingScreen) = 0;
  virtual void CloseComplete(LoadingScreen& loadingScreen) = 0;
  virtual void SetVisibleState(LoadingScreenVisibleState visibleState) = 0;
};

// Covers the app while something loads. The bar depends on the reported progress and on the elapsed time, so that it
// always moves. The screen stays visible for a minimum time.
class LoadingScreen : public UIScreen {
 public:
  void Setup(const LoadingScreenDataProvider& data);
  const LoadingScreenDataProvider& Data() const { return data; }

  Task<> EnterCoroutine() override;
  Task<> EnterCoroutine(bool skipTransitionInAnimation);  // without the animation, MinimumVisibleTime keeps counting
  Task<> CloseCoroutine(Callback<> onComplete) override {
    return CloseCoroutine(/*skipAnimation=*/false, std::move(onComplete));
  }
  Task<> CloseCoroutine(bool skipTransitionOutAnimation, Callback<> onComplete);

  void SetProgress(float percent);            // 0 to 1
  Task<> WaitForLoadingScreenLoadComplete();  // returns when the minimum time has passed or the player has skipped it
  bool AllowEventSystem() const;              // true if the screen has a button

  void SetGradient(Color top, Color bottom, bool tween);
  void SetLoadingTipsVisibility(bool visible, float fadeDuration);  // seconds
  void SetVisibleState(LoadingScreenVisibleState visibleState);

  void OnCreated() override;
  void OnUpdate() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  virtual BaseChainStep* OutroSeq() const { return nullptr; }  // played after the screen has faded out

 private:
  void ApplyGradient(Color top, Color bottom);
  float TargetProgress() const;
  void HandleSkipButtonPressed() { skipLoad = skipLoad || CanSkipAfterRealLoad; }

  Ref<FlowMotion> AnimateInDefault, AnimateOutDefault;
  Ref<SceneObject> LoadingBarObjectDefault;
  float MinimumVisibleTime = 0;                   // seconds
  float FractionOfVisibleLoadForProgress = 0.5f;  // the rest of the bar depends on the elapsed time
  bool CanSkipAfterRealLoad = false;
  std::vector<Ref<UIButton>> SkipButtons;
  Gradient defaultGradient;
  Ref<GradientExtension> gradientExtensions;
  float gradientTweenSecs = 0.5f;
  Ref<ProgressBar> loadingProgressFill;
  std::vector<Ref<LoadingScreenUIExtra>> uiExtras;
  Ref<CanvasGroup> loadingTipsGroup;

  LoadingScreenDataProvider data;
  bool skipTransitionInAnimation = false, skipTransitionOutAnimation = false;
  std::optional<float> loadingProgress;  // nullopt: nothing reported yet
  float timeLoading = 0;                 // seconds on screen
  bool skipLoad = false;
  Color gradientTop, gradientBottom;

 public:
  using Authored =
      Fields<UIScreen, &LoadingScreen::AnimateInDefault, &LoadingScreen::AnimateOutDefault,
             &LoadingScreen::LoadingBarObjectDefault, &LoadingScreen::MinimumVisibleTime,
             &LoadingScreen::FractionOfVisibleLoadForProgress, &LoadingScreen::CanSkipAfterRealLoad,
             &LoadingScreen::SkipButtons, &LoadingScreen::defaultGradient, &LoadingScreen::gradientExtensions,
             &LoadingScreen::gradientTweenSecs, &LoadingScreen::loadingProgressFill, &LoadingScreen::uiExtras,
             &LoadingScreen::loadingTipsGroup>;
};

}  // namespace lumaro
