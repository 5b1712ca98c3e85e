#include "game/startup/session/BindLogicSignals.h"

#include "logic/ads/commands/AdCommands.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/commands/CampaignBoxCommands.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/gates/PassSteps.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/campaign/songs/LocalisedCampaignSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/campaign/venues/VenueUnlockedTransactionStep.h"
#include "logic/cosmetics/CosmeticCollection.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/friends/commands/PublicProfileCommand.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/liveevents/commands/LiveOpsEventCommands.h"
#include "logic/liveevents/commands/ShowdownCommands.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/profile/SongEvents.h"
#include "logic/profile/UserPurchasingV2.h"
#include "logic/profile/UserShopIAPState.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "logic/profile/commands/PlayerCommands.h"
#include "logic/promos/commands/ClaimableRewardCommands.h"
#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/Transaction.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/seasons/commands/SeasonCommands.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/bundles/LiveOpsBundlesSystem.h"
#include "logic/shop/commands/ShopCommands.h"
#include "logic/shop/offers/EventShops.h"
#include "logic/shop/offers/SeasonPassShops.h"
#include "logic/shop/offers/commands/LeaderboardPurchaseCommands.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "logic/shop/purchases/commands/PurchaseCommands.h"
#include "logic/song/commands/ContinueRhythmGame_VexorAuditCmd.h"

namespace lumaro::logic {

template <class... TEvents>
static void Bind(DiContainer& session) {
  (session.Bind<Signal<KeptEvent<TEvents>>>(), ...);
}

template <class... TSteps>
static void BindSteps(DiContainer& session) {
  Bind<TransactionStepUnseenEvent<TSteps>..., TransactionStepSeenEvent<TSteps>...>(session);
}

void BindLogicSignals(DiContainer& session) {
  // Songs and their plays
  Bind<RhythmGameStartedEvent, ContinueRhythmGameEvent, RhythmGameEndedEvent, NewGradeAchievedEvent,
       GradeCountsChangedEvent, HighScoreChangedEvent, HardGatePassTimeAddedEvent>(session);
  // The player's songs
  Bind<BeatmapUnlockedEvent, SongCollectionDataChanged, LikedBeatmapsUpdatedEvent, TutorialBeatmapRemovedEvent,
       BeatmapDisabledEvent, BeatmapReenabledEvent, BeatmapRemovedFromCampaignEvent, BeatmapRestoredToCampaignEvent,
       BeatmapSilentlyReplacedEvent, BeatmapRemovalCompensationEvent, LocalisedCampaignChangeEvent>(session);
  // The player. NameChangedEvent is missing here, because it is bound together with its command.
  Bind<BasicProfileInfoChangedEvent, PlayerNameChangedEvent, AppAttributionUpdatedEvent, CosmeticRemovedEvent,
       CosmeticRemovalCompensationEvent, ClaimableRewardClaimedEvent, LiveOpsDeeplinkRewardClaimedEvent,
       LiveOpsDeeplinkRewardCollectEvent, VexorAnalyticEvent>(session);
  // Boxes, cards and the star road
  Bind<RefreshCampaignGachaBoxVisuals, CampaignGachaBoxSlotReadyToUnlockEvent,
       CampaignGachaBoxSlotStartedUnlockingEvent, CampaignGachaBoxSlotSpedUpUsingVideoAdEvent,
       CampaignGachaBoxSlotOpenEvent, CampaignGachaBoxSlotForceOpenedEvent, CardsReceivedEvent, CardsConsumedEvent,
       CardsExchangedEvent, CaseSystemCacheClearedEvent, VenueUnlockedEvent, ClaimStarMilestoneEvent>(session);
  // Purchases
  Bind<ShopSystemItemsUpdatedEvent, BuyShopItemCompleteEvent, BuyShopItemCompleteEventV2, ClaimIAPEvent,
       CompleteIAPPurchaseEvent, CompleteGameCurrencyPurchaseEvent, PurchaseFailedToRecoverEvent,
       LeaderboardEventShopSystem_PurchaseFailedToRecoverEvent,
       TotaliserEvtBoosterShopSystem_PurchaseFailedToRecoverEvent,
       PremiumSeasonPassShopSystem_PurchaseFailedToRecoverEvent, PurchasingV2StateSanitisedEvent,
       ShopIAPStateSanitisedEvent>(session);
  // Seasons
  Bind<Season_SeasonChangedEvent, Season_LeveledUpEvent, Season_LevelRewardClaimedEvent, Season_PremiumPassClaimed>(
      session);
  // Live events
  Bind<EventStartedEvent, EventEndedEvent, ShowdownJoinedEvent, ShowdownStateChanged, ShowdownUserScoreChangedEvent,
       ShowdownEndedEvent, ShowdownEndedResultsEvent, BuyAttemptForLeaderboardEvent,
       TicketForLeaderboardEventBoughtEvent, LeaderboardEventSongBoughtEvent, LeaderboardEventRewardsClaimedEvent,
       TieredGachas_PullResult, TotaliserEventStartedEvent, TotaliserEventEndedEvent, TotaliserEventExtraPointsEvent,
       TotaliserEventRewardUnlockedEvent, TotaliserEventRewardClaimedEvent, TotaliserEventRefreshBeatmapsEvent,
       TotaliserEventSongSwapEvent>(session);
  // Video ads
  Bind<VideoAdsProfileUpdatedEvent, StartedWatchingAdEvent, EndedWatchingAdEvent, VideoAdWatchResultEvent,
       AdTotaliserUpdatedEvent>(session);
  // Rewards that the player has not seen yet, and those that they have seen
  Bind<Transaction>(session);
  BindSteps<CurrencyTransactionStep, SongAddedTransactionStep, SongRemovedTransactionStep, SongsDisabledTransactionStep,
            SongsReenabledTransactionStep, FeaturedSongTransactionStep, VenueUnlockedTransactionStep,
            UnlimitedPlayTransactionStep, CosmeticRemovedTransactionStep, GachaBoxTransactionStep,
            GenericBoxTransactionStep, GachaBoxCollectionTransactionStep>(session);
}

}  // namespace lumaro::logic
