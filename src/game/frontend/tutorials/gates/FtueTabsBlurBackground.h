#pragma once
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class FlowMotion;
class FtueUiElement;
class FtueUiElements;

// Covers a tab that the player cannot use yet. The tab's screen calls OnMainScreenEnter when it opens, and
// DisableBackgroundBlur when it has closed. Template: Managed/tutorial/TabsBlur. Set the elementTag of its
// FtueUiElement.
class FtueTabsBlurBackground final : public UIScreen {
 public:
  void OnMainScreenEnter();
  void FlowAnimation_StartBlur(float duration);  // called by an event of fadeInAni

 private:
  Inject<FtueUiElements> ftueUiElements;

  Ref<FtueUiElement> ftueUiElement;
  Ref<FlowMotion> fadeInAni;
  bool shouldBlurBackground = true;

 public:
  using Self = FtueTabsBlurBackground;
  using Authored = Fields<UIScreen, &Self::ftueUiElement, &Self::fadeInAni, &Self::shouldBlurBackground,
                          &Self::FlowAnimation_StartBlur>;
};

}  // namespace lumaro
