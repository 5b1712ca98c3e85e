#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/rewards/boxes/opening/OpenRecordBoxDialog.h"
#include "game/frontend/seasons/SeasonBoxDetailsDialog.h"
#include "game/frontend/seasons/SeasonDialog.h"
#include "game/frontend/seasons/SeasonEndedDialog.h"
#include "game/frontend/seasons/levels/Season_LevelsFiller.h"
#include "game/frontend/seasons/pass/SeasonPassBoughtDialog.h"
#include "game/frontend/seasons/pass/SeasonPurchasePremiumPassUpsellDialog.h"
#include "game/frontend/seasons/pass/SelectTourPassDialog.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/services/payments/session/PendingPurchases.h"
#include "game/services/payments/session/RestoredIAPQueue.h"
#include "game/services/payments/testmode/PaymentsTestSettings.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/GameCanvas.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/seasons/SeasonPassContents.h"
#include "logic/seasons/UserSeasons.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "logic/song/GameSetup.h"
#include "model/config/boxes.h"
#include "model/config/rewards.h"

namespace lumaro {

using vantor::commands::CheatType;

// Tests the season of the shipped content, with a simulated store and no server.
class SeasonsTest : public RewardsTest {
 protected:
  logic::UserSeasons& Seasons() { return Ask<logic::UserSeasons>(); }
  void GivePoints(int points) { Ask<logic::SeasonCmds>().Cmd_RewardPoints(points, nullptr); }
  void EndTheSeason() {
    for (auto& season : Ask<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>().Seasons) {
      season.set_startTime(season.startTime() - TimeSpan::FromHours(24 * 28));
      season.set_endTime(season.endTime() - TimeSpan::FromHours(24 * 28));
    }
  }
  void WinAllSongsAndCosmeticsBut(int cosmeticsLeft) {
    using enum logic::CosmeticType;
    Cheat(CheatType::UnlockAllSongs, 0);
    auto& cosmetics = Ask<logic::CosmeticRewardsSystem>();
    const auto& styleBox =
        *Cast<config::CosmeticGachaBoxRewardTemplate>(&Content().CaseSettings->songRewardReplacements[0]);
    for (const auto type : {CallingCard, TrackSkin, ProfileIcon, Emoji})
      for (const std::uint32_t id : cosmetics.CollectionOf(type).IdsWithAnyTag(styleBox.rewardTags_id))
        if (cosmetics.CountNew(styleBox) > cosmeticsLeft)
          cosmetics.CollectionOf(type).Cmd_Unlock(id, nullptr, nullptr, logic::RewardSource::Unknown);
  }
  void OpenLadder() {
    Tap("Journey/Season");
    ASSERT_TRUE(Until([this] { return Shown<SeasonDialog>() && CanTap("Top/Back"); }));
  }
  void OpenUpsell() {
    const auto action = Make<config::ShowDialogAction>();
    action->Dialog_id = "seasons/UpsellDialog";
    Ask<ActionsSystem>().Run(ActionRequest::FromActions({action}));
    ASSERT_TRUE(Until([this] { return Shown<SeasonPurchasePremiumPassUpsellDialog>(); }));
  }
  void OpenLadderWithSlowStore() {  // a loading screen covers each payment
    Ask<payments::PaymentsTestSettings>().SetIsTestEnabled(true);
    Restart();
    OpenLadder();
  }
  void BuyPassThatTheStoreConfirmsLater() {
    OpenLadderWithSlowStore();
    Ask<payments::PaymentsTestSettings>().PurchaseDeferred = true;
    Tap("Offer/GetPass");
    Tap("Booster/Buy", 4);
    EXPECT_EQ(Read("Content/Title"), "Waiting for the store");
    Tap("Buttons/A", 2);
    for (int dialogs = 0; dialogs < 5 && Ask<GameCanvas>().ShowingDialogs(); ++dialogs) PressBack();
  }
  // Returns whether the new pass is there as the payment's loading screen opens.
  bool OpensToThePass(const char* offer, const char* price) {
    Tap(offer, 2);
    Tap(price, 0);
    const auto& loading = Ask<LoadingScreenController>();
    EXPECT_TRUE(Until([&] { return loading.Transitioning() && !loading.TransitioningIn(); }));
    const bool isThere = Shown<SeasonPassBoughtDialog>();
    Wait(1);
    return isThere;
  }
  bool ShowsBoughtPass() {
    return Until([this] { return Shown<SeasonPassBoughtDialog>() && CanTap("Buttons/Continue"); });
  }
  SceneObject* RewardAt(int level, logic::UserSeasons::RewardType type) {
    for (auto* reward : FindComponents<Season_LevelRewardElement>())
      if (reward->LevelRewardPointer().LevelIndex == level - 1 && reward->LevelRewardPointer().RewardType == type)
        return reward->Owner().get();
    throw Error(Concat("Level ", level, " is not in view"));
  }
  SceneObject& Free(int level) { return *RewardAt(level, logic::UserSeasons::RewardType::Free); }
  SceneObject& Premium(int level) { return *RewardAt(level, logic::UserSeasons::RewardType::Premium); }
};

TEST_F(SeasonsTest, PointsClimbTheLadderAndItsRewardsAreClaimed) {
  ASSERT_TRUE(Seasons().ActiveSeason());
  EXPECT_EQ(Read("Season/Rooster"), "1") << "the first level is a welcome";
  Picture("season-home");

  GivePoints(220);
  Tap("Journey/Season", 0.3f);
  EXPECT_EQ(Read("Page/Progress"), "Level 1 | 0 / 50") << "it begins where the player last looked";
  EXPECT_EQ(Read(Free(3)), "10");
  ASSERT_TRUE(Until([this] { return Shown<SeasonDialog>() && CanTap("Top/Back"); }));
  EXPECT_EQ(Read("Page/Progress"), "Level 3 | 20 / 300");
  EXPECT_EQ(Read(Free(3)), "10 | Claim");
  Picture("season-ladder");

  const int gems = Gems();
  Tap(Premium(2));
  EXPECT_EQ(Gems(), gems) << "not without the pass";
  if (CanTap("SeasonDialog/Details")) Tap("SeasonDialog/Details");
  Tap(Free(3), 3);
  EXPECT_EQ(Gems(), gems + 10);
  EXPECT_EQ(Read("Top/Gems"), Concat(gems + 10));
  EXPECT_EQ(Read(Free(3)), "10");
  EXPECT_EQ(Unseen(), "");

  Own("comet");
  Tap("Page/Songs");
  ASSERT_TRUE(Shown<SeasonBoxDetailsDialog>());
  Picture("season-songs");
  EXPECT_TRUE(Read("SeasonBoxDetailsDialog").starts_with("Songs of the season | 1 of 4 collected | "));
  Tap("Buttons/Close");

  Cheat(CheatType::Currency, Row(Content().Currencies, "gems")->id, 100);
  const int before = Gems();
  Tap("View/Skip");
  Picture("season-skip");
  Tap("Buttons/Confirm", 4);
  EXPECT_EQ(Gems(), before - 40);
  EXPECT_EQ(Read("Page/Progress"), "Level 4 | 20 / 400");

  Tap("Top/Back");
  EXPECT_EQ(Read("Season/Rooster"), "3");
}

TEST_F(SeasonsTest, ThePassWithAHeadStartOpensTheSecondTrack) {
  OpenLadder();
  Tap("Offer/GetPass");
  ASSERT_TRUE(Shown<SelectTourPassDialog>());
  EXPECT_EQ(Read("Booster/Texts"), "Pass and 5 levels | Available until level 5");
  Picture("season-pass");
  Tap("Booster/Buy");
  ASSERT_TRUE(ShowsBoughtPass());
  Picture("season-pass-bought");
  Tap("Buttons/Continue");
  EXPECT_TRUE(Until([] { return Read("Progress/Reached") == "Level 6"; }));
  Wait(2);
  EXPECT_EQ(Read("Offer/GetPass"), "(not there)");
  EXPECT_EQ(Unseen(), "");
  Picture("season-with-pass");

  FindComponents<Season_LevelsFiller>().at(0)->GoToLevel(3);
  Wait(0.5f);
  const int gems = Gems();
  Tap(Premium(4), 3);
  EXPECT_EQ(Gems(), gems + 30);
}

TEST_F(SeasonsTest, ABoughtPassLightsItsRewardsOneAfterAnother) {
  GivePoints(220);
  OpenLadder();
  Tap("Offer/GetPass");
  Tap("Buttons/Buy");
  ASSERT_TRUE(ShowsBoughtPass());
  Tap("Buttons/Continue", 0.3f);
  ASSERT_TRUE(Until([this] { return Read(Premium(2)).ends_with("Claim"); }));
  EXPECT_FALSE(Read(Premium(3)).ends_with("Claim")) << "its turn comes later";
  EXPECT_TRUE(Until([this] { return Read(Premium(3)).ends_with("Claim") && CanTap("Top/Back"); }));
}

TEST_F(SeasonsTest, APassThatWasNotPaidForIsOfferedAgainAfterTheNextStart) {
  const auto& pass = *Ask<logic::PremiumSeasonPassShopSystem>().GetActiveShopItem();
  Ask<PendingPurchases>().AboutToPurchase(*pass.StorePurchase());  // the game ends while the store's window is open
  Restart();
  OpenLadder();
  Tap("Offer/GetPass");
  Tap("Booster/Buy");
  EXPECT_TRUE(ShowsBoughtPass());
}

TEST_F(SeasonsTest, ThePaymentsLoadingScreenOpensToThePassOnceItIsPaid) {
  OpenLadderWithSlowStore();
  Ask<payments::PaymentsTestSettings>().CancelPurchase = true;
  EXPECT_FALSE(OpensToThePass("Offer/GetPass", "Booster/Buy"));
  Ask<payments::PaymentsTestSettings>().CancelPurchase = false;
  EXPECT_TRUE(OpensToThePass("Offer/GetPass", "Booster/Buy"));
  Tap("Buttons/Continue", 2);
  EXPECT_FALSE(Shown<SeasonPassBoughtDialog>()) << "it is presented once";
}

TEST_F(SeasonsTest, TheDetailsOfThePassDoNotSellIt) {
  OpenLadder();
  Tap("Offer/About", 2);
  Picture("pass-about");
  EXPECT_FALSE(CanTap("Buttons/Buy"));
}

TEST_F(SeasonsTest, ASeasonThatEndsUnderItsOpenDialogGivesAllThatIsStillOfUse) {
  logic::LiveOpsSeasonTemplate* first = Seasons().ActiveSeason();
  OpenLadder();
  Tap("Offer/GetPass");
  Tap("Booster/Buy");
  ASSERT_TRUE(ShowsBoughtPass());
  GivePoints(100'000);  // with so many cards, later cards have nothing left to give
  Wait(10);
  EndTheSeason();
  const int gems = Gems();

  for (int round = 0; round < 300 && (Seasons().ActiveSeason() == first || !Takes("Page/Play")); ++round) {
    Wait(0.5f);
    for (const char* button : {"Buttons/Continue", "Top/Back", "Buttons/Claim", "Buttons/Close", "Cases/Case",
                               "Fan/Song", "Songs/Keep", "Options/Option", "Page/Continue", "Journey/Season"})
      if (CanTap(button) && (Seasons().ActiveSeason() == first || std::string_view(button) != "Journey/Season"))
        Tap(button, 0.5f);
  }
  EXPECT_NE(Seasons().ActiveSeason(), first);
  EXPECT_GT(Gems(), gems);
  EXPECT_TRUE(Takes("Page/Play"));
  EXPECT_EQ(Unseen(), "");
}

TEST_F(SeasonsTest, AtItsEndNoMenuIsSeenBetweenTwoPagesOfRewards) {
  for (auto& level : Seasons().ActiveSeason()->levels) level.freeReward = Cards("pop", 5);
  GivePoints(50);
  const auto pages = Seasons().GetAllClaimableRewards().size();
  ASSERT_GT(pages, 1u);
  EndTheSeason();
  Tap("Journey/Season", 2);
  Tap("Buttons/Claim", 0);
  for (std::size_t page = 1; page <= pages; ++page) {
    ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); })) << page;
    Tap("Page/Continue", 0.25f);
    EXPECT_EQ(FindAll("RewardGround").size(), page < pages ? 1u : 0u) << page;
  }
}

TEST_F(SeasonsTest, AtItsEndAWishlistBoxLetsThePlayerWish) {
  auto& pool = Row(Content().GachaBoxTemplates, "song")->BeatmapPicker->SelectionGroups[0];
  pool.AvailableSongs = false;
  pool.LikedSongs = true;
  for (auto& level : Seasons().ActiveSeason()->levels) level.freeReward = Box("song");
  GivePoints(1);
  EndTheSeason();
  Tap("Journey/Season", 2);
  Tap("Buttons/Claim", 2);
  Tap("Buttons/Confirm", 2);
  Picture("season-ended-wishes");
  Tap("AutoFill");
  Tap("B");
  EXPECT_TRUE(Until([] { return CanTap("Page/Continue"); })) << "the box opens";
}

TEST_F(SeasonsTest, ATapOnAnOfferOfAnEndedSeasonTellsOfItsEnd) {
  GivePoints(1);
  for (const char* offer : {"Offer/GetPass", "View/Skip"}) {
    OpenLadder();
    EndTheSeason();
    Tap(offer, 2);
    EXPECT_TRUE(Shown<SeasonEndedDialog>()) << offer;
    Tap("Buttons/Claim", 3);
    GivePoints(1);
  }
}

TEST_F(SeasonsTest, NobodyPaysForAPassWhoseSeasonEndsUnderTheOffer) {
  GivePoints(1);
  OpenLadder();
  Tap("Offer/GetPass");
  EndTheSeason();
  Tap("Booster/Buy", 4);
  EXPECT_FALSE(Seasons().PremiumPassActive());
  EXPECT_TRUE(Until([this] { return Shown<SeasonEndedDialog>() != nullptr; }));
  Wait(1);
  Picture("season-ended-under-offer");
}

TEST_F(SeasonsTest, TheUpsellLeadsToThePass) {
  OpenUpsell();
  Picture("season-upsell");
  Tap("Page/Get");
  Tap("Booster/Buy");
  EXPECT_TRUE(
      Until([this] { return Seasons().PremiumPassActive() && !Shown<SeasonPurchasePremiumPassUpsellDialog>(); }));
}

TEST_F(SeasonsTest, WhatThePassBringsCanBeLookedAtAndItsSongsHeard) {
  OpenLadder();
  Tap("Offer/About", 2);
  Tap("Buttons/Close");
  EXPECT_TRUE(Read("Ladder/Ahead").starts_with("Level 7 ")) << "the next reward that is worth the climb";
  Tap("Ladder/Ahead", 2);
  EXPECT_EQ(Finger::WhatHinders(Premium(7)), "");
  EXPECT_TRUE(Read("Ladder/Ahead").starts_with("Level 10 "));
  for (int visits = 0; visits < 2; ++visits) {
    PressBack();
    OpenLadder();
    EXPECT_TRUE(Read("Ladder/Ahead").starts_with("Level 7 "));
    EXPECT_TRUE(CanTap("Ladder/Ahead"));
  }

  const std::string won = Seasons().ActiveSeason()->beatmaps()[0]->idLabel;
  Own(won);
  Tap("Page/Songs", 2);
  Tap("Collected/Song", 2);
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate()->idLabel, won);
  Tap(*FindAll("Available/Song").at(1), 2);
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate()->idLabel, "comet");
  PressBack();
  PressBack();
  OpenUpsell();
  Tap(*FindAll("Reached/Reward").at(0), 2);
  EXPECT_TRUE(Shown<SeasonBoxDetailsDialog>());
  Picture("pass-upsell");
}

TEST_F(SeasonsTest, TheUpsellShowsOnlyTheLooksThatThePassBrings) {
  for (const std::size_t emotes : {1, 0}) {
    OpenUpsell();
    Wait(0.5f);
    Picture(Concat("upsell-with-emotes-", emotes));
    EXPECT_EQ(FindAll("Looks/Emoji").size(), emotes);
    EXPECT_EQ(FindAll("Looks/Card").size(), 1u);
    PressBack();
    for (auto& level : Seasons().ActiveSeason()->levels)
      if (As<config::EmojiRewardTemplate>(level.premiumReward)) level.premiumReward = Money("gems", 5);
  }
}

// Without a pass for the current season, the player would get it for that one.
TEST_F(SeasonsTest, APassThatArrivesAfterItsSeasonAndIsOfNoUseIsExplained) {
  BuyPassThatTheStoreConfirmsLater();
  EndTheSeason();
  Tap("Journey/Season");
  Tap("Buttons/Claim", 3);
  Ask<logic::UserTransactions>().MarkAllTransactionStepsSeen(*Give({Make<config::SeasonPremiumPassRewardTemplate>()}));
  Cheat(CheatType::SkipTime, 0, 1);  // saves the profile

  Restart();
  Tap("Buttons/A", 3);         // "Your purchase has arrived"
  Tap("Buttons/Continue", 3);  // the levels that were sold with it
  Picture("season-pass-too-late");
  EXPECT_TRUE(Read("Content/Text").starts_with("Your pass arrived after its season had ended."));
  Tap("Buttons/B", 2);
  EXPECT_TRUE(Takes("Page/Play"));
  EXPECT_EQ(Unseen(), "");
}

TEST_F(SeasonsTest, APassThatArrivesWhileTheLastRewardsAreClaimedStillBringsItsOwn) {
  BuyPassThatTheStoreConfirmsLater();
  const logic::LiveOpsSeasonTemplate* first = Seasons().ActiveSeason();
  EndTheSeason();
  Tap("Journey/Season", 2);
  const int gems = Gems();
  Tap("Buttons/Claim", 0);
  ASSERT_TRUE(Until([&] { return Gems() > gems; }));
  Ask<payments::PaymentsTestSettings>().PurchaseDeferred = false;
  Ask<payments::PaymentSystem>().TriggerAsyncPurchasesUpdated();
  int announced = 0;
  for (int tap = 0; tap < 60 && (Seasons().ActiveSeason() == first || !Takes("Page/Play")); ++tap) {
    if (Read("Content/Title") == "Your purchase has arrived") {
      Picture("season-late-pass");
      ++announced;
    }
    for (const char* button : {"Buttons/A", "Buttons/Continue", "Options/Option", "Cases/Case", "Page/Continue"})
      if (CanTap(button)) {
        Tap(button);
        break;
      }
    Wait(1);
  }
  EXPECT_EQ(Gems(), gems + 2 * 10 + 10 + 2 * 30) << "on six levels, with the pass";
  EXPECT_EQ(announced, 1);
  EXPECT_TRUE(Takes("Page/Play")) << "nobody is told that the pass has come too late";
  EXPECT_EQ(Unseen(), "");
}

// A bundle can contain both.
TEST_F(SeasonsTest, ASongThatCameWithALatePassIsPresentedInTheNewSeason) {
  const logic::LiveOpsSeasonTemplate* first = Seasons().ActiveSeason();
  GivePoints(50);
  EndTheSeason();
  Tap("Journey/Season", 2);
  const Ref<logic::Transaction> bundle =
      Give({Make<config::SeasonPremiumPassRewardTemplate>(), Song("postcard")}, logic::RewardSource::LiveOpsBundle);
  auto& restored = Ask<RestoredIAPQueue>();
  restored.QueuedRestoredIAPs.push_back({bundle, logic::CompleteIAPPurchaseStatus::Success});
  restored.Changed.Dispatch();
  Tap("Buttons/Claim", 0);
  ASSERT_TRUE(Until([&] {
    for (const char* button : {"Buttons/Continue", "Options/Option", "Cases/Case", "Page/Continue"})
      if (CanTap(button)) Tap(button, 0);
    return Seasons().ActiveSeason() != first;
  }));
  EXPECT_FALSE(bundle->HaveAllStepsBeenSeen());
  TakeWhatIsShown();
}

TEST_F(SeasonsTest, APlayerKeepsTheLevelWhenTheSeasonsLevelsChangeBetweenSessions) {
  GivePoints(1000);
  OpenLadder();  // this also saves the points
  EXPECT_EQ(Read("Page/Progress"), "Level 5 | 100 / 500");
  Tap("Top/Back");
  const auto changeLevels = [this](const std::function<void(decltype(Seasons().ActiveSeason()->levels)&)>& change) {
    change(Seasons().ActiveSeason()->levels);
    Restart();
    Picture("season-changed");
    for (int page = 0; page < 20 && !CanTap("Journey/Season"); ++page) PressBack();  // something for withdrawn rewards
    OpenLadder();
    const std::string progress = Read("Page/Progress");
    Tap("Top/Back");
    return progress;
  };
  const auto multiplyPoints = [](float by) {
    return [by](auto& levels) {
      for (auto& level : levels) level.pointsRequired = int(float(level.pointsRequired) * by);
    };
  };
  EXPECT_EQ(changeLevels(multiplyPoints(2)), "Level 5 | 0 / 1,000");
  EXPECT_EQ(changeLevels(multiplyPoints(0.25f)), "Level 5 | 249 / 250");
  const auto keepThree = [](auto& levels) {
    while (levels.size() > 3) levels.RemoveAt(levels.size() - 1);
  };
  EXPECT_EQ(changeLevels(keepThree), "Level 3");
}

TEST_F(SeasonsTest, ASongCountsBeforeTheFirstLevelAndAfterTheLast) {
  for (auto& season : Ask<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>().Seasons)
    for (auto& level : season.levels) level.pointsRequired += 100;
  EndTheSeason();
  Tap("Journey/Season");
  const auto playAndComeHome = [this](std::string_view when) {
    auto& home = Ask<PlaySongScreenController>();
    const auto setUp = [](logic::GameSetup& setup) {
      setup.Behaviour = logic::GameSetup::GameBehaviour::StartAndAutoComplete;
    };
    home.TryPlaySong({&home, setUp}, {});
    EXPECT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
    Wait(6);
    Picture(Concat("season-results-", when));
    const std::string gained = Read("Page/Rewards/Season");
    Tap("Button_Continue", 2);
    TapWhenItComes("Home", 2);
    EXPECT_TRUE(Until([this] { return Takes("Page/Play"); }));
    Wait(1);
    OpenLadder();
    Picture(Concat("season-ladder-", when));
    const std::string progress = Read("Page/Progress");
    Tap("Top/Back", 2);
    return Concat(gained, " | ", progress);
  };
  EXPECT_EQ(playAndComeHome("first"), "+50 | Level 0 | 50 / 100");
  GivePoints(100'000);
  EXPECT_EQ(playAndComeHome("last"), "(not there) | Level 12") << "without the pass";
}

TEST_F(SeasonsTest, ARewardThatCannotBeGivenSaysWhy) {
  Content().CaseSettings->songRewardReplacements.Clear();
  Cheat(CheatType::UnlockAllSongs, 0);
  OpenLadder();
  const auto explainsItself = [](const Season_LevelRewardElement* reward) {
    return reward->State() == RewardCard::State::NotAvailable &&
           !As<config::SeasonSongRewardTemplate>(&reward->ShownReward()) &&
           Finger::WhatHinders(*reward->Owner()).empty();
  };
  const std::vector<Season_LevelRewardElement*> rewards = FindComponents<Season_LevelRewardElement>();
  const auto found = std::ranges::find_if(rewards, explainsItself);
  ASSERT_NE(found, rewards.end());
  Tap(*(*found)->Owner());
  Picture("season-not-available");
  EXPECT_NE(Read("SeasonDialog/Details").find("More stars bring more"), std::string::npos);
}

TEST_F(SeasonsTest, WithoutThePassPointsStopAtTheFirstBonusLevel) {
  GivePoints(100'000);
  for (int visit = 0; visit < 2; ++visit) {
    OpenLadder();
    Picture(Concat("season-top-", visit));
    EXPECT_EQ(Read("Page/Progress"), "Level 12") << visit;
    GivePoints(100);
    Tap("Top/Back");
  }
}

TEST_F(SeasonsTest, ItsEndPromisesNoMoreStyleBoxesThanThereAreCosmetics) {
  WinAllSongsAndCosmeticsBut(1);
  GivePoints(5000);
  EndTheSeason();
  Tap("Journey/Season", 2);
  ASSERT_TRUE(Shown<SeasonEndedDialog>());
  Picture("season-ended-all-songs");
  const std::string promise = Read(*Shown<SeasonEndedDialog>()->Owner());
  const logic::LiveOpsSeasonTemplate* first = Seasons().ActiveSeason();
  const int gems = Gems();
  Tap("Buttons/Claim", 2);
  for (int tap = 0; tap < 20 && Seasons().ActiveSeason() == first; ++tap) PressBack();  // closes the style box's page
  EXPECT_NE(promise.find(Concat("| ", Gems() - gems, " |")), std::string::npos) << promise << ", got " << Gems() - gems;
}

TEST_F(SeasonsTest, ThePassPromisesNoMoreThanItGives) {
  const auto gemsIn = [this](const config::BaseRewardTemplate* reward) {
    const auto* money = As<const config::CurrencyRewardTemplate>(reward);
    return money && money->Currency() == Row(Content().Currencies, "gems") ? money->Amount : 0;
  };
  for (const int cosmeticsLeft : {3, 1}) {
    WinAllSongsAndCosmeticsBut(cosmeticsLeft);
    int promised = 0, given = 0;
    for (const auto& each : Ask<logic::SeasonPassContents>().Rewards()) promised += gemsIn(each.Reward.get());
    for (int level = 0; level + 1 < Seasons().FirstBonusLevel(); ++level) {
      const auto pointer = Seasons().CreateRewardPointer(level, logic::UserSeasons::RewardType::Premium);
      const Ptr<config::BaseRewardTemplate> reward = Seasons().FindRewardToGive(pointer);
      given += gemsIn(reward.get());
      Give({reward});
    }
    EXPECT_EQ(promised, given) << cosmeticsLeft;
    if (cosmeticsLeft == 3) Restart();
  }
}

TEST_F(SeasonsTest, ItsEndPromisesNoMoreSongsThanItCanGive) {
  Ask<logic::SeasonCmds>().Cmd_SetPremiumPassActive(true);
  const auto songs = Seasons().ActiveSeason()->beatmaps();
  for (std::size_t i = 1; i < songs.size(); ++i) Own(songs[i]->idLabel);
  GivePoints(5000);
  EndTheSeason();
  Tap("Journey/Season", 2);
  ASSERT_TRUE(Shown<SeasonEndedDialog>());
  const std::string promise = Read(*Shown<SeasonEndedDialog>()->Owner());
  EXPECT_EQ(promise.find("× 2"), std::string::npos) << "two levels bring a song, but only one is new: " << promise;
}

TEST_F(SeasonsTest, AtItsEndThePlayerLearnsWhatComesInPlaceOfRewardsAfterTheLastSong) {
  Ask<logic::SeasonCmds>().Cmd_SetPremiumPassActive(true);
  Ask<logic::UserTransactions>().MarkAllTransactionStepsSeen(*Give({Cards("pop", 5)}));
  OwnAllSongs(/*except=*/Seasons().ActiveSeason()->beatmaps()[0]->idLabel);
  GivePoints(50);  // gems and a song, then cards and gems
  EndTheSeason();
  const int gems = Gems();
  Tap("Journey/Season", 2);
  Picture("season-ended-last-song");
  Tap("Buttons/Claim", 0);
  ASSERT_TRUE(Until([this] { return Shown<OpenRecordBoxDialog>() != nullptr; }));
  EXPECT_EQ(Read("Money/Gems"), Concat(gems + 10)) << "they have arrived before the box hides the counter";
  for (int tap = 0; tap < 10 && FindAll("Rewards/Replacement").empty(); ++tap) {
    if (CanTap("Page/Continue")) Tap("Page/Continue", 2);
    else PressBack();
  }
  Picture("season-ended-replacement");
  EXPECT_FALSE(FindAll("Rewards/Replacement").empty()) << "the cards can win no song any more";
  Wait(3);
  EXPECT_EQ(Read("Toast"), "(not there)") << "other messages wait for the last reward";
  for (int tap = 0; tap < 20 && !Takes("Page/Play"); ++tap) PressBack();
  EXPECT_TRUE(Until([] { return Read("Toast").find("Spare Pop cards: 5.") != std::string::npos; }, 5));
}

// As when the store confirms several purchases one after the other.
TEST_F(SeasonsTest, LevelsThatArriveWhileLateRewardsAreClaimedBringTheirs) {
  const logic::LiveOpsSeasonTemplate* first = Seasons().ActiveSeason();
  for (auto& level : Seasons().ActiveSeason()->levels) level.freeReward = Money("gems", 5);
  const int gems = Gems();
  GivePoints(30);
  EndTheSeason();
  Tap("Journey/Season", 2);
  Tap("Buttons/Claim", 0);
  for (int points : {170, 300}) {  // up to the third level, and up to the fourth
    const int before = Gems();
    ASSERT_TRUE(Until([&] { return Gems() > before; }));
    GivePoints(points);
  }
  EXPECT_TRUE(Until([&] { return Seasons().ActiveSeason() != first; }));
  EXPECT_EQ(Gems(), gems + 4 * 5);
}

TEST_F(SeasonsTest, APurchaseThatArrivesAtItsEndIsToldAfterTheLastReward) {
  Ask<logic::SeasonCmds>().Cmd_SetPremiumPassActive(true);
  GivePoints(50);  // gems and a song, then cards and gems
  EndTheSeason();
  Tap("Journey/Season", 2);
  ASSERT_TRUE(Shown<SeasonEndedDialog>());
  auto& restored = Ask<RestoredIAPQueue>();
  restored.QueuedRestoredIAPs.push_back(
      {Ask<logic::IRewardSystem>().CreateTransaction(logic::RewardSource::LiveOpsBundle),
       logic::CompleteIAPPurchaseStatus::Success});
  restored.Changed.Dispatch();
  Wait(1);
  Tap("Buttons/Claim", 0);
  ASSERT_TRUE(Until([this] { return Shown<OpenRecordBoxDialog>() != nullptr; }));
  Picture("season-ended-late-purchase");
  EXPECT_EQ(Read("Content/Title"), "(not there)");
  TakeWhatIsShown();
  Wait(1);
  EXPECT_TRUE(restored.QueuedRestoredIAPs.empty());
}

TEST_F(SeasonsTest, UnlimitedPlayFromItsEndIsToldWhenTheHomeScreenIsVisible) {
  const auto pass = Make<config::HardGatePassRewardTemplate>();
  pass->set_duration(TimeSpan::FromMinutes(30));
  Seasons().ActiveSeason()->levels[0].freeReward = pass;
  Seasons().ActiveSeason()->panelMotifImage = nullptr;
  GivePoints(1);
  EndTheSeason();
  Tap("Journey/Season", 2);
  Picture("season-ended-no-picture");
  Tap("Buttons/Claim", 0);
  ASSERT_TRUE(Until([] { return Read("Bought") == "+30 min"; }));
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs());
}

TEST_F(SeasonsTest, WhatWasLeftUnclaimedIsGivenWhenTheSeasonEnds) {
  logic::LiveOpsSeasonTemplate* first = Seasons().ActiveSeason();
  const int gems = Gems();
  GivePoints(30);
  EndTheSeason();

  Tap("Journey/Season");
  ASSERT_TRUE(Shown<SeasonEndedDialog>());
  Picture("season-ended");
  Tap("Buttons/Claim");
  ASSERT_TRUE(Until([&] { return Seasons().ActiveSeason() != first; }));
  Wait(2);
  EXPECT_FALSE(Ask<GameCanvas>().ShowingDialogs()) << "events end only while no dialog is open";
  EXPECT_EQ(Gems(), gems + 10);
  EXPECT_EQ(Seasons().ActiveSeason()->seasonNumber, first->seasonNumber + 1);
  OpenLadder();
  EXPECT_EQ(Read("Page/Progress"), "Level 1 | 0 / 50");
}

}  // namespace lumaro
