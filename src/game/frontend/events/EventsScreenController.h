#pragma once

namespace lumaro {

class EventsScreen;
class EventsScreenModel;
class ScreenManager;

// Opens and closes the events tab.
class EventsScreenController final : public Object {
 public:
  // With `showRewardsIfPossible`, the tab may offer bonus cards for an ad.
  Task<> ShowCoroutine(bool showRewardsIfPossible = false);
  void Shutdown();
  bool Active() const { return active; }
  void AllowedToShowBonusCardsVideoAdPopup(bool allowed);  // applies to the next time the tab opens

 private:
  void ShowBars(bool shown);

  Inject<EventBus> eventBus;
  Inject<EventsScreenModel> eventsScreenModel;
  Inject<ScreenManager> screenManager;
  Ref<EventsScreen> screen;
  bool active = false;
};

}  // namespace lumaro
