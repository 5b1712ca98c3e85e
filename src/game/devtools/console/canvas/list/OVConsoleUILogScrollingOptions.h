#pragma once
#include "engine/ui/Button.h"

namespace lumaro {

// The bar below the log of the canvas view. It is shown while the newest line is not in view.
class OVConsoleUILogScrollingOptions final : public Component {
 public:
  using Needs = RectTransform;
  Signal<> onAutoScrollButtonPressed, onScrollToTopButtonPressed;

  void OnCreated() override {
    if (scrollToTopButton) scrollToTopButton->OnClick.Add(&onScrollToTopButtonPressed, &Signal<>::Dispatch);
    if (autoScrollButton) autoScrollButton->OnClick.Add(&onAutoScrollButtonPressed, &Signal<>::Dispatch);
  }

 private:
  Ref<Button> scrollToTopButton, autoScrollButton;

 public:
  using Authored = Fields<Component, &OVConsoleUILogScrollingOptions::scrollToTopButton,
                          &OVConsoleUILogScrollingOptions::autoScrollButton>;
};

}  // namespace lumaro
