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

enum class LoadingScreenVisibleState { Default, GDPR };  // GDPR: the privacy notice lies over it

// Something more on a loading screen, told of each step of its life.
class LoadingScreenUIExtra : public Component {
 public:
  virtual void AboutToOpen(LoadingScreen& loadingScreen) = 0;
  virtual void AboutToClose(LoadingScreen& loadingScreen) = 0;
  virtual void CloseComplete(LoadingScreen& loadingScreen) = 0;
  virtual void SetVisibleState(LoadingScreenVisibleState visibleState) = 0;
};

// Covers the app while something loads. Its bar follows what is reported and the time that has passed, so that it never
// stands still, and it stays long enough to be read.
class LoadingScreen : public UIScreen {
 public:
  void Setup(const LoadingScreenDataProvider& data);
  const LoadingScreenDataProvider& Data() const { return data; }

  Task<> EnterCoroutine() override;
  Task<> EnterCoroutine(bool skipTransitionInAnimation);  // goes on counting the time that it is shown
  Task<> CloseCoroutine(Callback<> onComplete) override {
    return CloseCoroutine(/*skipAnimation=*/false, std::move(onComplete));
  }
  Task<> CloseCoroutine(bool skipTransitionOutAnimation, Callback<> onComplete);

  void SetProgress(float percent);            // 0 to 1
  Task<> WaitForLoadingScreenLoadComplete();  // until it was shown long enough, or is skipped
  bool AllowEventSystem() const;              // there is something to press

  void SetGradient(Color top, Color bottom, bool tween);
  void SetLoadingTipsVisibility(bool visible, float fadeDuration);  // seconds
  void SetVisibleState(LoadingScreenVisibleState visibleState);

  void OnCreated() override;
  void OnUpdate() override;

 protected:
  Task<> TransitionIn() override;
  Task<> TransitionOut() override;
  virtual BaseChainStep* OutroSeq() const { return nullptr; }  // what is played once it has faded

 private:
  void ApplyGradient(Color top, Color bottom);
  float TargetProgress() const;
  void HandleSkipButtonPressed() { skipLoad = skipLoad || canSkipAfterRealLoad; }

  Ref<FlowMotion> animateInDefault, animateOutDefault;
  Ref<SceneObject> loadingBarObjectDefault;
  float minimumVisibleTime = 0;                   // seconds
  float fractionOfVisibleLoadForProgress = 0.5f;  // the rest of the bar follows the time
  bool canSkipAfterRealLoad = false;
  std::vector<Ref<UIButton>> skipButtons;
  Gradient defaultGradient;
  Ref<GradientExtension> gradientExtensions;
  float gradientTweenSecs = 0.5f;
  Ref<ProgressBar> loadingProgressFill;
  std::vector<Ref<LoadingScreenUIExtra>> uiExtras;
  Ref<CanvasGroup> loadingTipsGroup;

  LoadingScreenDataProvider data;
  bool skipTransitionInAnimation = false, skipTransitionOutAnimation = false;
  std::optional<float> loadingProgress;  // none reported yet
  float timeLoading = 0;                 // seconds on screen
  bool skipLoad = false;
  Color gradientTop, gradientBottom;

 public:
  using Authored =
      Fields<UIScreen, &LoadingScreen::animateInDefault, &LoadingScreen::animateOutDefault,
             &LoadingScreen::loadingBarObjectDefault, &LoadingScreen::minimumVisibleTime,
             &LoadingScreen::fractionOfVisibleLoadForProgress, &LoadingScreen::canSkipAfterRealLoad,
             &LoadingScreen::skipButtons, &LoadingScreen::defaultGradient, &LoadingScreen::gradientExtensions,
             &LoadingScreen::gradientTweenSecs, &LoadingScreen::loadingProgressFill, &LoadingScreen::uiExtras,
             &LoadingScreen::loadingTipsGroup>;
};

}  // namespace lumaro
