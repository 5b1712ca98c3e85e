#include "engine/ui/CanvasGroup.h"
#include "engine/ui/ScrollView.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/events/ReplacementRewardDialog.h"
#include "game/frontend/events/leaderboard/LeaderboardEventsGameForTests.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_BuyGachaTicketsDialog.h"
#include "game/frontend/events/leaderboard/prizes/SongLeaderboardEvent_RewardsDialog.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardEndedDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_EndedDialog.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelScene.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/images/Image3DRender.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/rewards/IRewardSystem.h"
#include "model/config/rewards.h"
#include "model/vantor.commands/cheats.h"

namespace lumaro {

namespace {

class PrizesTest : public LeaderboardEventTest {
 protected:
  config::TieredGachaRewardsSet& Prizes() { return *Event().Template().gachaRewards; }
  void LetEverySpinGiveTenGems() {
    Prizes().uniqueTier = nullptr;
    LetUsualSpinsGiveTenGems();
  }
  void LetUsualSpinsGiveTenGems() {  // grand prizes can still be won
    const Ptr<config::BaseRewardTemplate> tenGems = &Prizes().repeatableTiers[1].rewards[0];
    for (config::TieredGachaRewardTier& tier : Prizes().repeatableTiers) {
      tier.rewards.Clear();
      tier.rewards.Add(tenGems);
    }
  }
  void GoToOfferInShop() {
    Tap("Tabs/Shop", 2);
    for (float place = 1; !CanTap("EventTickets/Last/Buy") && place > 0; place -= 0.1f) {
      FindAll("Page/Shelves")[0]->GetComponent<ScrollView>()->SetNormalizedPosition({0, place});
      Wait(0.1f);
    }
  }
  static SceneObject* PrizeWith(std::string_view words) {  // in the list of prizes
    for (SceneObject* prize : FindAll("Prizes/Prize"))
      if (Read(*prize).find(words) != std::string::npos) return prize;
    throw Error(Concat("There is no prize '", words, "'"));
  }
};

TEST_F(PrizesTest, AnOfferInTheShopShowsItsTicketsFirst) {
  for (auto& event : Ask<liveopseventconfig::LiveOpsEventConfig>().LiveOpsEvents) {
    auto* contest = As<liveopseventconfig::LiveOpsLeaderboardEventTemplate>(&event);
    if (!contest) continue;
    const Ptr<config::BaseRewardTemplate> tickets = &contest->shopRewards[0];
    contest->shopRewards.Clear();
    contest->shopRewards.Add(&Prizes().repeatableTiers[1].rewards[0]);
    contest->shopRewards.Add(tickets);
  }
  GoToOfferInShop();
  EXPECT_EQ(Read("EventTickets/Goods"), "30 | Tickets | 10 | Gems");
}

TEST_F(PrizesTest, TicketsFromTheShopArriveAmongTheEvents) {
  const int tickets = Owned("tickets");
  GoToOfferInShop();
  Picture("contest-tickets-in-the-shop");
  Tap("EventTickets/Last/Buy", 5);
  EXPECT_EQ(Owned("tickets"), tickets + 30);
  EXPECT_EQ(Owned("gems"), 200 - 95);
  EXPECT_TRUE(Shown<EventsScreen>());
  Picture("contest-tickets-at-the-wheel");
  EXPECT_EQ(Read("Top/Tickets"), Concat(tickets + 30)) << "at the wheel";
}

TEST_F(PrizesTest, TicketsOutlastTheContestByADayAndItEndsBesideATotaliser) {
  Join();
  Give("tickets", 20);
  const int tickets = Owned("tickets"), gems = Owned("gems");
  const Ref<logic::LiveOpsLeaderboardEvent> contest = &Event();
  SkipTo(contest->EventEndTime());
  ASSERT_TRUE(Until([this] { return !Ask<GameCanvas>().ShowingDialogs(); }));
  EXPECT_EQ(Owned("tickets"), tickets);
  EXPECT_TRUE(Says("Leaderboard", "Spin the prize wheel with your tickets"));
  EXPECT_TRUE(Says("Rows/Expiring", "The prize wheel closes in"));

  contest->Template().gachaRewards = nullptr;  // otherwise the last tickets must be used first
  Give("lights", 60);
  SkipTo(Running<logic::LiveOpsTotaliserEvent>().EventEndTime());
  ASSERT_TRUE(Until([this] { return Shown<TotaliserEvent_EndedDialog>() != nullptr; }));
  Tap("Buttons/Claim", 6);
  EXPECT_EQ(Owned("gems"), gems + 10);
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs());
  EXPECT_TRUE(Says("Running", "Lantern Tide"));
}

TEST_F(PrizesTest, APlayerWhoComesBackLateLearnsTheirRankAndUsesTheTickets) {
  LetEverySpinGiveTenGems();
  Join();
  Cheat(vantor::commands::CheatType::LeaderboardEvent_SetScore, 0, 1'000'000);
  Tap("Tabs/Play", 2);
  const int spins = (Owned("tickets") + 30) / 10, gems = Owned("gems");
  SkipTo(Event().EventEndTime() + TimeSpan::FromDays(2));
  ASSERT_TRUE(Until([this] { return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr; }));
  Wait(2);
  Picture("contest-ended-late");
  EXPECT_TRUE(Says("Sheet", "First place!"));
  Tap("Buttons/Continue", 2);
  Picture("contest-last-tickets");
  EXPECT_EQ(Read("Words/Progress"), "Use up your last tickets");
  Tap("Buttons/All", 2);
  EXPECT_TRUE(Shown<SongLeaderboardEvent_RewardsDialog>()) << "the chances can still be read";
  PressBack();
  Wait(1);
  for (int spin = 0; spin < spins; ++spin) {
    PressBack();  // the wheel stays until all tickets are used
    Tap("Buttons/Spin", 14);
  }
  EXPECT_EQ(Owned("gems"), gems + 10 * spins);
  EXPECT_TRUE(Until([this] { return !Ask<GameCanvas>().ShowingDialogs(); }));
}

TEST_F(PrizesTest, WithTooFewTicketsForASpinTheResultOfAClosedContestLeadsHome) {
  Event().Template().spinTicketCost->amount = 1000;
  Join();
  Cheat(vantor::commands::CheatType::LeaderboardEvent_SetScore, 0, 1'000'000);
  Tap("Tabs/Play", 2);
  SkipTo(Event().EventEndTime() + TimeSpan::FromDays(2));
  ASSERT_TRUE(Until([this] { return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr; }));
  Wait(2);
  Picture("contest-ended-few-tickets");
  EXPECT_EQ(Read("Buttons/Continue"), "Continue");
  const int tickets = Owned("tickets");
  Tap("Buttons/Continue", 2);
  EXPECT_TRUE(Until([this] { return !Ask<GameCanvas>().ShowingDialogs(); }));
  EXPECT_EQ(Owned("tickets"), tickets) << "they stay for the next contest";
}

TEST_F(PrizesTest, ATotaliserThatEndsWhileTheLastTicketsAreUsedStillGivesItsRewards) {
  LetEverySpinGiveTenGems();
  Join();
  Give("tickets", 10 - Owned("tickets"));
  Tap("Tabs/Play", 2);
  Give("lights", 60);  // reaches the first reward, 10 gems
  const Ref<logic::LiveOpsTotaliserEvent> totaliser = &Running<logic::LiveOpsTotaliserEvent>();
  const int gems = Owned("gems");
  SkipTo(totaliser->EventEndTime() - TimeSpan::FromMinutes(5));
  ASSERT_TRUE(Until([this] { return Shown<PopupScreen>() != nullptr; }));
  EXPECT_TRUE(Read(*Shown<PopupScreen>()->Owner()).starts_with("The contest is over"));
  Picture("contest-left");
  Tap("Buttons/A", 2);
  SkipTo(totaliser->EventEndTime());
  Tap("Buttons/Spin", 14);
  ASSERT_TRUE(Until([this] { return Shown<TotaliserEvent_EndedDialog>() != nullptr; }, 20));
  Tap("Buttons/Claim", 6);
  EXPECT_EQ(Owned("gems"), gems + 10 + 10);
  EXPECT_TRUE(Ask<AppMusicSelector>().SongTemplate()) << "the home screen plays its song again";
  EXPECT_TRUE(Until([&] { return &Running<logic::LiveOpsTotaliserEvent>() != totaliser.get(); }));
  EXPECT_EQ(Owned("lights"), 0) << "the next one has begun";
}

TEST_F(PrizesTest, APlayerWithAllGrandPrizesIsPromisedNoneOfThem) {
  auto& system = Ask<logic::IRewardSystem>();
  const Ref<logic::Transaction> owned = system.CreateTransaction(logic::RewardSource::Unknown);
  Tap("Buttons/Prizes", 2);
  EXPECT_TRUE(Read("Words/Promise").starts_with("At least one grand prize in 6 spins"));
  PressBack();
  for (config::BaseRewardTemplate& prize : Prizes().uniqueTier->rewards)
    system.AddRewardFromTemplate(&prize, owned.get());
  Tap("Buttons/Prizes", 2);
  EXPECT_EQ(Read("Words/Promise"), "Now you get gems for them");
}

TEST_F(PrizesTest, TheListHasNoCardsForAPlayerWithoutASongToWin) {
  OwnSongsToWin();
  Give("tickets", 20);
  ScrollTo("Leaderboard");
  Tap("Buttons/Prizes", 2);
  Tap("Buttons/All", 2);
  Picture("prizes-without-cards");
  ASSERT_EQ(FindAll("Tier").size(), 3u);
  for (const SceneObject* tier : FindAll("Tier")) EXPECT_EQ(Read(*tier).find("Cards"), std::string::npos);
}

TEST_F(PrizesTest, EachPrizeSaysWhatItIsAndASongIsHeard) {
  const auto song = New<config::BeatmapRewardTemplate>(DefaultRoot());
  song->set_Beatmap(Beatmap("tram"));
  Prizes().repeatableTiers[0].rewards.Add(song);
  Tap("Buttons/Prizes", 2);
  Tap("Buttons/All", 2);
  ASSERT_EQ(FindAll("Prizes/Prize").size(), 9u);
  struct Prize {
    const char *kind, *says;
  };
  for (const auto& [kind, says] :
       {Prize{"Avatar", "Avatar | Grand prize | A new avatar for your profile"},
        {"Emote", "Emote | Grand prize | A new emote to send to friends"},
        {"Gems", "30 | Gems | Rare | Gems open boxes at once"},
        {"Cards", "× 8 | Wild cards | Rare | Wild cards, for any case"}}) {
    Tap(*PrizeWith(kind), 2);
    Picture(Concat("prize-", kind));
    EXPECT_TRUE(Says("Sheet/Content", says));
    Tap("Buttons/Close");
  }
  for (const bool isHeard : {true, false}) {
    Tap(*PrizeWith("Last Tram"), 2);
    Picture(Concat("prize-song-", isHeard));
    EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate().get() == song->Beatmap()->Song(), isHeard);
    EXPECT_EQ(FindAll("Prize/Playing").size(), isHeard ? 1u : 0u);
  }
}

TEST_F(PrizesTest, APrizeThatIsOfNoUseIsSwappedAndThePlayerSeesForWhat) {
  const Ptr<config::BaseRewardTemplate> avatar = &Prizes().uniqueTier->rewards[0];
  const Ptr<config::BaseRewardTemplate> popCards = &Prizes().repeatableTiers[1].rewards[1];
  auto& system = Ask<logic::IRewardSystem>();
  const Ref<logic::Transaction> owned = system.CreateTransaction(logic::RewardSource::Unknown);
  system.AddRewardFromTemplate(avatar.get(), owned.get());
  OwnSongsToWin("pop");
  Give("tickets", 20);

  struct Swap {
    Ptr<config::BaseRewardTemplate> prize;
    const char *from, *to;
  };
  for (const Swap& swap :
       {Swap{avatar, "Avatar", "80 | Gems"}, Swap{popCards, "× 6 | Pop cards", "× 6 | Dance cards"}}) {
    SCOPED_TRACE(swap.from);
    for (config::TieredGachaRewardTier& tier : Prizes().repeatableTiers) {
      tier.rewards.Clear();
      tier.rewards.Add(swap.prize);
    }
    Prizes().uniqueTier->rewards.Clear();
    if (swap.prize == avatar) Prizes().uniqueTier->rewards.Add(avatar);
    Tap("Buttons/Prizes", 2);
    Tap("Buttons/Spin");
    ASSERT_TRUE(Until([this] { return Shown<ReplacementRewardDialog>() != nullptr; }));
    Wait(1);
    Picture(Concat("prize-replaced-", swap.from));
    EXPECT_EQ(Read("Rewards/Original"), swap.from);
    EXPECT_EQ(Read("Rewards/Replacement"), swap.to);
    Tap("Buttons/Continue", 6);
    Picture(Concat("prize-replaced-given-", swap.from));
    for (int dialogs = 0; dialogs < 5 && Ask<GameCanvas>().ShowingDialogs(); ++dialogs) PressBack();
  }
}

TEST_F(PrizesTest, TheWheelsButtonTellsWhatIsLeftWhileTheWheelSpins) {
  LetEverySpinGiveTenGems();
  Give("tickets", 20 - Owned("tickets"));
  Tap("Buttons/Prizes", 2);
  for (const char* left : {"Spin for 10 | ! | 1", "More tickets"}) {
    Tap("Buttons/Spin", 1);
    Picture(Concat("wheel-spins-", left));
    EXPECT_EQ(Read("Buttons/Spin"), left);
    Wait(13);
  }
}

TEST_F(PrizesTest, TheTextBelowTheWheelComesBackWhenTheWheelIsSmallAgain) {
  LetEverySpinGiveTenGems();
  Give("tickets", 20);
  Tap("Buttons/Prizes", 2);
  const Transform& camera = *FindComponents<RewardWheelScene>().at(0)->image3DRender->Cam()->Placement();
  const float distance = camera.LocalPosition().z;
  Tap("Buttons/Spin", 1);
  ASSERT_TRUE(Until([] { return FindAll("Page/Grand").at(0)->GetComponent<CanvasGroup>()->Alpha() > 0; }));
  EXPECT_NEAR(camera.LocalPosition().z, distance, 1);
}

TEST_F(PrizesTest, MoreTicketsAreOfferedAfterTheLastSpinIfTheyCanWinMoreThanGems) {
  for (const bool hasGrandPrizes : {true, false}) {
    if (hasGrandPrizes) LetUsualSpinsGiveTenGems();
    else LetEverySpinGiveTenGems();
    Give("tickets", 10 - Owned("tickets"));
    Tap("Buttons/Prizes", 2);
    Tap("Buttons/Spin", 1);
    Picture("wheel-spins");
    EXPECT_EQ(Until([this] { return Shown<SongLeaderboardEvent_BuyGachaTicketsDialog>() != nullptr; }), hasGrandPrizes);
    for (int dialogs = 0; dialogs < 5 && Ask<GameCanvas>().ShowingDialogs(); ++dialogs) PressBack();
  }
}

TEST_F(PrizesTest, AfterTheContestThePlayerCanStillBuyALastSpin) {
  LetUsualSpinsGiveTenGems();
  Join();
  Give("tickets", 10 - Owned("tickets"));
  Tap("Tabs/Play", 2);
  SkipTo(Event().EventEndTime() + Event().Template().eventEndedCooloffDuration());
  ASSERT_TRUE(Until([this] { return Shown<PopupScreen>() != nullptr; }));
  Tap("Buttons/A", 2);
  const auto offersTickets = [this] { return Shown<SongLeaderboardEvent_BuyGachaTicketsDialog>() != nullptr; };
  Tap("Buttons/Spin");
  ASSERT_TRUE(Until(offersTickets));
  Wait(1);
  Picture("contest-over-more-tickets");
  Tap("Pack/Pay", 3);
  EXPECT_EQ(Read("Words/Progress"), "Use up your last tickets");
  Tap("Buttons/Spin");
  ASSERT_TRUE(Until(offersTickets));
  PressBack();
  PressBack();
  EXPECT_TRUE(Until([this] { return !Ask<GameCanvas>().ShowingDialogs(); }));
}

TEST_F(PrizesTest, TheContestCanEndAfterTheLastSpin) {
  LetUsualSpinsGiveTenGems();
  Give("tickets", 10 - Owned("tickets"));
  Tap("Buttons/Prizes", 2);
  Tap("Buttons/Spin", 1);
  SkipTo(Event().EventEndTime() + Event().Template().eventEndedCooloffDuration());
  EXPECT_TRUE(Until([this] { return !Ask<GameCanvas>().ShowingDialogs(); }));
  Wait(3);
  EXPECT_TRUE(Shown<EventsScreen>());
}

TEST_F(PrizesTest, WithoutAWheelItsEndLeadsBackToTheTab) {
  KnowTheGame();
  Event().Template().gachaRewards = nullptr;
  Join();
  EXPECT_FALSE(CanTap("Body/Ad")) << "it brings tickets";
  Cheat(vantor::commands::CheatType::LeaderboardEvent_SetScore, 0, 1000);
  SkipTo(Event().Data().leaderboardEndTime());
  ASSERT_TRUE(Until([this] { return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr; }));
  Tap("Buttons/Continue", 3);
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs());
  EXPECT_EQ(Read("Buttons/Prizes"), "(not there)");
}

}  // namespace

}  // namespace lumaro
