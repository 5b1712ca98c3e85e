#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

class ScreenManager;

// Makes the button on its object open the options.
class SettingsMenuButtonElement final : public UIElement {
 public:
  void OnInjected() override;

 private:
  Inject<ScreenManager> screenManager;
};

}  // namespace lumaro
