#pragma once
#include "game/frontend/navigation/MenuTab.h"

namespace lumaro {

class ScreenManager;
class UIAnimationScreen;
struct SetMainMenuBackgroundEvent;

// Base class for tabs with one screen that has its own header. While the tab is open, the currency and profile bars are
// hidden.
class TabFlow : public MenuTab {
 public:
  void Shutdown() override;

 protected:
  // Logs an error with the name of the controller and returns false if the tab is already open.
  bool Begin(const char* logChannel, const char* controller, bool showsTabs);
  Task<> Enter(Ref<UIAnimationScreen> loaded);

  Inject<ScreenManager> screenManager;

 private:
  Task<> Leave();

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;

  Ref<UIAnimationScreen> screen;
};

}  // namespace lumaro
