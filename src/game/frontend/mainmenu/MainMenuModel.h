#pragma once

namespace lumaro {

enum class MainMenuState { PlaySong, Social, Shop, Events, League, FtueOpener, Customisations };

// Told on the event bus when a flow of the front end begins.
struct MainMenuControllerStateChangedEvent {
  MainMenuState State;
};

class MainMenuModel final : public Object {
 public:
  enum class Tab { None, Main, Leaderboard, Shop, Events, Social, Customisations };
  Signal<Tab> ActiveTabChanged;

  Tab ActiveTab() const { return activeTab; }
  void SetActiveTab(Tab tab) {
    if (std::exchange(activeTab, tab) != tab) ActiveTabChanged.Dispatch(tab);
  }
  bool AnimateInFromSongShown = false;  // since the front end was last left
  bool ComeFromRhythmGame = false;      // until the home screen has seen it

 private:
  Tab activeTab = Tab::None;
};

}  // namespace lumaro
