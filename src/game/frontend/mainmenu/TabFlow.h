#pragma once

namespace lumaro {

class ScreenManager;
class UIAnimationScreen;
struct SetMainMenuBackgroundEvent;

// The flow of a place that is one screen with its own top: money and player make room for it.
class TabFlow : public Object {
 public:
  bool Active() const { return active; }
  void Shutdown();

 protected:
  bool Begin(const char* logChannel, bool showsTabs);  // false, with an error: it is active already
  Task<> Enter(Ref<UIAnimationScreen> loaded);

  Inject<ScreenManager> screenManager;

 private:
  Task<> Leave();

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;

  Ref<UIAnimationScreen> screen;
  bool active = false;
};

}  // namespace lumaro
