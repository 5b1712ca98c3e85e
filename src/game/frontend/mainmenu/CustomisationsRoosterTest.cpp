#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/robot/GameForTests.h"
#include "model/config/cosmetics.h"
#include "model/vantor.liveopscallingcardsconfig.h"

namespace lumaro {

namespace {

class CustomisationsRoosterTest : public GameTest {
  bool MeetsTutorials() const override { return true; }
};

TEST_F(CustomisationsRoosterTest, TheProfileCountsNewLooksUntilTheyAreSeen) {
  auto visitLooks = [this](std::string_view tab) {
    Ask<ICoroutineRunner>().StartCoroutine(Ask<MainMenuController>().StartCustomisationsFlow());
    Wait(2);
    Tap(tab);
    Tap("Tabs/Play", 2);
  };
  Tap("Tabs/Play");
  EXPECT_EQ(Read("Avatar/New"), "1") << "the skins have not been shown yet";
  visitLooks("Parts/SkinsTab");
  EXPECT_EQ(Read("Avatar/New"), "");

  for (auto& card : Ask<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>().CallingCards)
    if (card.idLabel == "summit") Cheat(vantor::commands::CheatType::UnlockCallingCard, card.id);
  visitLooks("Parts/EmotesTab");
  EXPECT_EQ(Read("Avatar/New"), "1");
  visitLooks("Parts/BannersTab");
  EXPECT_EQ(Read("Avatar/New"), "");
}

}  // namespace

}  // namespace lumaro
