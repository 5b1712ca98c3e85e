#pragma once
#include "engine/ui/Button.h"

namespace lumaro {

// The bar below the canvas view's log while the user has scrolled away from the newest line.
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
