#pragma once

namespace lumaro {

class EventsScreen;
class EventsScreenModel;
class ScreenManager;

// The events tab as a flow of the menus.
class EventsScreenController final : public Object {
 public:
  // With `showRewardsIfPossible` the player may be offered cards for an ad.
  Task<> ShowCoroutine(bool showRewardsIfPossible = false);
  void Shutdown();
  bool Active() const { return active; }
  void AllowedToShowBonusCardsVideoAdPopup(bool allowed);  // for the next entry

 private:
  void ShowBars(bool shown);

  Inject<EventBus> eventBus;
  Inject<EventsScreenModel> eventsScreenModel;
  Inject<ScreenManager> screenManager;
  Ref<EventsScreen> screen;
  bool active = false;
};

}  // namespace lumaro
