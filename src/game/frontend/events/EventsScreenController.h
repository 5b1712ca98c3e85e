#pragma once

namespace lumaro {

class EventsScreen;
class ScreenManager;

// The events tab as a flow of the menus.
class EventsScreenController final : public Object {
 public:
  Task<> ShowCoroutine();
  void Shutdown();
  bool Active() const { return active; }

 private:
  void ShowBars(bool shown);

  Inject<EventBus> eventBus;
  Inject<ScreenManager> screenManager;
  Ref<EventsScreen> screen;
  bool active = false;
};

}  // namespace lumaro
