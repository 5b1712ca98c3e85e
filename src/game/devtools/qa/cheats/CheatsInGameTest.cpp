#include "engine/ui/InputField.h"
#include "game/devtools/qa/cheats/CheatCurrenciesScreen.h"
#include "game/devtools/qa/cheats/CheatCurrencyElement.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/rewards/songchoice/FtueSelectSongScreen.h"
#include "game/robot/GameForTests.h"
#include "game/services/cheats/ICheatUtils.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

namespace {

class CheatsInGame : public GameTest {
 protected:
  static InputField& AmountOf(std::string_view currency) {
    for (CheatCurrencyElement* row : FindComponents<CheatCurrencyElement>())
      if (row->CurrencyLabel->Text() == currency) return *row->CurrencyValueInput;
    throw Error(Concat("No row for ", currency));
  }
  int Gems() { return Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(); }
};

TEST_F(CheatsInGame, ACurrencyIsSetToATypedAmountOnce) {
  for (const char* amount : {"70", "25"}) {
    PressEntry("Cheats/Currencies");
    AmountOf("gems").SetText(amount);
    Picture("cheat-currencies");
    Tap("Buttons/Ok", 0);
    Tap("Buttons/Ok");
    EXPECT_EQ(Gems(), std::stoi(amount));
  }
  PressEntry("Cheats/Currencies");
  AmountOf("coins").SetText("5");
  for (const char* amount : {"", "NaN", "2147483648", "-2147483648"}) {
    AmountOf("gems").SetText(amount);
    Tap("Buttons/Ok");
    EXPECT_TRUE(Shown<CheatCurrenciesScreen>()) << amount;
    EXPECT_EQ(Gems(), 25) << amount;
  }
  EXPECT_EQ(Ask<logic::UserCurrencies>().ActualSoftCurrencyAmount(), 0) << "not one of several is set";
  AmountOf("gems").SetText("25");
  for (const std::string& typed : {Concat(Beatmap("comet")->id), std::string("moon")}) {
    FindAll("Beatmap/Id").at(0)->GetComponent<InputField>()->SetText(typed);
    Tap("Beatmap/Give");
  }
  for (const char* song : {"comet", "moon"}) EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(Beatmap(song))) << song;
}

TEST_F(CheatsInGame, SkippingTheTutorialLeadsToAHomeScreenThatWorks) {
  PressEntry("Cheats/Skip the tutorial and go home", 0);
  ASSERT_TRUE(Until([this] { return !Shown<PlaySongScreen>(); }));
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(2);
  Tap("Player/Avatar");
  ASSERT_TRUE(Shown<ProfileScreen>());
  PressBack();
  EXPECT_FALSE(Shown<ProfileScreen>());
}

// Selects each entry under "Cheats" in the console's menu. None of them may end the session.
TEST_F(CheatsInGame, EachMenuEntryWorks) {
  const Ref<SessionContext> session = *SessionContext::Current;
  for (const char* entry :
       {"Songs/Unlock 5 of this venue", "Songs/Unlock all up to this venue", "Deluxe/Open the feature",
        "Deluxe/Usual versions of 5 songs", "Deluxe/Grades for 5 songs", "Boxes/1,000 coins",
        "Boxes/10 cards from each case", "Boxes/Fill all slots/song", "Skip time/1 day", "All news are new",
        "Next spin is a grand prize", "Collect the star road's rewards", "Send all to the server",
        "Songs/Unlock all but 3", "Songs/Unlock all"})
    PressEntry(Concat("Cheats/", entry), 0.2f);
  EXPECT_EQ(*SessionContext::Current, session);
  EXPECT_TRUE(Ask<logic::CampaignSongsSystem>().GetUnownedBeatmapsInUserCampaign().empty());
}

// Skips the tutorial on one of its pages.
class SkippedTutorial : public GameTest, public testing::WithParamInterface<int> {
 protected:
  bool MeetsTutorials() const override { return true; }
  bool MeetsIntro() const override { return true; }
};

TEST_P(SkippedTutorial, LeadsHomeFromEachPage) {
  const std::function<void()> pages[] = {
      [&] { ASSERT_TRUE(Until([] { return CanTap("Rows/Answer"); })); },
      [&] {
        Tap("Rows/Answer");
        Tap("MultiChoice/Buttons/Continue");
        ASSERT_TRUE(Until([] { return CanTap("Ready"); }));
      },
      [&] {
        Tap("Ready");
        ASSERT_TRUE(Until([] { return CanTap("Confirm"); }));
      },
      [&] {
        Tap(*FindComponents<FtueSelectSongElement>().at(0)->Owner());
        Tap("Confirm");
        ASSERT_TRUE(Until([] { return FromCurrentSong<GameController>() != nullptr; }));
      }};
  for (int page = 0; page <= GetParam(); ++page) {
    ASSERT_NO_FATAL_FAILURE(pages[page]());
    Wait(2);
  }
  Picture(Concat("tutorial-", GetParam()));
  PressEntry("Cheats/Skip the tutorial and go home", 0);
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  Wait(3);
  Picture(Concat("tutorial-skipped-", GetParam()));
  for (int news = 0; news < 3 && !CanTap("Page/Play"); ++news) PressBack();
  EXPECT_TRUE(CanTap("Page/Play"));
}

INSTANTIATE_TEST_SUITE_P(Pages, SkippedTutorial, testing::Range(0, 4));

}  // namespace

}  // namespace lumaro
