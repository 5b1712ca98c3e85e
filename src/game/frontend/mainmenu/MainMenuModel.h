#pragma once
#include "game/app/events/MainMenuState.h"

namespace lumaro {

class MainMenuModel final : public Object {
 public:
  enum class Tab { None, Main, Leaderboard, Shop, Events, Social, Customisations };
  Signal<Tab> ActiveTabChanged;

  Tab ActiveTab() const { return activeTab; }
  void SetActiveTab(Tab tab) {
    if (std::exchange(activeTab, tab) != tab) ActiveTabChanged.Dispatch(tab);
  }
  Signal<int>
      CustomisationsBadgeChanged;  // the tab bar has no button for that screen: the buttons that lead there show it
  int CustomisationsBadge = 0;
  bool AnimateInFromSongShown = false;  // since the front end was last left
  bool ComeFromRhythmGame = false;      // until the home screen has seen it

 private:
  Tab activeTab = Tab::None;
};

}  // namespace lumaro
