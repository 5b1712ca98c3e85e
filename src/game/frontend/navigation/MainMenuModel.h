#pragma once
#include "game/app/events/MainMenuState.h"

namespace lumaro {

// Fired by screens that need the space of the tab bar.
struct SetMainMenuVisibilityEvent {
  bool Visible;
};

class MainMenuModel final : public Object {
 public:
  enum class Tab { None, Main, Leaderboard, Shop, Events, Social, Customisations };
  Signal<Tab> ActiveTabChanged;

  Tab ActiveTab() const { return activeTab; }
  void SetActiveTab(Tab tab) {
    if (std::exchange(activeTab, tab) != tab) ActiveTabChanged.Dispatch(tab);
  }
  Signal<> BadgesOutdated;
  // The badge of the customisations tab. Other buttons that open this tab show it, too.
  Signal<int> CustomisationsBadgeChanged;
  int CustomisationsBadge = 0;
  bool AnimateInFromSongShown = false;  // reset when the menus close
  bool ComeFromRhythmGame = false;      // reset by the home screen

 private:
  Tab activeTab = Tab::None;
};

}  // namespace lumaro
