#include "game/startup/session/BindLogicSignals.h"

#include "logic/ads/AdTotaliserSystem.h"
#include "logic/ads/VideoAdsProfileSystem.h"
#include "logic/ads/commands/AdCommands.h"
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/boxes/BoxSteps.h"
#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/boxes/UserCampaignGachaBoxSlots.h"
#include "logic/boxes/commands/CampaignBoxCommands.h"
#include "logic/bundles/LiveOpsBundlesSystem.h"
#include "logic/campaign/LocalisedCampaignSystem.h"
#include "logic/campaign/SongRemovalSystem.h"
#include "logic/campaign/UnlockSongProcess.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "logic/cases/CasesSystem.h"
#include "logic/cases/UserCases.h"
#include "logic/cosmetics/CosmeticCollection.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/deeplinks/DeeplinkRewardSystem.h"
#include "logic/gates/HardGates.h"
#include "logic/gates/PassSteps.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/liveevents/commands/LeaderboardPurchaseCommands.h"
#include "logic/liveevents/commands/LiveOpsEventCommands.h"
#include "logic/liveevents/commands/ShowdownCommands.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "logic/milestones/UserStarMilestones.h"
#include "logic/milestones/VenueUnlockedTransactionStep.h"
#include "logic/offers/EventShops.h"
#include "logic/offers/SeasonPassShops.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserGrades.h"
#include "logic/profile/commands/PlayerCommands.h"
#include "logic/profile/commands/ServerCommands.h"
#include "logic/purchases/PurchasingSystemV2.h"
#include "logic/purchases/UserPurchasingV2.h"
#include "logic/purchases/UserShopIAPState.h"
#include "logic/purchases/commands/PurchaseCommands.h"
#include "logic/seasons/SeasonCmds.h"
#include "logic/seasons/commands/SeasonCommands.h"
#include "logic/shop/ShopSystem.h"
#include "logic/shop/commands/ShopCommands.h"
#include "logic/song/SongEvents.h"
#include "logic/song/commands/ContinueRhythmGame_VexorAuditCmd.h"
#include "logic/transactions/SongTransactionSteps.h"
#include "logic/transactions/Transaction.h"
#include "logic/transactions/TransactionStep.h"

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
