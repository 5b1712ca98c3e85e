#pragma once
#include "game/ui/screens/UIScreen.h"

namespace lumaro {

class FlowMotion;
class FtueUiElement;
class FtueUiElements;

// Covers a main screen that the player may not use yet. The main screen calls OnMainScreenEnter when it enters, and
// DisableBackgroundBlur when it has closed. Template: Managed/tutorial/TabsBlur; set the elementTag of its
// FtueUiElement.
class FtueTabsBlurBackground final : public UIScreen {
 public:
  void OnMainScreenEnter();
  void FlowAnimation_StartBlur(float duration);  // for an event of fadeInAni; seconds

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
