/*
 * Tests the menu through its public functions, mostly by comparing the labels of the open folder
 * after each press. The fixture's buttons append a word to `pressed`, which shows what ran and in
 * which order.
 */
#include "game/devtools/console/menu/OVCustomMenu.h"

#include <gtest/gtest.h>

namespace lumaro {

namespace {

// The gaps between the values check that EnumMenuItem skips numbers without a name.
enum class Speed { Slow, Normal = 3, Fast = 30 };

class OVCustomMenuTest : public testing::Test {
 protected:
  void Add(const std::string& path, const std::string& word) {
    menu.AddButton(path, {&owner, [this, word] { pressed += word; }});
  }
  std::string Links() const {
    std::string text;
    for (const std::string& link : menu.GetCurrentMenuLink()) text += Concat(text.empty() ? "" : " | ", link);
    return text;
  }
  std::string Press(int index) {
    menu.OnCurrentLinkClicked(index);
    return Links();
  }

  Object owner;
  OVCustomMenu menu;
  std::string pressed;
};

}  // namespace

TEST_F(OVCustomMenuTest, APathLosesOnlyTheWhiteSpaceAroundItsSlashes) {
  using Parts = std::vector<std::string>;
  EXPECT_EQ(OVCustomMenu::GetPath(" dev / Set Email "), (Parts{" dev", "Set Email "}));
  // White space between two slashes and after the last slash gives empty names, not missing ones.
  EXPECT_EQ(OVCustomMenu::GetPath("a/ /b/ "), (Parts{"a", "", "b", ""}));
}

TEST_F(OVCustomMenuTest, EntriesAreActivatedByTheirPaths) {
  Add("dev/Set Email", "first");
  // Without the white space around the slash this is the same path as above, so the first entry
  // stays.
  Add("dev / Set Email", "second");
  Add("Saves", "saves");
  // Adding an entry below "Saves" turns that button into a parent and removes its callback.
  // Activating "Saves" is then still found but runs nothing.
  Add("Saves/Load", "load");
  const struct {
    const char* path;
    bool found;
    const char* runs;
  } cases[] = {
      {"dev/Set Email", true, "first"},
      {"dev/Set Email/more", true, "first"},
      {"dev/Nothing", false, ""},
      {"dev", true, ""},
      {"", false, ""},
      {"Saves", true, ""},
      {"Saves/Load", true, "load"}};
  for (auto& c : cases) {
    EXPECT_EQ(menu.Activate(c.path), c.found) << c.path;
    // The exchange empties `pressed`, so each case sees only its own run.
    EXPECT_EQ(std::exchange(pressed, {}), c.runs) << c.path;
  }
}

TEST_F(OVCustomMenuTest, PressesEnterFoldersRunEntriesAndGoUp) {
  bool on = false;
  Add("Clear", "clear");
  menu.AddToggle("dev/Sound", {&owner, [&] { on = !on; }}, {&owner, [&] { return on; }});
  EXPECT_EQ(Press(0), "Clear | dev/");
  EXPECT_EQ(pressed, "clear");
  EXPECT_EQ(Press(1), "< | ☐ Sound");
  EXPECT_EQ(Press(1), "< | ☑ Sound");
  EXPECT_EQ(Press(0), "Clear | dev/");
  // Index 7 belongs to no child and so means the parent. The root has none, and the menu stays
  // there.
  EXPECT_EQ(Press(7), "Clear | dev/");
}

TEST_F(OVCustomMenuTest, PickersStepThroughTheirValuesAndWrap) {
  Speed speed = Speed::Normal;
  // 7 is not among the choices, so the first press selects 1; the next ones give 2 and then 1
  // again.
  int delay = 7;
  const Callback<int> setDelay{&owner, [&](int value) { delay = value; }};
  const Func<int> getDelay{&owner, [&] { return delay; }};
  constexpr int delays[] = {1, 2};
  menu.AddEnum<Speed>("Speed", {&owner, [&](Speed value) { speed = value; }}, {&owner, [&] { return speed; }});
  menu.AddArray<int>("Delay", delays, setDelay, getDelay);
  menu.AddList<int>("Empty", {}, setDelay, getDelay);
  EXPECT_EQ(Press(0), "Speed > Fast | Delay > 7 | Empty > 7");
  EXPECT_EQ(Press(0), "Speed > Slow | Delay > 7 | Empty > 7");
  // Pressing a list without choices leaves its value alone.
  EXPECT_EQ(Press(2), "Speed > Slow | Delay > 7 | Empty > 7");
  for (int expected : {1, 2, 1}) {
    Press(1);
    EXPECT_EQ(delay, expected);
  }
}

TEST_F(OVCustomMenuTest, AnEntryThatRemovesItselfTakesItsEmptyFoldersAndLeavesTheUserAtTheRoot) {
  Add("Clear", "");
  // The callback removes its own entry while it runs; "b" and "a" are then empty and go with it.
  menu.AddButton("a/b/Once", {&owner, [this] { menu.Remove("a/b/Once"); }});
  Press(1);
  EXPECT_EQ(Press(1), "< | Once");
  EXPECT_EQ(Press(1), "Clear");

  Add("a/b/One", "");
  Add("a/b/Two", "");
  Press(1);
  Press(1);
  menu.Remove("a/b/One");
  EXPECT_EQ(Links(), "< | Two");
  // Removes the open folder "b" along with its parent, so the root opens.
  menu.Remove("a");
  EXPECT_EQ(Links(), "Clear");
}

TEST_F(OVCustomMenuTest, SortedFoldersKeepANaturalOrder) {
  for (const char* path : {"Item 10", "item 2", "dev/z", "dev/a"}) Add(path, "");
  menu.SetSorting(/*sortByDefault=*/true, {{"root/dev/", false}});
  // This entry comes after SetSorting and is still sorted, because sorting waits for the next
  // read.
  Add("Alpha/x", "");
  EXPECT_EQ(Links(), "Alpha/ | dev/ | item 2 | Item 10");
  EXPECT_EQ(Press(1), "< | z | a");
}

}  // namespace lumaro
