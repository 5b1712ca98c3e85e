#include "data/ProtoInput.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserRoosters.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/RewardRecords.h"
#include "logic/shop/ShopRoosters.h"
#include "logic/shop/bundles/LiveOpsBundleUtils.h"
#include "logic/shop/bundles/LiveOpsBundleValidation.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "model/config/flags.h"
#include "model/payment.config.h"
#include "model/vantor.commands/cheats.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

namespace {

// Two bundles for 10 gems: the song "moths" with 3 gems, and 5 gems. A group shows them alternately, for one day each.
class BundlesTest : public PlayerTest {
 protected:
  BundlesTest() {
    game->SwitchOn(&config::FeatureFlagsConfig::LiveOpsBundlesEnabled_id);
    std::uint32_t price = game->AddPrice(10);
    auto group = New<LiveOpsBundleGroupTemplate>(game->root);
    group->id = 1;
    group->startTimeMsecs = clock->Now().UnixMilliseconds();
    for (std::uint32_t id : {1, 2}) {
      auto bundle = New<liveopsbundleconfig::GenericLiveOpsBundleTemplate>(game->root);
      bundle->id = id;
      bundle->pricePoint_id = price;
      bundle->allowInBundleGroup = true;
      bundle->rewards.Add(game->Money(id == 1 ? 3 : 5));
      bundles.LiveOpsBundles.Add(bundle);
      auto turn = New<liveopsbundleconfig::BundleByDuration>(game->root);
      turn->bundle_id = id;
      turn->durationMsecs = 86'400'000;
      group->bundles.Add(turn);
    }
    auto song = New<config::BeatmapRewardTemplate>(game->root);
    song->Beatmap_id = 2;
    static_cast<liveopsbundleconfig::GenericLiveOpsBundleTemplate&>(bundles.LiveOpsBundles[0]).rewards.Add(song);
    bundles.LiveOpsBundleGroups.Add(group);
    bundles.settings = New<liveopsbundleconfig::LiveOpsBundlesSettings>(game->root);
    bundles.settings->bundleGroupsToUse_id = {1};
  }
  std::string Offered() {
    std::string ids;
    for (const Ref<LiveOpsBundleShopItem>& item : Ask<LiveOpsBundlesSystem>().ShopItemsList())
      ids += item->UniqueShopId() + " ";
    return ids;
  }
  LiveOpsBundleConfig& bundles = *game->root.GetDb<LiveOpsBundleConfig>();
};

TEST_F(BundlesTest, OneAfterTheOther) {
  GiveGems(20);
  EXPECT_EQ(Offered(), "liveops-bundle-1 ");
  Ref<IShopItem> first = Ask<LiveOpsBundlesSystem>().ShopItemsList()[0];
  EXPECT_EQ(Buy(*first), 0);
  EXPECT_EQ(Gems(), 13);
  EXPECT_TRUE(Ask<UserBeatmaps>().IsOwned(game->songs->GetBeatmapById(2)));
  EXPECT_EQ(Offered(), "");
  EXPECT_NE(Buy(*first), 0);
  Wait(24 * 60);
  EXPECT_EQ(LiveOpsBundleUtils::GetBundleFromBundleGroup(bundles.LiveOpsBundleGroups[0], clock->Now())->id, 1u)
      << "the end of a turn still belongs to it";
  Wait(1);
  RestartRules();
  EXPECT_EQ(Offered(), "liveops-bundle-2 ");
  Wait(24 * 60);
  RestartRules();
  Ask<LiveOpsBundlesSystem>().Cmd_OnSessionStarted();
  EXPECT_EQ(Offered(), "liveops-bundle-1 ") << "once in each turn";
}

TEST_F(BundlesTest, OneThatIsAloneInItsGroupIsSoldAgainInEachTurn) {
  bundles.LiveOpsBundleGroups[0].bundles.RemoveAt(1);
  GiveGems(30);
  for (int turn = 0; turn < 3; ++turn) {
    SCOPED_TRACE(turn);
    ASSERT_EQ(Offered(), "liveops-bundle-1 ");
    EXPECT_EQ(Buy(*Ask<LiveOpsBundlesSystem>().ShopItemsList()[0]), 0);
    for (const char* offered : {"", "liveops-bundle-1 "}) {
      Wait(13 * 60);
      RestartRules();
      Ask<LiveOpsBundlesSystem>().Cmd_OnSessionStarted();
      EXPECT_EQ(Offered(), offered);
    }
  }
}

TEST_F(BundlesTest, APaymentThatIsConfirmedInTheNextTurnDoesNotUseItUp) {
  bundles.LiveOpsBundles[1].pricePoint_id = game->AddStorePrice("small");
  Wait(36 * 60);
  RestartRules();
  ASSERT_EQ(Offered(), "liveops-bundle-2 ");
  auto start = New<commands::StartIAPPurchase_VexorAudit>(game->root);
  start->purchaseData = Ask<LiveOpsBundlesSystem>().ShopItemsList()[0]->PurchaseDataWrapper().IAPPurchaseData;
  ASSERT_EQ(Run(start), 0);
  Wait(48 * 60);
  RestartRules();
  ASSERT_EQ(Deliver(start->purchaseData), 0);
  auto end = New<commands::ClearIAPPurchase_VexorAudit>(game->root);
  end->iapPurchaseData = start->purchaseData;
  ASSERT_EQ(Run(end), 0);
  RestartRules();
  Ask<LiveOpsBundlesSystem>().Cmd_OnSessionStarted();
  EXPECT_EQ(Offered(), "liveops-bundle-2 ");
}

TEST_F(BundlesTest, AnOfferOpensByItselfOnceAndAgainShortlyBeforeItsEnd) {
  game->config->ShopSettings = New<config::ShopSettings>(game->root);
  game->config->ShopSettings->set_TimeBeforeItemEndToShowOnHomescreen(TimeSpan::FromHours(2));
  const Ref<IShopItem> offer = Ask<LiveOpsBundlesSystem>().ShopItemsList()[0];
  const auto hasSeen = [&] { return Ask<ShopSubSystemRoosters>().HaveSeenAlert(*offer, ShopAlertType::FullScreen); };
  const std::string id = ShopSubSystemRoosters::GetRoosterStringFor(*offer, ShopAlertType::FullScreen);
  EXPECT_FALSE(hasSeen());
  Ask<UserRoosters>().Cmd_MarkSeenDated(id, clock->Now());
  Wait(60);
  EXPECT_TRUE(hasSeen());
  Wait(22 * 60);
  EXPECT_FALSE(hasSeen()) << "an hour before its end";
  Ask<UserRoosters>().Cmd_MarkSeenDated(id, clock->Now());
  Wait(10);
  EXPECT_TRUE(hasSeen());
}

TEST_F(BundlesTest, AStorePurchaseGivesWhatItPromisedAfterItsTurnHasEnded) {
  bundles.LiveOpsBundles[0].pricePoint_id = game->AddStorePrice("small");
  BeatmapTemplate* moths = game->songs->GetBeatmapById(2);
  auto song = New<config::BeatmapRewardTemplate>(game->root);
  song->set_Beatmap(moths);
  static_cast<liveopsbundleconfig::GenericLiveOpsBundleTemplate&>(bundles.LiveOpsBundles[1]).rewards.Add(song);

  auto& system = Ask<LiveOpsBundlesSystem>();
  const Ref<LiveOpsBundleShopItem> offer = system.ShopItemsList().at(0);
  EXPECT_FALSE(system.TryGetBeatmapsFromTrackedPurchase(*offer));
  auto start = New<commands::StartIAPPurchase_VexorAudit>(game->root);
  start->purchaseData = offer->PurchaseDataWrapper().IAPPurchaseData;
  ASSERT_EQ(Run(start), 0);
  EXPECT_TRUE(Ask<UserPurchasingV2>().IsTrackingSku(&game->config->IAPSkus[0]));
  EXPECT_FALSE(Ask<UserPurchasingV2>().IsTrackingSku(nullptr));
  EXPECT_TRUE(Ask<UserPurchasingV2>().HasAnyPendingPurchasingRewards());
  EXPECT_EQ(system.TryGetBeatmapsFromTrackedPurchase(*offer), std::vector{moths});
  EXPECT_EQ(system.TryGetBeatmapPoolFromTrackedPurchase(*offer), std::vector{moths});
  EXPECT_FALSE(system.TryGetBeatmapsAreOptionsFromTrackedPurchase(*offer));
  EXPECT_EQ(system.TryGetTotalCurrencyFromTrackedPurchase(*offer, game->gems.get(), /*failedValue=*/-1), 3);

  Wait(30 * 60);
  system.InvalidateCache();
  EXPECT_EQ(Offered(), "") << "the next bundle has the same song";
  const auto fromChangedGame = DeepCopy(start->purchaseData);
  fromChangedGame->data->trackingData->rewardSource = RewardSource::Cheat;
  ASSERT_EQ(Deliver(fromChangedGame), 0);
  EXPECT_EQ(Ask<UserTransactions>().UnSeenTransactions().back()->Source(), RewardSource::LiveOpsBundle);
  EXPECT_TRUE(Ask<UserBeatmaps>().IsOwned(moths));
  EXPECT_EQ(Gems(), 3);
  EXPECT_FALSE(offer->IsPurchaseInProgress());
  EXPECT_FALSE(Ask<UserPurchasingV2>().HasAnyPendingPurchasingRewards());
}

// Each kind of bundle gives the same things in its own way: three cards, which open their case, a box with two songs,
// and gems. In place of a box for which no song was left, it gives other gems.
TEST_F(BundlesTest, EachKindGivesAllItsContent) {
  game->AddRecordBoxes();
  Ptr<config::GachaBoxTemplate> sealed = DeepCopy(*game->config->GachaBoxTemplates.ById(2));
  sealed->id = 5;
  sealed->PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  game->config->GachaBoxTemplates.Add(sealed);
  game->config->GachaBoxSettings->cardRewardGachaBoxVisualTemplate_id = sealed->id;
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(40));
  using namespace liveopsbundleconfig;
  const struct {
    Ptr<BaseLiveOpsBundleTemplate> kind;
    std::size_t boxes;  // that the player opens, with that of the full case
  } cases[] = {
      {New<CardsLiveOpsBundleTemplate>(game->root), 3},
      {New<GenericLiveOpsBundleTemplate>(game->root), 3},
      {New<CuratedLiveOpsBundleTemplate>(game->root), 3},
      {New<DynamicGachaLiveOpsBundleTemplate>(game->root), 4}};
  std::uint32_t id = 10;
  for (auto& c : cases) {
    c.kind->id = id++;
    bundles.LiveOpsBundles.Add(c.kind);
    StartOver();
    Ask<UserCases>().OnSessionStarted();
    auto bundle = New<model::LiveOpsBundleRewardTO>(game->root);
    bundle->liveOpsBundle_id = c.kind->id;
    auto cards = New<model::CardRewardTO>(game->root);
    cards->Card_id = 1;
    cards->amount = 3;
    bundle->rewards.Add(cards);
    auto box = New<model::GachaBoxRewardTO>(game->root);
    box->GachaBox = New<model::GachaBoxTO>(game->root);
    box->GachaBox->box_id = 1;
    box->GachaBox->beatmapSelection = New<model::BeatmapSelectionTO>(game->root);
    box->GachaBox->beatmapSelection->beatmaps_id = {2, 3};
    bundle->rewards.Add(box);
    bundle->rewards.Add(New<model::GachaBoxRewardTO>(game->root));
    bundle->rewards.Add(RewardRecords::ForCurrency(game->root, *game->Money(5)));

    Ask<IRewardSystem>().AddRewardFromTO(*bundle, nullptr)->Complete();
    EXPECT_EQ(Gems(), 45) << c.kind->Type().name;
    for (std::uint32_t song : {2, 3})
      EXPECT_TRUE(Ask<UserBeatmaps>().IsOwned(game->songs->GetBeatmapById(song))) << c.kind->Type().name;
    EXPECT_EQ(Ask<UserTransactions>().GetUnseenSteps<GachaBoxTransactionStep>().size(), c.boxes) << c.kind->Type().name;
  }
}

TEST_F(BundlesTest, PaidCardsOfWhichThePlayerCanUseOnlySomeBecomeSomethingElse) {
  game->SwitchOn(&config::FeatureFlagsConfig::GiveLiveOpsCardsEvenIfNoSong_id);
  game->AddRecordBoxes();
  game->config->GachaBoxSettings->cardRewardGachaBoxVisualTemplate_id = 2;
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(40));
  Ask<UserCases>().OnSessionStarted();
  auto cards = New<model::CardRewardTO>(game->root);
  cards->Card_id = 1;
  cards->amount = 1000;
  const Ref<Transaction> purchase = Ask<IRewardSystem>().CreateTransaction(RewardSource::LiveOpsBundle);
  Ask<IRewardSystem>().AddRewardFromTO(*cards, purchase.get());
  EXPECT_EQ(Gems(), 40);
}

TEST_F(BundlesTest, APaidBoxHoldsAsManyCardsAsThePlayerCanUse) {
  game->SwitchOn(&config::FeatureFlagsConfig::GiveLiveOpsCardsEvenIfNoSong_id);
  game->AddRecordBoxes();
  Ask<UserCases>().OnSessionStarted();
  config::GachaBoxTemplate& box = *game->config->GachaBoxTemplates.ById(2);
  box.PopulationSetting = config::GachaBoxPopulationSettingType::WhenOpened;
  box.DropCards->fixedCards[0].count = 1000;
  const Ref<Transaction> purchase = Ask<IRewardSystem>().CreateTransaction(RewardSource::LiveOpsBundle);
  auto reward = New<config::GachaBoxRewardTemplate>(game->root);
  reward->GachaBox_id = box.id;
  Ask<IRewardSystem>().AddRewardFromTemplate(reward.get(), purchase.get());
  purchase->Complete();
  EXPECT_GT(Ask<UserCases>().GetCardCountForCase(&game->config->CardBoxes[0]), 0);
}

// The server creates its lists anew for each command, so the game's lists must follow each change.
TEST_F(BundlesTest, ACancelledPurchaseGivesItsSongBackToTheCases) {
  game->AddRecordBoxes();
  bundles.LiveOpsBundles[0].pricePoint_id = game->AddStorePrice("small");
  const auto songsForCards = [&] {
    return Ask<CasesSystem>()
        .GetOrCreateUnlockData(&game->config->CardBoxes[0])
        ->AvailableSongsWithAllocatedRemoved.size();
  };
  const std::size_t all = songsForCards();
  auto start = New<commands::StartIAPPurchase_VexorAudit>(game->root);
  start->purchaseData = Ask<LiveOpsBundlesSystem>().ShopItemsList().at(0)->PurchaseDataWrapper().IAPPurchaseData;
  ASSERT_EQ(Run(start), 0);
  EXPECT_EQ(songsForCards(), all - 1) << "it is reserved";
  auto cancel = New<commands::ClearIAPPurchase_VexorAudit>(game->root);
  cancel->iapPurchaseData = start->purchaseData;
  ASSERT_EQ(Run(cancel), 0);
  EXPECT_EQ(songsForCards(), all);
}

// A requirement can be met at any time. The server creates its list anew for each command, so the game must do so too
// before it stores the list.
TEST_F(BundlesTest, TheStoredOffersAreThoseOfThisMoment) {
  game->SwitchOn(&config::FeatureFlagsConfig::TrackLiveOpsBundlesInProfile_id);
  auto rich = New<config::RequireCurrency>(game->root);
  rich->currency_id = game->gems->id;
  rich->comparer = config::ComparisonOperator::GreaterThanOrEqual;
  rich->value = 10;
  auto requirement = New<config::RequirementTemplate>(game->root);
  requirement->id = "rich";
  requirement->requirements.Add(rich);
  game->config->SharedRequirements.Add(requirement);
  bundles.LiveOpsBundles[0].sharedRequirements_id = {"rich"};

  auto& system = Ask<LiveOpsBundlesSystem>();
  EXPECT_EQ(Offered(), "");
  EXPECT_FALSE(system.NeedsToUpdateSystem());
  GiveGems(10);
  EXPECT_TRUE(system.NeedsToUpdateSystem());
  EXPECT_EQ(Run(New<commands::UpdateShopSystems_VexorAudit>(game->root)), 0);
  EXPECT_FALSE(system.NeedsToUpdateSystem());
}

TEST_F(BundlesTest, ABrokenOneIsTold) {
  auto broken = New<liveopsbundleconfig::CardsLiveOpsBundleTemplate>(game->root);
  broken->title = "Cards";
  broken->rewards.Add(game->Money(5));
  broken->rewards.Add(game->Money(5));
  auto result = LiveOpsBundleValidation::ValidateLiveOpsBundle(*broken, *game->config, {}, bundles, clock->Now());
  EXPECT_FALSE(result.CanUse());
  std::string text = result.ResultString();
  for (const char* fault : {"openingVisual", "NULL pricePoint", "endTime", "shopImage is NULL", "NO card rewards",
                            "more than 1 Hard Currency"})
    EXPECT_NE(text.find(fault), std::string::npos) << fault << " in\n" << text;
}

TEST_F(BundlesTest, AllFaultsOfATableAreTold) {
  const auto validate = [&] {
    return LiveOpsBundleValidation::ValidateLiveOpsBundles(
        bundles.LiveOpsBundles, *game->config, GetAllBeatmapsInGame(*game->config, *game->songs), bundles,
        clock->Now());
  };
  EXPECT_TRUE(validate().CanUse());
  for (std::uint32_t id : {8, 9}) {
    auto broken = New<liveopsbundleconfig::CuratedLiveOpsBundleTemplate>(game->root);
    broken->id = id;
    bundles.LiveOpsBundles.Add(broken);
  }
  const std::string text = validate().ResultString();
  EXPECT_FALSE(validate().CanUse());
  EXPECT_NE(text.find("LiveOpsBundle id:8 () has NO Beatmap rewards"), std::string::npos) << text;
  EXPECT_NE(text.find("LiveOpsBundle id:9 () has NO Beatmap rewards"), std::string::npos) << text;
}

TEST_F(BundlesTest, DevelopersShowABundleThatIsOver) {
  *VexorEnvironment::isDebug = true;
  BaseLiveOpsBundleTemplate& over = bundles.LiveOpsBundles[1];
  over.allowInBundleGroup = false;
  bundles.LiveOpsBundleGroups[0].bundles.RemoveAt(1);
  auto& system = Ask<LiveOpsBundlesSystem>();
  EXPECT_EQ(system.AllCMSBundles().size(), 2u);
  EXPECT_EQ(Offered(), "liveops-bundle-1 ");
  EXPECT_EQ(Run(system.CreateSetForcedShownCheatAudit(over, /*forceShow=*/true)), 0);
  EXPECT_EQ(Offered(), "liveops-bundle-2 liveops-bundle-1 ");
  EXPECT_EQ(Run(system.CreateSetForcedShownCheatAudit(over, /*forceShow=*/false)), 0);
  EXPECT_EQ(Offered(), "liveops-bundle-1 ");
}

}  // namespace

}  // namespace lumaro::logic
