/*
 * Checks the exchange between the console and a view that replaces its own drawing. FakeView sends
 * the same signals as a real view and records each answer, so a test presses a label and compares
 * the state that came back as text. The answers arrive during the dispatch, so no frames have to
 * run in between.
 */
#include "game/devtools/console/ConsoleForTests.h"

namespace lumaro {

namespace {

// Stores the last state as one line, such as "Levels: [Debug] Info Log Warn Error".
struct FakeView final : Object, OVConsoleExternalUI {
  void SetActive(bool shouldEnable, const OVConsoleState& newState) override {
    active = shouldEnable;
    state = newState;
  }
  void StateChanged(const OVConsoleState& newState) override { state = newState; }
  void RefreshLog(const LogFilter& newFilter) override { filter = newFilter; }
  void LogSelected(LogEntryReference consoleLog) override { selected = consoleLog; }
  void MenuRemoved() override { ++menusRemoved; }

  // Labels of the open menu are searched first, then the names of the top bar. A label that is
  // neither makes value() throw, which fails the test.
  std::string Press(std::string_view label) {
    const auto item = std::ranges::find(state.Menu, label, &OVConsoleStateMenuItem::Text);
    if (item != state.Menu.end()) OnMenuButton.Dispatch(*item);
    else OnToolbarButton.Dispatch(EnumParse<ConsoleMenu>(label).value());
    return Shown();
  }
  std::string Shown() const {
    std::string text = state.CurrentConsoleMenu() ? Concat(EnumName(*state.CurrentConsoleMenu()), ":") : "closed";
    for (const auto& item : state.Menu)
      text += item.ToggleValue ? Concat(" [", item.Text, "]") : Concat(" ", item.Text);
    return text;
  }
  using OVConsoleExternalUI::OnConsoleLogSelected;
  using OVConsoleExternalUI::OnSearchTermChanged;

  bool active = false;
  OVConsoleState state;
  LogFilter filter;
  LogEntryReference selected;
  int menusRemoved = 0;
};

class OVConsoleTest : public ConsoleTest {
 protected:
  OVConsoleTest() { console->AddExternalUI(*view); }
  Ref<FakeView> view = New<FakeView>();
};

}  // namespace

TEST_F(OVConsoleTest, EachPressIsAnsweredWithTheNewState) {
  Logger::InfoCh("Net", "hello");
  bool sound = false;
  OVConsole::AddToggle("dev/Sound", {console, [&] { sound = !sound; }}, {console, [&] { return sound; }});
  console->AddExternalUI(*view);  // added twice, but each press must still count once
  // The presses build on each other, so their order matters. Pressing the open menu's name closes
  // it. Choosing a channel turns off " * ", and turning off the last channel brings it back. A
  // menu that is closed inside a folder opens again at the top.
  const std::pair<const char*, const char*> presses[] = {
      {"Levels", "Levels: [Debug] Info Log Warn Error"},
      {"Warn", "Levels: Debug Info Log [Warn] Error"},
      {"Levels", "closed"},
      {"Channels", "Channels: [ * ]  -  Net"},
      {"Net", "Channels:  *   -  [Net]"},
      {"Net", "Channels: [ * ]  -  Net"},
      {" - ", "Channels:  *  [ - ] Net"},
      {"Net", "Channels:  *  [ - ] [Net]"},
      {" * ", "Channels: [ * ]  -  Net"},
      {"Search", "Search:"},
      {"Menu", "Menu: Clear dev/"},
      {"dev/", "Menu: << Sound"},
      {"Sound", "Menu: << [Sound]"},
      {"<<", "Menu: Clear dev/"},
      {"dev/", "Menu: << [Sound]"},
      {"Menu", "closed"},
      {"Menu", "Menu: Clear dev/"},
      {"Hide", "Menu: Clear dev/"}};
  for (auto [label, shown] : presses) EXPECT_EQ(view->Press(label), shown) << label;
  // Hiding deactivates the view but leaves its menu open, as the last press shows.
  EXPECT_FALSE(view->active);
  EXPECT_EQ(view->filter.viewingLevel, LogLevel::Warn);
  EXPECT_FALSE(OVConsole::Start(/*visible=*/true).Visible()) << "a second start changes nothing";
}

TEST_F(OVConsoleTest, AnOpenMenuFollowsNewChannelsAndEntries) {
  view->Press("Channels");
  // No press follows here: the console must send the new state by itself when a channel appears.
  Logger::InfoCh("Net", "hello");
  EXPECT_EQ(view->Shown(), "Channels: [ * ]  -  Net");
  view->Press("Menu");
  // The entry removes itself while its own action is running, which the menu must survive.
  OVConsole::AddMenu("Once", [] { OVConsole::RemoveMenu("Once"); });
  EXPECT_EQ(view->Shown(), "Menu: Clear Once");
  EXPECT_EQ(view->Press("Once"), "Menu: Clear");
  EXPECT_EQ(view->menusRemoved, 1);
}

TEST_F(OVConsoleTest, ARemovedViewIsNeitherHeardNorTold) {
  view->OnSearchTermChanged.Dispatch("NetWork");
  EXPECT_EQ(view->filter.searchTerm, "NetWork");
  console->RemoveExternalUI(*view);
  // The signal has no listener any more, so the view keeps its old state and the console opens no
  // menu.
  EXPECT_EQ(view->Press("Levels"), "closed");
  EXPECT_EQ(console->State().CurrentToolbarIndex, -1);
  EXPECT_FALSE(console->HasExternalUI());
}

TEST_F(OVConsoleTest, ClearingTheLogClosesTheInspectedLine) {
  Logger::Info("first");
  // Set by hand, so that the final check proves that the console told the view to close the line.
  // The default value would pass without that.
  view->selected = {0};
  view->OnConsoleLogSelected.Dispatch({0});
  EXPECT_TRUE(console->DrawGUIBodyHandler());
  EXPECT_TRUE(OVConsole::ActivateMenu("Clear"));
  // An empty log has -1 as its latest index, the same value that marks an empty reference.
  EXPECT_EQ(Logger::Ring()->GetLatestIndex(), -1);
  EXPECT_FALSE(console->DrawGUIBodyHandler());
  EXPECT_EQ(view->selected.LogIndex, -1);
}

// Uses no fixture, so no console exists. The entry's action would fail the test if it ever ran.
TEST(OVConsole, WithoutAConsoleTheMenuOperationsDoNothing) {
  OVConsole::AddMenu("Entry", [] { ADD_FAILURE(); });
  EXPECT_FALSE(OVConsole::ActivateMenu("Entry"));
  OVConsole::RemoveMenu("Entry");
}

}  // namespace lumaro
