#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/seasons/SeasonRewardInfo.h"
#include "logic/seasons/commands/SeasonCommands.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "model/config/events.h"

namespace lumaro::logic {

namespace {

class SeasonsTest : public PlayerTest {
 protected:
  SeasonsTest() { game->AddSeason(); }
  int Claim(int level, bool premium = false) {
    auto audit = New<commands::Season_ClaimLevel_VexorAudit>(game->root);
    audit->levelIndex = level;
    audit->premiumReward = premium;
    return Run(audit);
  }
};

TEST_F(SeasonsTest, UpTheLadder) {
  auto update = [&] { return Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)); };
  auto buy = [&] { return Run(New<commands::Season_BuyLevel_VexorAudit>(game->root)); };
  auto usePass = [&] {
    GiveGems(20);
    return Buy(*Ask<PremiumSeasonPassShopSystem>().GetActiveShopItem());
  };
  const struct {
    const char* what;
    std::function<int()> act;
    int expected, level, points, gems;
  } steps[] = {
      {"no season yet", buy, ErrorCodes::Season_NotForSale, 0, 0, 0},
      {"it begins", update, 0, 0, 0, 0},
      {"but once", update, ErrorCodes::Season_NothingToChange, 0, 0, 0},
      {"a song",
       [&] {
         Play(1);
         return 0;
       },
       0, 0, 60, 0},
      {"too early", [&] { return Claim(1); }, ErrorCodes::Season_LevelNotReached, 0, 60, 0},
      {"another song",
       [&] {
         Play(1);
         return 0;
       },
       0, 1, 120, 0},
      {"the reward", [&] { return Claim(1); }, 0, 1, 120, 5},
      {"the reward again", [&] { return Claim(1); }, ErrorCodes::Season_LevelAlreadyClaimed, 1, 120, 5},
      {"without the pass", [&] { return Claim(1, /*premium=*/true); }, ErrorCodes::Season_LevelNotReached, 1, 120, 5},
      {"with the pass",
       [&] {
         usePass();
         return Claim(1, /*premium=*/true);
       },
       0, 1, 120, 55},
      {"the next level, for gems", buy, 0, 2, 220, 25},
      {"there is no other", buy, ErrorCodes::Season_InvalidLevel, 2, 220, 25},
      {"the season ends",
       [&] {
         Wait(20);
         return update();
       },
       0, 0, 0, 25}};
  for (auto& step : steps) {
    Bytes before = Saved();
    ASSERT_EQ(step.act(), step.expected) << step.what;
    if (step.expected) EXPECT_EQ(Saved(), before) << step.what;
    EXPECT_EQ(Ask<UserSeasons>().LevelIndex(), step.level) << step.what;
    EXPECT_EQ(Ask<UserSeasons>().SeasonPoints(), step.points) << step.what;
    EXPECT_EQ(Gems(), step.gems) << step.what;
  }
}

TEST_F(SeasonsTest, TheFirstLevelMayNeedPoints) {
  auto& season = game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons[0];
  season.levels[0].pointsRequired = 100;
  season.levels[1].pointsRequired = 150;
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  for (int level : {-1, 0, 1}) {
    Play(1);
    EXPECT_EQ(Ask<UserSeasons>().LevelIndex(), level);
  }
}

TEST_F(SeasonsTest, ABoughtLevelCanBringTheNextOneIfThatNeedsFewerPoints) {
  auto& season = game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons[0];
  season.levels[2].pointsRequired = 150;
  for (const bool hasPass : {true, false}) {
    SCOPED_TRACE(hasPass);
    StartOver();
    ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
    GiveGems(50);
    if (hasPass) ASSERT_EQ(Buy(*Ask<PremiumSeasonPassShopSystem>().GetActiveShopItem()), 0);
    Play(1);
    ASSERT_EQ(Run(New<commands::Season_BuyLevel_VexorAudit>(game->root)), 0);
    EXPECT_EQ(Ask<UserSeasons>().LevelIndex(), 2);
    Ask<SeasonCmds>().Cmd_OnSessionStarted();
    EXPECT_EQ(Ask<UserSeasons>().SeasonPoints(), 160);
  }
}

TEST_F(SeasonsTest, ThePassIsNotSoldAfterTheEndOfItsSeason) {
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  GiveGems(20);
  const Ref<PremiumSeasonPassShopItem> offer = Ask<PremiumSeasonPassShopSystem>().GetActiveShopItem();
  Wait(20);
  EXPECT_EQ(Buy(*offer), ErrorCodes::CurrencyPurchase_NotAllowed);
  EXPECT_EQ(Gems(), 20);
}

TEST_F(SeasonsTest, APassThatTheStoreConfirmsAfterItsSeasonCountsForTheNextOne) {
  auto& seasons = game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons;
  seasons[0].premiumPassPricePoint_id = game->AddStorePrice("pass");
  auto next = DeepCopy(seasons[0]);
  next->id = 8;
  next->startTimeMsecs = next->endTimeMsecs;
  next->endTimeMsecs += 1'000'000;
  seasons.Add(next);
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  auto start = New<commands::StartIAPPurchase_VexorAudit>(game->root);
  start->purchaseData = Ask<PremiumSeasonPassShopSystem>().GetActiveShopItem()->PurchaseDataWrapper().IAPPurchaseData;
  ASSERT_EQ(Run(start), 0);
  Wait(20);
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  ASSERT_EQ(Deliver(start->purchaseData), 0);
  EXPECT_TRUE(Ask<UserSeasons>().PremiumPassActive());

  game->config->SeasonSettings->ownedPassCurrencyRefund = CurrencyAmounts::Create(*game->gems, 50);
  ASSERT_EQ(Deliver(start->purchaseData), 0);
  EXPECT_EQ(Gems(), 50) << "for a second payment";

  auto another = New<config::SeasonPremiumPassRewardTemplate>(game->root);
  another->season_id = 7;
  Ask<IRewardSystem>().AddRewardFromTemplate(another.get(), nullptr);
  EXPECT_EQ(profile->seasons->unclaimablePremiumPassSeasons_id, std::vector{7u}) << "for the support";
}

TEST_F(SeasonsTest, ABoosterIsOnlySoldForItsPrice) {
  auto booster = New<config::TourPassBoosterTemplate>(game->root);
  booster->id = 1;
  booster->pricePoint_id = game->AddPrice(50);
  booster->seasonLevelReward = New<config::SeasonLevelRewardTemplate>(game->root);
  booster->seasonLevelReward->NumLevels = 1;
  game->config->TourPassBoosterTemplates.Add(booster);
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  GiveGems(50);
  const Ref<PremiumSeasonPassShopItem> offer = Ask<PremiumSeasonPassBoosterShopSystem>().AllItems().at(0);

  auto greedy = New<commands::MakeGameCurrencyPurchase_VexorAudit>(game->root);
  greedy->purchaseData = DeepCopy(*offer->PurchaseDataWrapper().GameCurrencyPurchaseData);
  auto& payload = *Cast<model::PremiumSeasonPassBoosterPurchaseDataPayload>(greedy->purchaseData->data.get());
  payload.pricePoint_id = game->AddPrice(1);
  greedy->purchaseData->cost->amount = 1;
  EXPECT_EQ(Run(greedy), ErrorCodes::CurrencyPurchase_NotAllowed);
  EXPECT_EQ(Buy(*offer), 0);
  EXPECT_EQ(Gems(), 0);
  EXPECT_TRUE(Ask<UserSeasons>().PremiumPassActive());
  EXPECT_EQ(Ask<UserSeasons>().LevelIndex(), 1);
}

TEST_F(SeasonsTest, AreAdvertisedWithoutTheirBonusLevels) {
  auto& season = game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons[0];
  season.firstBonusLevel = 3;
  season.beatmaps_id = {1};
  SeasonRewardInfo info = SeasonRewardInfo::Create(season);
  ASSERT_EQ(info.PremiumRewardsCollated.size(), 1u);
  EXPECT_EQ(info.PremiumRewardsCollated[0].Count(), 100);
  EXPECT_EQ(info.AllRewardsCollated[0].Count(), 110);
  EXPECT_TRUE(info.PremiumBeatmapsRewarded.HasBeatmapId(1));
}

TEST_F(SeasonsTest, OfBonusLevelsAloneStayOnTheFirstWithoutThePass) {
  game->root.GetDb<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>()->Seasons[0].firstBonusLevel = 1;
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  for (int song = 0; song < 3; ++song) Play(1);
  EXPECT_EQ(Ask<UserSeasons>().LevelIndex(), 0);
}

TEST_F(SeasonsTest, AClaimTellsWhichRewardItWas) {
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  GiveGems(20);
  ASSERT_EQ(Buy(*Ask<PremiumSeasonPassShopSystem>().GetActiveShopItem()), 0);
  auto& events = dynamic_cast<VexorEventDispatcher&>(Ask<IVexorEventDispatcher>());
  for (bool isPremium : {false, true}) {
    events.SetCapturing(EventCapture::Of<Season_LevelRewardClaimedEvent>());
    ASSERT_EQ(Claim(0, isPremium), 0);
    EXPECT_EQ(std::any_cast<Season_LevelRewardClaimedEvent>(events.CapturedEvent()).IsPremiumReward(), isPremium);
  }
}

// Stored profiles have the two lists swapped, and the server reads them the same way.
TEST_F(SeasonsTest, AClaimIsStoredInTheListOfTheOtherKind) {
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  ASSERT_EQ(Claim(0), 0);
  EXPECT_EQ(profile->seasons->claimedPremiumLevels.size(), 1u);
  EXPECT_TRUE(profile->seasons->claimedFreeLevels.empty());
  GiveGems(20);
  ASSERT_EQ(Buy(*Ask<PremiumSeasonPassShopSystem>().GetActiveShopItem()), 0);
  ASSERT_EQ(Claim(0, /*premium=*/true), 0);
  EXPECT_EQ(profile->seasons->claimedFreeLevels.size(), 1u);
  EXPECT_EQ(profile->seasons->claimedPremiumLevels.size(), 1u);
}

TEST_F(SeasonsTest, RewardsOfAKindAreListedLevelByLevel) {
  auto& seasons = Ask<UserSeasons>();
  EXPECT_TRUE(seasons.GetAllRewardsOfType<config::CurrencyRewardTemplate>().empty()) << "no season yet";
  ASSERT_EQ(Run(New<commands::Season_UpdateSeason_VexorAudit>(game->root)), 0);
  vantor::liveopsseasonsconfig::LiveOpsSeasonLevel& second = seasons.ActiveSeason()->levels[1];
  second.premiumReward = New<config::CardRewardTemplate>(game->root);
  std::vector<int> amounts;
  for (const auto* money : seasons.GetAllRewardsOfType<config::CurrencyRewardTemplate>())
    amounts.push_back(money->Amount);
  EXPECT_EQ(amounts, (std::vector{5, 50, 5, 5, 50}));
  EXPECT_EQ(seasons.GetAllRewardsOfType<config::CardRewardTemplate>().size(), 1u);
}

}  // namespace

}  // namespace lumaro::logic
