/*
 * Plays through the ways to get and use cards: most tests give the player a box, tap through its
 * pages, and compare both the screen and the stored cards with what the box held. Others build the
 * case list or single elements and read them directly. Tests change the shared content in place,
 * so a change has to come before the box that depends on it is given.
 */
#include "engine/assets/ObjectTemplate.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/rewards/cases/AdChooseRewardDialog.h"
#include "game/frontend/rewards/cases/CaseElement.h"
#include "game/frontend/rewards/cases/CaseInventoryList.h"
#include "game/frontend/rewards/cases/CaseSongInfoDialog.h"
#include "game/frontend/rewards/cases/CaseUnlockDetailsElement.h"
#include "game/frontend/rewards/cases/opening/CaseOpeningSequenceCaseElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/venues/UserStarMilestones.h"

namespace lumaro {

namespace {

class Cases : public RewardsTest {
 protected:
  void SetUp() override {
    RewardsTest::SetUp();
    // Small enough for one box to fill a case. Tests that must keep a case from opening raise this
    // to 40.
    LetCardsFillACase(5);
  }
  Ptr<vantor::model::CardAndCountTO> Count(std::string_view card, int count) {
    auto entry = Make<vantor::model::CardAndCountTO>();
    entry->set_card(Row(Content().Cards, card));
    entry->count = count;
    return entry;
  }
  // Makes the box "cards" contain these cards from now on.
  Reward BoxOf(std::vector<std::pair<const char*, int>> cards, bool isChoice = false) {
    // This refers to the content itself, so a later Box("cards") in the same test draws these
    // cards too.
    auto& options = *Row(Content().GachaBoxTemplates, "cards")->DropCards;
    options.fixedCardsIsChoice = isChoice;
    for (const auto& [card, count] : cards) options.fixedCards.Add(Count(card, count));
    return Box("cards");
  }
  std::string CardsHeld() {
    std::string held;
    // Cases without cards are left out, so an empty string means that no case holds any.
    for (const config::CaseTemplate& each : Content().CardBoxes)
      if (const int count = Ask<logic::UserCases>().GetCardCountForCase(&each))
        held += Concat(held.empty() ? "" : ", ", count, " ", each.idLabel);
    return held;
  }
  // Finds the first object whose text contains the given part. The exception names the missing
  // text, which a null pointer could not do.
  SceneObject& Reading(std::string_view pathEnd, std::string_view text) {
    for (SceneObject* object : FindAll(pathEnd))
      if (Read(*object).find(text) != std::string::npos) return *object;
    throw Error(Concat("No ", pathEnd, " reads ", text));
  }
};

TEST_F(Cases, OnlyTheChosenCardsAreClaimedAndTheCaseThatTheyFillOpensNext) {
  // Dance gets six cards for a case of five: five open it and one is left, hence "1 dance" below.
  // The three cards for Pop are not chosen and must not turn up.
  Present({.Transaction = Give({BoxOf({{"pop", 3}, {"dance", 6}}, /*isChoice=*/true)})});
  ASSERT_TRUE(Until([] { return CanTap("Options/Option"); }));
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
  // At five cards per case, the 25 for Pop would fill five cases. At 40 both counters stay below
  // full and can be read.
  LetCardsFillACase(40);
  Present({.Transaction = Give({BoxOf({{"pop", 25}, {"dance", 2}})})}, 4.4f);
  Picture("many");
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(Read(Reading("Below/Case", "Pop")), "Pop | 25 / 40");
  EXPECT_EQ(Read(Reading("Below/Case", "Dance")), "Dance | 2 / 40") << "without a choice both kinds are the player's";
}

// The rules never draw such a card, because it belongs to no case. So the test puts it into a box that is already
// drawn.
TEST_F(Cases, CardsThatAreACurrencyFlyIntoItsCounter) {
  auto stars = Make<config::CardTemplate>();
  stars->id = 4711;
  stars->idLabel = "stars";
  stars->texture_id = Row(Content().Cards, "wild")->texture_id;
  stars->set_currency(Row(Content().Currencies, "gems"));
  Content().Cards.Add(stars);
  const Ref<logic::Transaction> given = Give({BoxOf({{"pop", 3}, {"dance", 4}}, /*isChoice=*/true)});
  // Option 1 is the one with four dance cards. Only its card is replaced and the count stays, so
  // the counter ends at 4.
  given->FindStepsForType<logic::GachaBoxTransactionStep>()[0]->GachaBox()->cardSelection->cardOptions[1].set_card(
      stars.get());
  Present({.Transaction = given});
  ASSERT_TRUE(Until([] { return CanTap("Options/Option"); }));
  Wait(1);
  EXPECT_EQ(Read("Cards/Stars"), "0");
  Picture("stars");
  Tap(*FindAll("Options/Option")[1], 0);
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  Wait(0.7f);
  EXPECT_EQ(Read("Cards/Stars"), "4");
}

TEST_F(Cases, WildCardsGoIntoTheCaseThatIsPickedAmongThoseWithSongsLeft) {
  // This leaves Electronic without songs to win, so only Pop and Dance are offered. Two wild cards
  // do not fill a case of five and can still be counted afterwards.
  OwnSongsToWin("electronic");
  Present({.Transaction = Give({BoxOf({{"wild", 2}})})});
  ASSERT_TRUE(Until([] { return CanTap("Cases/Case"); }));
  Wait(1);
  Picture("wild");
  EXPECT_EQ(Read("Cards/Cases"), "Pop | 0 / 5 | Dance | 0 / 5");
  Tap(Reading("Cases/Case", "Dance"));
  TapWhenItComes("Page/Continue");
  EXPECT_EQ(CardsHeld(), "2 dance");
  EXPECT_TRUE(presenting.Done());
}

TEST_F(Cases, ACaseForAWishAsksForMissingWishesAndGrantsOne) {
  for (const char* song : {"kites", "moths", "volcano", "ferry"}) {  // these cards come from the second venue on
    Own(song);
    Reach(song, /*gradeRank=*/3);
  }
  const int songsBefore = SongsOwned();
  // Five cards fill the case, but it cannot open while the player has too few wishes.
  Present({.Transaction = Give({BoxOf({{"wish", 5}})})});
  ASSERT_TRUE(Until([] { return CanTap("Buttons/Edit"); }));
  Wait(1);
  Picture("too-few-wishes");
  EXPECT_FALSE(CanTap("Buttons/Open"));
  Tap("Buttons/Edit", 2);
  Picture("wishing");
  auto& wishes = Ask<logic::LikedBeatmapsSystem>();
  // Commands make the wishes here, not taps on songs. Three are made and one is granted, so two
  // remain and the player owns one song more.
  for (const char* song : {"postcard", "tram", "comet"})
    Ask<logic::VexorLegacyClient>().Execute(wishes.GetAuditLikeBeatmap(*Beatmap(song)));
  Wait(0.5f);
  Tap("WishlistBox/Ready", 2);
  TapWhenItComes("Page/Continue", 3);
  Picture("wish");
  EXPECT_EQ(SongsOwned(), songsBefore + 1);
  EXPECT_EQ(wishes.GetTotalNumLikedAndUnownedBeatmaps(), 2);
}

TEST_F(Cases, TheListHasTheCasesWithSongsLeftAndEachLetsThePlayerHearThem) {
  // With nothing locked, the song rows in the dialog should match SongsToWin exactly.
  OpenAllVenuesSongs();
  OwnSongsToWin("electronic");
  Build("Managed/CaseInventoryList").GetComponent<CaseInventoryList>()->Setup();
  Wait(0.5f);
  Picture("cases");
  EXPECT_EQ(Read("Rows/Grid"), "Pop | 0 / 5 | Dance | 0 / 5");

  Tap(Reading("Grid/Case", "Pop"));
  ASSERT_TRUE(Shown<CaseSongInfoDialog>());
  EXPECT_EQ(FindAll("Rows/Song").size(), SongsToWin("pop").size());
  Tap(Reading("Rows/Song", "Postcard"));
  Picture("case-songs");
  const auto songs = [] { return FindAll("Page/Songs").at(0)->GetComponentInChildren<ScrollView>(); };
  // Leaves the list scrolled down, so that the next opening shows whether TransitionIn moves it
  // back to the top, where y is 1.
  songs()->SetNormalizedPosition({0, 0});
  Wait(0.1f);
  // A list too short to scroll would pass the later check without proving anything.
  EXPECT_LT(songs()->NormalizedPosition().y, 1);
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate().get(), Beatmap("postcard")->Song());
  PressBack();
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate().get(), Beatmap("kites")->Song());
  Tap(Reading("Grid/Case", "Pop"));
  EXPECT_EQ(songs()->NormalizedPosition().y, 1) << "the list begins at its start";
  PressBack();

  // The case for wishes is further down, so the list is scrolled to its end before the tap.
  FindComponents<CaseInventoryList>().at(0)->GetComponent<ScrollView>()->SetNormalizedPosition({0, 0});
  Wait(0.5f);
  Tap(Reading("Grid/Case", "Wish"));
  Picture("no-wishes");
  EXPECT_EQ(FindAll("Songs/NoWishes").size(), 1u);
}

TEST_F(Cases, TheListSaysWhichSongsWaitForTheNextVenueUntilThePlayerIsThere) {
  Build("Managed/CaseInventoryList").GetComponent<CaseInventoryList>()->Setup();
  Wait(0.5f);
  // The case list is built once, but the dialog asks for the songs again at each tap. The first
  // round must find the divider and the locks. Then the player gets the 12 stars that the divider
  // names, and the second round must find neither.
  for (const bool isThere : {false, true}) {
    if (isThere) Cheat(vantor::commands::CheatType::Currency, Content().CommonCurrencies->StarsCurrency_id, 12);
    Tap(Reading("Grid/Case", "Pop"));
    EXPECT_EQ(Read("Page/Songs").find("Opens at 12 stars") == std::string::npos, isThere);
    EXPECT_EQ(FindAll("Song/Lock").empty(), isThere);
    PressBack();
  }
}

TEST_F(Cases, ACaseWithoutSongsToWinWaitsUnderTheVenueThatBringsSome) {
  // Electronic and Pop now have songs left only at 12 stars. Wish waits for the same milestone, so
  // AddToGroup puts all three under one header.
  OwnSongsToWin("electronic");
  OwnSongsToWin("pop");
  Build("Managed/CaseInventoryList").GetComponent<CaseInventoryList>()->Setup();
  Wait(0.5f);
  Picture("cases-ahead");
  EXPECT_TRUE(
      Read("Cases/View/Rows")
          .ends_with(" | Dance | 0 / 5 | Opens at 12 stars | 2 | Pop | At 12 stars | Electronic | At 12 stars | "
                     "Wish | At 12 stars"))
      << Read("Cases/View/Rows");
}

TEST_F(Cases, TheNextBoxAddsItsCardsToThoseOfTheFirst) {
  LetCardsFillACase(40);
  // The second box is the one that BoxOf has just changed, so it brings three more cards: 3, then
  // 3 + 3 = 6. At 40 per case neither box opens it.
  Present({.Transaction = Give({BoxOf({{"pop", 3}}), Box("cards")})});
  for (const char* filled : {"Pop | 3 / 40", "Pop | 6 / 40"}) {
    ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
    EXPECT_EQ(Read(Reading("Below/Case", "Pop")), filled);
    Tap("Page/Continue", 0.2f);
  }
}

TEST_F(Cases, TheListCountsTheCardsOfABoxThatWasOpenedMeanwhile) {
  // Each round reads the list before it opens a box, so the first sees no cards and the second
  // sees the three from the box in between.
  for (const char* filled : {"Pop | 0 / 5", "Pop | 3 / 5"}) {
    Tap("Tabs/Songs");
    Tap("ShowCases");
    EXPECT_EQ(Read(Reading("Grid/Case", "Pop")), filled);
    Tap("Tabs/Play", 2);
    Present({.Transaction = Give({BoxOf({{"pop", 3}})})});
    TapWhenItComes("Page/Continue");
  }
}

TEST_F(Cases, ATemplateCanLackTheOptionalPartsOfACase) {
  std::vector<TemplateProblem> problems;
  // The components name no references, so all of those are null. There are no expectations: the
  // test passes if each Setup gets through without a crash or an exception.
  const Ref<SceneObject> bare = ObjectTemplate::Read(
      R"({"components": [{"type": "CaseElement"}, {"type": "CaseUnlockDetailsElement"},
                         {"type": "CaseOpeningSequenceCaseElement"}]})",
      "bare", problems);
  const SceneObject& element = *Ask<EngineFactory>().InstantiateFromPrefab(bare);
  for (config::CaseTemplate& each : Content().CardBoxes) {
    element.GetComponent<CaseElement>()->Setup(each);
    element.GetComponent<CaseOpeningSequenceCaseElement>()->Setup(each, /*potentialGain=*/3);
  }
  element.GetComponent<CaseUnlockDetailsElement>()->Setup(
      logic::VenueUnlockInfo{.Venue = &Content().Venues[1], .StarsRequired = 12});
}

TEST_F(Cases, CardsForAnAdAreOfferedWithoutTellingHowManyChanceHasDrawn) {
  auto box = Make<vantor::model::GachaBoxTO>();
  box->cardSelection = Make<vantor::model::CardSelectionTO>();
  box->cardSelection->needsToChoose = true;
  config::CardPickerTemplate* picker = Row(Content().CardPickers, "choice");
  // The range differs from the four cards drawn for each option, so the text reveals which of the
  // two the dialog shows.
  picker->cardsMin = 6;
  picker->cardsMax = 8;
  box->cardSelection->set_cardPicker(picker);
  for (const char* card : {"pop", "dance"}) box->cardSelection->cardOptions.Add(Count(card, 4));
  std::string answers;
  // Each call reads box again, so a change to needsToChoose counts from the next offer. The
  // results collect in order: 1 for Dance, 0 when there is no choice, and "skipped" for going
  // back.
  const auto offer = [&] {
    Ask<ScreenManager>().RequestScreen<AdChooseRewardDialog>(
        {&Owner(), [&](AdChooseRewardDialog* dialog) {
           dialog->Setup({box,
                          {&Owner(), [&] { answers += "skipped "; }},
                          {&Owner(), [&](vantor::model::GachaBoxTO*, int option) { answers += Concat(option, " "); }}});
           dialog->Enter();
         }});
    Wait(2);
  };

  offer();
  Picture("ad");
  EXPECT_EQ(Read("Page/About"), "Watch an ad to get 6 to 8 cards.");
  EXPECT_EQ(Read("Cards/Options"), "Pop | 0 / 5 | Dance | 0 / 5");
  EXPECT_EQ(FindAll("Fan/Card").size(), 12u);
  Tap(Reading("Options/Option", "Dance"));
  Picture("ad-chosen");
  Tap("Page/Watch");
  box->cardSelection->needsToChoose = false;
  offer();
  EXPECT_FALSE(FindTouchable("Options/Option")->GetComponent<UIButton>()->Interactable())
      << "there is nothing to choose";
  Tap("Page/Watch");
  offer();
  PressBack();
  EXPECT_EQ(answers, "1 0 skipped ");
  EXPECT_EQ(CardsHeld(), "") << "whoever shows the ad claims them";
}

}  // namespace

}  // namespace lumaro
