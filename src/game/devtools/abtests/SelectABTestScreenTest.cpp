#include "game/devtools/abtests/SelectABTestScreen.h"

#include "engine/ui/Dropdown.h"
#include "engine/ui/Toggle.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/DeveloperSettings.h"
#include "game/devtools/abtests/ABTestItemGroup.h"
#include "game/devtools/qa/overlay/QAOverlayGameForTests.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/robot/OnlineGameForTests.h"

namespace lumaro {

namespace {

TEST(ABTestGroups, SharedTestsStandTogetherAndIsolatedOnesAlone) {
  const struct {
    const char *tests, *groups;  // capital letters are isolated tests
  } cases[] = {{"aBcD", "ac B D"}, {"BD", "B D"}, {"a", "a"}, {"", ""}};
  for (const auto& each : cases) {
    SelectABTestScreen::Tests tests;
    for (const char* letter = each.tests; *letter; ++letter) {
      tests.emplace_back(New<ABTest>());
      tests.back()->id = *letter;
      tests.back()->isolated = std::isupper(*letter);
    }
    std::string groups;
    for (const SelectABTestScreen::Tests& group : SelectABTestScreen::GroupABTests(tests)) {
      if (!groups.empty()) groups += ' ';
      for (const Ptr<ABTest>& test : group) groups += test->id;
    }
    EXPECT_EQ(groups, each.groups);
  }
}

using ABTestChoice = QAOverlayTestOf<OnlineGameTest>;

TEST_F(ABTestChoice, AChosenVariantIsInForceInTheNextSession) {
  Ask<DeveloperSettings>().SelectABTestsEnabled.SetValue(true);  // a test counts as unattended
  for (const char* button : {"Buttons/Cancel", "Buttons/Apply"}) {
    const Ref<SessionContext> old = *SessionContext::Current;
    Ask<Signal<RestartEvent>>().Dispatch({});
    ASSERT_TRUE(Until([this] { return Shown<SelectABTestScreen>() != nullptr; }));
    Wait(1);
    for (ABTestItemGroup* group : FindComponents<ABTestItemGroup>()) {
      Dropdown& variant = *group->Owner()->GetComponentsInChildren<Dropdown>().at(0);
      const bool canChange = Read(*group->Owner()).find("sample_alone") != std::string::npos;
      EXPECT_EQ(variant.Interactable(), canChange) << "the others are only for new players";
      if (!canChange) continue;
      Tap(*group->Toggle()->Owner());
      variant.SetValue(1);
    }
    Picture("ab-tests");
    Tap(button, 0);
    ASSERT_TRUE(Until([&] { return !old && Shown<PlaySongScreen>(); }));
    Wait(2);
    OpenTab("Info");
    Wait(1);
    const bool isApplied = Read(Panel()).find("sample_alone/on || ") != std::string::npos;
    EXPECT_EQ(isApplied, std::string_view(button) == "Buttons/Apply") << Read(Panel());
    CloseOverlay();
  }
}

}  // namespace

}  // namespace lumaro
