#include "logic/rules/VexorDiBindingsInstaller.h"

#include "logic/ads/AdRewards.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/analytics/VexorAnalyticsAsEvents.h"
#include "logic/campaign/CampaignRewards.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CardGachaBoxSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/campaign/boxes/UnclaimedBoxes.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/boxes/UserGachaBoxes.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/grades/SkillRatingCalculator.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/milestones/StarMilestoneGachaBoxSystem.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/songs/BeatmapFilterSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/campaign/songs/LocalisedCampaignSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/songs/UserLikedBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestoneGachaBoxes.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/cheats/SongCheats.h"
#include "logic/cheats/TutorialSkipper.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/features/VexorDeviceFilterInfoProvider.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/friends/UserFriendBrags.h"
#include "logic/friends/commands/PublicProfileCommand.h"
#include "logic/liveevents/LeaderboardEventBundleBoxSystem.h"
#include "logic/liveevents/LiveOpsEventSchedules.h"
#include "logic/liveevents/SongSelectionCurator.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorContext.h"
#include "logic/profile/CountryTierSystem.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/SubProfilesInstaller.h"
#include "logic/profile/UserBasicInfo.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserFtueCounters.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserRandoms.h"
#include "logic/profile/UserRoosters.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "logic/promos/Promos.h"
#include "logic/promos/commands/ClaimableRewardCommands.h"
#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"
#include "logic/requirements/Requirements.h"
#include "logic/requirements/RequirementsUtils.h"
#include "logic/rewards/RewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/rules/RuleLists.h"
#include "logic/rules/VexorGameSetup.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/seasons/SeasonPassContents.h"
#include "logic/shop/ShopOwnedSongRefundsSystem.h"
#include "logic/shop/ShopSubSystems.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "logic/shop/offers/EventShops.h"
#include "logic/shop/offers/FeaturedSongSystem.h"
#include "logic/shop/offers/PlayerNameChangeShopSystem.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "logic/shop/offers/SongBoxSale.h"
#include "logic/shop/offers/ThemedBoxesShopSystem.h"
#include "logic/shop/offers/commands/LeaderboardPurchaseCommands.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "logic/song/CacheScoreTypeNames.h"
#include "logic/song/ContinuePrices.h"
#include "logic/song/SongEndAnalytics.h"
#include "logic/song/UserActiveRhythmGame.h"
#include "logic/utilities/CounterIntervalSystem.h"
#include "logic/utilities/MetaAudioInfoDataProvider.h"
#include "logic/utilities/UserDebugData.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/campaign.h"
#include "model/config/flags.h"
#include "model/config/game.h"
#include "model/config/promos.h"
#include "model/liveopsbundleconfig.h"
#include "model/liveopsdeeplinkrewardconfig.h"
#include "model/liveopsemojiconfig.h"
#include "model/liveopseventconfig.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/liveopstrackskinconfig.h"
#include "model/songconfig.h"
#include "model/vantor.liveopscallingcardsconfig.h"
#include "model/vantor.liveopsseasonsconfig.h"

namespace lumaro::logic {

template <class TDatabase> static void BindDatabase(
    DiContainer& container, DrovikRoot& root, std::string_view name = TDatabase::info.ShortName()) {
  TDatabase* database = root.GetDb<TDatabase>();
  if (!database) throw InvalidOperationError(Concat(name, " is not registered to drovik root"));
  container.Bind<TDatabase>().FromInstance(Ptr<TDatabase>(database));
}

static void BindContent(DiContainer& container, DrovikRoot& root) {
  BindDatabase<GameConfig>(container, root);
  BindDatabase<SongConfig>(container, root);
  BindDatabase<liveopsbundleconfig::LiveOpsBundleConfig>(container, root);
  BindDatabase<liveopseventconfig::LiveOpsEventConfig>(container, root);
  BindDatabase<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig>(container, root);
  BindDatabase<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig>(container, root);
  BindDatabase<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig>(container, root, "CallingCardsConfig");
  BindDatabase<liveopsprofileiconconfig::LiveOpsProfileIconConfig>(container, root);
  BindDatabase<liveopstrackskinconfig::LiveOpsTrackSkinConfig>(container, root);
  BindDatabase<liveopsemojiconfig::LiveOpsEmojiConfig>(container, root);
}

// Binds a settings record of the content. If the content has none, it binds a record with default values.
template <class TSettings> static Ptr<TSettings> BindSettings(
    DiContainer& container, Ptr<TSettings> settings, DrovikRoot& root) {
  if (!settings) settings = New<TSettings>(root);
  container.Bind<TSettings>().FromInstance(settings);
  return settings;
}

static void BindAllSettings(DiContainer& container, DrovikRoot& root) {
  GameConfig& game = *root.GetDb<GameConfig>();
  BindSettings(container, game.SeasonSettings, root);
  const auto liveEvents = BindSettings(container, game.LiveOpsEventSettings, root);
  BindSettings(container, liveEvents->shuffleEvt, root);
  BindSettings(container, game.LiveOpsLeaderboardEventSettings, root);
  // The notes and the counters read these in the content.
  game.LiveOpsTotaliserEventSettings = BindSettings(container, game.LiveOpsTotaliserEventSettings, root);
  BindSettings(container, game.FeatureFlags, root);
  BindSettings(container, game.FriendBragSettings, root);
  BindSettings(container, game.CampaignSongsConfig, root);
  const auto shop = BindSettings(container, game.ShopSettings, root);
  BindSettings(container, shop->ThemeBoxSettings, root);
  BindSettings(container, shop->LeaderboardEventBundleSettings, root);
  BindSettings(container, shop->FeaturedSongSettings, root);
  BindSettings(container, game.LiveOpsBundleSettings, root);
  BindSettings(container, root.GetDb<liveopstrackskinconfig::LiveOpsTrackSkinConfig>()->TrackSkinSettings, root);
}

static Ref<FeatureFlags> MakeFeatureFlags(DiContainer& container) {
  return New<FeatureFlags>(container.Resolve<GameConfig>()->Config, container.Resolve<config::FeatureFlagsConfig>(),
                           container.Resolve<IDeviceFilterInfoProvider>());
}

void VexorDiBindingsInstaller::Register(DiContainer& container, VexorContext& context) {
  container.Bind<VexorGameSetup>().FromInstance(dynamic_cast<VexorGameSetup*>(&context.GameSetup()));
  container.Bind<IVexorTime>().FromInstance(&context.Time());
  container.Bind<VexorPlayerData>().FromInstance(&context.PlayerData());
  container.Bind<IVexorAnalytics>().From<VexorAnalyticsAsEvents>();
  container.Bind<VantorTime>();
  BindContent(container, context.Root());
  BindAllSettings(container, context.Root());
  container.Bind<MyProfileTO>().FromInstance(Ptr<MyProfileTO>(Cast<MyProfileTO>(&context.BaseProfileTO())));
  container.Bind<IDeviceFilterInfoProvider>().From<VexorDeviceFilterInfoProvider>();
  container.Bind<FeatureFlags>().FromMethod({this, &MakeFeatureFlags});
  container.Bind<CountryTierSystem>();

  // Lists for lower folders
  container.Bind<Conditions>().FromInstance(ListConditions());
  container.Bind<GrantAnalytics>().FromInstance(ListGrantAnalytics());
  container.Bind<ProgressSteps>().FromInstance(ListProgressSteps());
  container.Bind<TransactionStepKinds>().FromInstance(ListTransactionSteps());

  // The parts of the profile
  container.Bind<Profile>();
  container.Bind<UserBasicInfo>();
  container.Bind<UserCurrencies>();
  container.Bind<UserBeatmaps>();
  container.Bind<UserMusicKit>();
  container.Bind<SkillRatingCalculator>();
  container.Bind<UserRoosters>();
  container.Bind<UserRandoms>();
  container.Bind<UserFtueFlags>();
  container.Bind<UserLikedBeatmaps>();
  container.Bind<UserFtueCounters>();
  container.Bind<UserGrades>();
  container.Bind<FrontendStateData>();
  container.Bind<UserTransactions>();
  container.Bind<UserDebugData>();
  container.Bind<UserLocalisedCampaigns>();
  container.Bind<UserActiveRhythmGame>();
  container.Bind<ContinuePrices>();
  container.Bind<UserStarMilestones>();
  container.Bind<UserStarMilestoneGachaBoxes>();
  container.Bind<UserGachaBoxes>();
  container.Bind<UserCampaignGachaBoxSlots>();
  container.Bind<UserCases>();
  container.Bind<UserFriendBrags>();
  container.Bind<DeeplinkRewardSystem>();
  container.Bind<UserFreeSongChoicePromos>();
  container.Bind<PlayerNamingUtils>();
  container.Bind<PlayerNameChangeSystem>();
  container.Bind<UserShopItems>();
  container.Bind<UserShopIAPState>();
  container.Bind<UserSeasons>();
  container.Bind<UserPlayerVisuals>();
  container.Bind<UserPlayerCustomisations>();
  container.Bind<UserCallingCards>();
  container.Bind<UserEmojis>();
  container.Bind<UserProfileIcons>();
  container.Bind<UserTrackSkins>();

  // The order in which a new profile stores these records. It is the same on the server.
  auto subProfiles = New<SubProfilesInstaller>();
  container.Bind<SubProfilesInstaller>().FromInstance(subProfiles);
  subProfiles->Bind<UserPurchasingV2>(container);
  subProfiles->Bind<UserLiveOpsEvents>(container);
  subProfiles->Bind<UserCampaignSongsProfile>(container);
  subProfiles->Bind<ThemedBoxesShopSystem>(container);
  subProfiles->Bind<FeaturedSongSystem>(container);
  subProfiles->Bind<LiveOpsBundlesSystem>(container);
  subProfiles->Bind<UserAttributionProfile>(container);
  subProfiles->Bind<UserIAPs>(container);
  subProfiles->Bind<BaseSubProfile<model::PlayerTrackSkinsTO>>(container);
  subProfiles->Bind<BaseSubProfile<model::PlayerProfileIconsTO>>(container);
  subProfiles->Bind<PromoInterstitialSystem>(container);
  subProfiles->Bind<ReactivationBundleSystem>(container);

  // Songs and plays
  container.Bind<GradingSystem>();
  container.Bind<CacheScoreTypeNames>();
  container.Bind<CampaignSongsSystem>();
  container.Bind<DeluxeBeatmaps>();
  container.Bind<BeatmapFilterSystem>();
  container.Bind<BeatmapPickerSystem>();
  container.Bind<LocalisedCampaignSystem>();
  container.Bind<UnlockSongProcess>();
  container.Bind<SongRemovalSystem>();
  container.Bind<SongLegalStatusUtils>();
  container.Bind<LikedBeatmapsSystem>();
  container.Bind<LeaderboardNaming>();
  container.Bind<SongEndAnalytics>();

  // The parts of the shop, in the order in which they are shown
  auto shopSubSystems = New<SystemsInstaller<IShopSubSystem>>();
  container.Bind<SystemsInstaller<IShopSubSystem>>().FromInstance(shopSubSystems);
  auto purchasingSubsystems = New<PurchasingSubsystems>();
  container.Bind<PurchasingSubsystems>().FromInstance(purchasingSubsystems);
  shopSubSystems->BindAsSystem<ThemedBoxesShopSystem>(nullptr);
  shopSubSystems->BindAsSystem<LiveOpsBundlesSystem>(nullptr);
  shopSubSystems->BindAsSystem<FeaturedSongSystem>(nullptr);
  shopSubSystems->BindAsSystem<LeaderboardEventShopSystem>(&container);
  shopSubSystems->BindAsSystem<TotaliserEvtBoosterShopSystem>(&container);
  shopSubSystems->BindAsSystem<PremiumSeasonPassShopSystem>(&container);
  shopSubSystems->BindAsSystem<PremiumSeasonPassBoosterShopSystem>(&container);
  shopSubSystems->BindAsSystem<PlayerNameChangeShopSystem>(&container);
  purchasingSubsystems->BindSystem<model::LiveOpsBundlePurchaseDataPayload, LiveOpsBundlesSystem>(nullptr);
  purchasingSubsystems->BindSystem<model::FeaturedSongPurchaseDataPayload, FeaturedSongSystem>(nullptr);
  purchasingSubsystems->BindSystem<model::LeaderboardEventShopPurchaseDataPayload, LeaderboardEventShopSystem>(nullptr);
  purchasingSubsystems->BindSystem<model::TotaliserEventBoosterPurchaseDataPayload, TotaliserEvtBoosterShopSystem>(
      nullptr);
  purchasingSubsystems->BindSystem<model::PremiumSeasonPassPurchaseDataPayload, PremiumSeasonPassShopSystem>(nullptr);
  purchasingSubsystems
      ->BindSystem<model::PremiumSeasonPassBoosterPurchaseDataPayload, PremiumSeasonPassBoosterShopSystem>(nullptr);
  purchasingSubsystems->BindSystem<model::PlayerNameChangePurchaseDataPayload, PlayerNameChangeShopSystem>(nullptr);
  container.Bind<ShopSystem>();
  container.Bind<ShopSubSystems>();
  container.Bind<LegacyShopSystemRoosters>();
  container.Bind<ShopSubSystemRoosters>();
  container.Bind<ShopOwnedSongRefundsSystem>();
  container.Bind<PurchasingSystemV2>();
  container.Bind<PurchasingRefresher>();
  container.Bind<IAPClaimingProcess>();

  container.Bind<SongBoxSale>();
  container.Bind<LeaderboardEventBundleBoxSystem>();

  // Live events and ads
  container.Bind<LiveOpsEventSchedules>();
  container.Bind<SongSelectionCurator>();
  container.Bind<TieredGachasSystem>();
  container.Bind<LeaderboardPurchases>();
  container.Bind<UserVideoAds>();
  container.Bind<VideoAdsProfileSystem>();
  container.Bind<AdTotaliserSystem>();
  container.Bind<BonusCardsSystem>();
  container.Bind<AdRewards>();

  // Rewards and requirements
  container.Bind<Requirements>();
  container.Bind<RequirementsUtils>();
  container.Bind<MetaAudioInfoDataProvider>();
  container.Bind<CounterIntervalSystem>();
  container.Bind<TransactionStepsMapping>();
  container.Bind<IRewardSystem>().From<RewardSystem>();
  container.Bind<CampaignRewards>();
  container.Bind<CosmeticRewardsSystem>();
  container.Bind<SeasonCmds>();
  container.Bind<SeasonPassContents>();
  container.Bind<GachaBoxSystem>();
  container.Bind<CardGachaBoxSystem>();
  container.Bind<CampaignGachaBoxesSystem>();
  container.Bind<UnclaimedBoxes>();
  container.Bind<CasesSystem>();
  container.Bind<StarMilestonesSystem>();
  container.Bind<StarMilestoneGachaBoxSystem>();
  container.Bind<HardGates>();
  container.Bind<ClaimableRewardCmds>();

  // For developers
  container.Bind<SongCheats>();
  container.Bind<TutorialSkipper>();
}

}  // namespace lumaro::logic
