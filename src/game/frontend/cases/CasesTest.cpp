#include "game/frontend/cases/CaseInventoryList.h"
#include "game/frontend/cases/CaseSongInfoDialog.h"
#include "game/frontend/rewards/RewardsForTests.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "logic/cases/UserCases.h"

namespace lumaro {

namespace {

class Cases : public RewardsTest {
 protected:
  // The box "cards" from now on holds these.
  Reward BoxOf(std::vector<std::pair<const char*, int>> cards, bool isChoice = false) {
    auto& options = *Row(Content().GachaBoxTemplates, "cards")->DropCards;
    options.fixedCardsIsChoice = isChoice;
    for (const auto& [card, count] : cards) {
      auto entry = Make<vantor::model::CardAndCountTO>();
      entry->set_card(Row(Content().Cards, card));
      entry->count = count;
      options.fixedCards.Add(entry);
    }
    return Box("cards");
  }
  std::string CardsHeld() {
    std::string held;
    for (const config::CaseTemplate& each : Content().CardBoxes)
      if (const int count = Ask<logic::UserCases>().GetCardCountForCase(&each)) held += Concat(held.empty() ? "" : ", ", count, " ", each.idLabel);
    return held;
  }
  SceneObject& Reading(std::string_view pathEnd, std::string_view text) {
    for (SceneObject* object : FindAll(pathEnd))
      if (Read(*object).find(text) != std::string::npos) return *object;
    throw Error(Concat("No ", pathEnd, " reads ", text));
  }
};

TEST_F(Cases, OnlyTheChosenCardsAreClaimedAndTheCaseThatTheyFillOpensNext) {
  Present({.Transaction = Give({BoxOf({{"pop", 3}, {"dance", 6}}, /*isChoice=*/true)})});
  ASSERT_TRUE(Until([this] { return CanTap("Options/Option"); }));
  Wait(1);
  Picture("choice");
  EXPECT_EQ(CardsHeld(), "") << "nothing before the choice";
  Tap(Reading("Options/Option", "Dance"), 1.6f);
  Picture("chosen");
  TapWhenItComes("Page/Continue");
  EXPECT_EQ(CardsHeld(), "1 dance");
  EXPECT_EQ(SongsOwned(), 4);
  EXPECT_TRUE(presenting.Done());
  EXPECT_EQ(Unseen(), "");
}

TEST_F(Cases, ManyCardsAreShownAsTenAndCountedInFull) {
  Row(Content().CardBoxes, "pop")->countRequiredToOpenCase = {40};
  Ask<vantor::model::MyProfileTO>().cases->countRequiredToOpenCase.Clear();
  Present({.Transaction = Give({BoxOf({{"pop", 25}, {"dance", 2}})})}, 4.4f);
  Picture("many");
  ASSERT_TRUE(Until([this] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(Read(Reading("Below/Case", "Pop")), "Pop | 25 / 40");
  EXPECT_EQ(Read(Reading("Below/Case", "Dance")), "Dance | 2 / 5") << "without a choice both kinds are the player's";
}

TEST_F(Cases, WildCardsGoIntoTheCaseThatIsPickedAmongThoseWithSongsLeft) {
  Own("comet");
  Own("minnows");
  Present({.Transaction = Give({BoxOf({{"wild", 2}})})});
  ASSERT_TRUE(Until([this] { return CanTap("Cases/Case"); }));
  Wait(1);
  Picture("wild");
  EXPECT_EQ(Read("Cards/Cases"), "Pop | 0 / 5 | Dance | 0 / 5");
  Tap(Reading("Cases/Case", "Dance"));
  TapWhenItComes("Page/Continue");
  EXPECT_EQ(CardsHeld(), "2 dance");
  EXPECT_TRUE(presenting.Done());
}

}  // namespace

}  // namespace lumaro
