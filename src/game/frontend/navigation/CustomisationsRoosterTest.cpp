#include "game/robot/GameForTests.h"
#include "model/config/cosmetics.h"
#include "model/vantor.liveopscallingcardsconfig.h"

namespace lumaro {

namespace {

class CustomisationsRoosterTest : public GameTest {
  bool MeetsTutorials() const override { return true; }
};

TEST_F(CustomisationsRoosterTest, TheTabAndTheProfileCountNewLooksUntilTheyAreSeen) {
  auto visitLooks = [this](std::string_view tab) {
    Tap("Tabs/Style", 2);
    EXPECT_TRUE(FindAll("Style/Waiting").empty()) << "the tab is open";
    Tap(tab);
    Tap("Tabs/Play", 2);
  };
  auto newLooks = [this] {
    const std::string onTab = FindAll("Style/Waiting").empty() ? "" : Read("Style/Waiting");
    Tap("Player/Avatar", 2);
    const std::string number = Read("Customise/New");
    EXPECT_EQ(onTab, number);
    PressBack();
    Wait(1);
    return number;
  };
  Tap("Tabs/Play");
  EXPECT_EQ(newLooks(), "1") << "the skins have not been shown yet";
  visitLooks("Parts/SkinsTab");
  EXPECT_EQ(newLooks(), "");

  for (auto& card : Ask<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>().CallingCards)
    if (card.idLabel == "summit") Cheat(vantor::commands::CheatType::UnlockCallingCard, card.id);
  visitLooks("Parts/EmotesTab");
  EXPECT_EQ(newLooks(), "1");
  visitLooks("Parts/BannersTab");
  EXPECT_EQ(newLooks(), "");
}

}  // namespace

}  // namespace lumaro
