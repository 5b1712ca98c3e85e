#include "logic/rules/VexorCommandsRegistrar.h"

#include "logic/ads/commands/AdCommands.h"
#include "logic/campaign/commands/AppleMusicCommands.h"
#include "logic/campaign/commands/CampaignBoxCommands.h"
#include "logic/campaign/commands/ChooseBeatmapOption_VexorAuditCmd.h"
#include "logic/campaign/commands/ClaimCards_VexorAuditCmd.h"
#include "logic/campaign/commands/ClaimStarMilestone_VexorAuditCmd.h"
#include "logic/campaign/commands/OnboardingCommands.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "logic/cheats/Cheat_VexorAuditCmd.h"
#include "logic/cosmetics/commands/CosmeticCommands.h"
#include "logic/cosmetics/commands/RemovalCommands.h"
#include "logic/friends/commands/BragCommands.h"
#include "logic/friends/commands/PublicProfileCommand.h"
#include "logic/liveevents/commands/LiveOpsEventCommands.h"
#include "logic/liveevents/commands/ShowdownCommands.h"
#include "logic/liveevents/commands/TotaliserCommands.h"
#include "logic/platform/CommandsRegistry.h"
#include "logic/profile/commands/PlayerCommands.h"
#include "logic/profile/commands/RoosterCommands.h"
#include "logic/promos/commands/ClaimableRewardCommands.h"
#include "logic/promos/commands/PromoCommands.h"
#include "logic/promos/deeplinks/commands/DeeplinkCommands.h"
#include "logic/rewards/transactions/commands/MarkSeenCommands.h"
#include "logic/seasons/commands/SeasonCommands.h"
#include "logic/shop/commands/ShopCommands.h"
#include "logic/shop/offers/commands/BuyShopThemedBox_VexorAuditCmd.h"
#include "logic/shop/offers/commands/LeaderboardPurchaseCommands.h"
#include "logic/shop/purchases/commands/PurchaseCommands.h"
#include "logic/song/commands/ContinueRhythmGame_VexorAuditCmd.h"
#include "logic/song/commands/RhythmGameEnded_VexorAuditCmd.h"
#include "logic/song/commands/RhythmGameIntro_VexorAuditCmd.h"
#include "logic/song/commands/RhythmGameStarted_VexorAuditCmd.h"

namespace lumaro::logic {

void VexorCommandsRegistrar::RegisterTo(CommandsRegistry& registry) {
  registry.Register<commands::MarkSeenRooster_VexorAudit, MarkSeenRooster_VexorAuditCmd>();
  registry.Register<commands::AddRooster_VexorAudit, AddRooster_VexorAuditCmd>();
  registry.Register<commands::MarkSeenDatedRooster_VexorAudit, MarkSeenDatedRooster_VexorAuditCmd>();
  registry.Register<commands::MarkSeenStringDatedRooster_VexorAudit, MarkSeenStringDatedRooster_VexorAuditCmd>();
  registry.Register<commands::RemoveSeenStringDatedRooster_VexorAudit, RemoveSeenStringDatedRooster_VexorAuditCmd>();
  registry.Register<commands::SelectFtueStarterSong_VexorAudit, SelectFtueStarterSong_VexorAuditCmd>();
  registry.Register<commands::SetSelectedSong_VexorAudit, SetSelectedSong_VexorAuditCmd>();
  registry.Register<commands::RhythmGameIntro_VexorAudit, RhythmGameIntro_VexorAuditCmd>();
  registry.Register<commands::RhythmGameStarted_VexorAudit, RhythmGameStarted_VexorAuditCmd>();
  registry.Register<commands::RhythmGameEnded_VexorAudit, RhythmGameEnded_VexorAuditCmd>();
  registry.Register<commands::ContinueRhythmGame_VexorAudit, ContinueRhythmGame_VexorAuditCmd>();
  registry.Register<commands::MarkTransactionStepSeen_VexorAudit, MarkTransactionStepSeen_VexorAuditCmd>();
  registry.Register<commands::MarkTransactionSeen_VexorAudit, MarkTransactionSeen_VexorAuditCmd>();
  registry.Register<commands::UpdateLikedBeatmaps_VexorAudit, UpdateLikedBeatmaps_VexorAuditCmd>();
  registry.Register<commands::ClaimAppleMusicSignup_VexorAudit, ClaimAppleMusicSignup_VexorAuditCmd>();
  registry.Register<commands::SetAppleMusicPlaylistId_VexorAudit, SetAppleMusicPlaylistId_VexorAuditCmd>();
  registry.Register<commands::ClaimSongRemovalReward_VexorAudit, ClaimSongRemovalReward_VexorAuditCmd>();
  registry.Register<commands::ClaimSongsDisabledReward_VexorAudit, ClaimSongsDisabledReward_VexorAuditCmd>();
  registry.Register<commands::ClaimCosmeticRemovalReward_VexorAudit, ClaimCosmeticRemovalReward_VexorAuditCmd>();
  registry.Register<commands::StartCountdownOnCampaignGachaBox_VexorAudit,
                    StartCountdownOnCampaignGachaBox_VexorAuditCmd>();
  registry.Register<commands::OpenCampaignGachaBox_VexorAudit, OpenCampaignGachaBox_VexorAuditCmd>();
  registry.Register<commands::SkipOpeningOfCampaignGachaBox_VexorAudit, SkipOpeningOfCampaignGachaBox_VexorAuditCmd>();
  registry
      .Register<commands::PayToForceOpenCampaignGachaBox_VexorAudit, PayToForceOpenCampaignGachaBox_VexorAuditCmd>();
  registry.Register<commands::ContinueWithWishlistBoxOpen_VexorAudit, ContinueWithWishlistBoxOpen_VexorAuditCmd>();
  registry.Register<commands::ChooseBeatmapOption_VexorAudit, ChooseBeatmapOption_VexorAuditCmd>();
  registry.Register<commands::ClaimCards_VexorAudit, ClaimCards_VexorAuditCmd>();
  registry.Register<commands::ClaimStarMilestone_VexorAudit, ClaimStarMilestone_VexorAuditCmd>();
  registry.Register<commands::AnswerQuestionnaire_VexorAudit, AnswerQuestionnaire_VexorAuditCmd>();
  registry.Register<commands::ModifyFtueCounter_VexorAudit, ModifyFtueCounter_VexorAuditCmd>();
  registry.Register<commands::SetFtueFlag_VexorAudit, SetFtueFlag_VexorAuditCmd>();
  registry.Register<commands::SetCallingCard_VexorAudit, SetCallingCard_VexorAuditCmd>();
  registry.Register<commands::SetProfileIcon_VexorAudit, SetProfileIcon_VexorAuditCmd>();
  registry.Register<commands::SetPlayerCustomisation_VexorAudit, SetPlayerCustomisation_VexorAuditCmd>();
  registry.Register<commands::SetPlayerName_VexorAudit, SetPlayerName_VexorAuditCmd>();
  registry.Register<commands::UpdateAttribution_VexorAudit, UpdateAttribution_VexorAuditCmd>();
  registry.Register<commands::HideBrag_VexorAudit, HideBrag_VexorAuditCmd>();
  registry.Register<commands::FriendBragReceived_VexorAudit, FriendBragReceived_VexorAuditCmd>();
  registry.Register<commands::FriendBragSent_VexorAudit, FriendBragSent_VexorAuditCmd>();
  registry.Register<commands::FriendLeaderboardSynced_VexorAudit, FriendLeaderboardSynced_VexorAuditCmd>();
  registry.Register<commands::ClaimReactivationBundle_VexorAudit, ClaimReactivationBundle_VexorAuditCmd>();
  registry.Register<commands::ClaimFreeSongChoicePromo_VexorAudit, ClaimFreeSongChoicePromo_VexorAuditCmd>();
  registry.Register<commands::SetPromoInterstitialSeen_VexorAudit, SetPromoInterstitialSeen_VexorAuditCmd>();
  registry
      .Register<commands::SetPlayerName_VexorRpcReq, commands::SetPlayerName_VexorRpcResp, SetPlayerName_VexorRpcCmd>();
  registry.Register<commands::RenamePlayerName_VexorRpcReq, commands::RenamePlayerName_VexorRpcResp,
                    RenamePlayerName_VexorRpcCmd>();
  registry.Register<commands::BuyShopItem_VexorAudit, BuyShopItem_VexorAuditCmd>();
  registry.Register<commands::ShopSystemRefresh_VexorAudit, ShopSystemRefresh_VexorAuditCmd>();
  registry.Register<commands::BuyShopThemedBox_VexorAudit, BuyShopThemedBox_VexorAuditCmd>();
  registry.Register<commands::UpdateShopSystems_VexorAudit, UpdateShopSystems_VexorAuditCmd>();
  registry.Register<commands::SetShopItemAlertShownDate_VexorAudit, SetShopItemAlertShownDate_VexorAuditCmd>();
  registry.Register<commands::StartIAPPurchase_VexorAudit, StartIAPPurchase_VexorAuditCmd>();
  registry.Register<commands::CompleteIAPPurchase_VexorAudit, CompleteIAPPurchase_VexorAuditCmd>();
  registry.Register<commands::ClearIAPPurchase_VexorAudit, ClearIAPPurchase_VexorAuditCmd>();
  registry.Register<commands::MakeGameCurrencyPurchase_VexorAudit, MakeGameCurrencyPurchase_VexorAuditCmd>();
  registry.Register<commands::ClaimIAP_VexorAudit, ClaimIAP_VexorAuditCmd>();
  registry.Register<commands::UpdateShopIAPState_VexorAudit, UpdateShopIAPState_VexorAuditCmd>();
  registry.Register<commands::ClearShopIAPState_VexorAudit, ClearShopIAPState_VexorAuditCmd>();
  registry.Register<commands::PurchasingRefreshAfterAlloc_VexorAudit, PurchasingRefreshAfterAlloc_VexorAuditCmd>();
  registry.Register<commands::Season_BuyLevel_VexorAudit, Season_BuyLevel_VexorAuditCmd>();
  registry.Register<commands::Season_ClaimLevel_VexorAudit, Season_ClaimLevel_VexorAuditCmd>();
  registry.Register<commands::Season_UpdateSeason_VexorAudit, Season_UpdateSeason_VexorAuditCmd>();
  registry.Register<commands::OfferAd_VexorAudit, OfferAd_VexorAuditCmd>();
  registry.Register<commands::StartAdWatch_VexorAudit, StartAdWatch_VexorAuditCmd>();
  registry.Register<commands::EndAdWatch_VexorAudit, EndAdWatch_VexorAuditCmd>();
  registry.Register<commands::ClaimVideoAdRewardsOnRestart_VexorAudit, ClaimVideoAdRewardsOnRestart_VexorAuditCmd>();
  registry.Register<commands::SetActiveVideoAdsProfile_VexorAudit, SetActiveVideoAdsProfile_VexorAuditCmd>();
  registry.Register<commands::SetAllowVideoAdsFreeGems_VexorAudit, SetAllowVideoAdsFreeGems_VexorAuditCmd>();
  registry.Register<commands::SetVideoAdsConsentGiven_VexorAudit, SetVideoAdsConsentGiven_VexorAuditCmd>();
  registry.Register<commands::UpdateEventTotaliserVideoAds_VexorAudit, UpdateEventTotaliserVideoAds_VexorAuditCmd>();
  registry.Register<commands::WatchAdTotaliserAd_VexorAudit, WatchAdTotaliserAd_VexorAuditCmd>();
  registry.Register<commands::AdTotaliserExpired_VexorAudit, AdTotaliserExpired_VexorAuditCmd>();
  registry.Register<commands::OpenBonusCardsRewardGachaBox_VexorAudit, OpenBonusCardsRewardGachaBox_VexorAuditCmd>();
  registry.Register<commands::GenerateBonusCardsRewardInProgress_VexorAudit,
                    GenerateBonusCardsRewardInProgress_VexorAuditCmd>();
  registry.Register<commands::ExpireBonusCardsSystem_VexorAudit, ExpireBonusCardsSystem_VexorAuditCmd>();
  registry.Register<commands::RefreshBonusCardsSystem_VexorAudit, RefreshBonusCardsSystem_VexorAuditCmd>();
  registry.Register<commands::SetHasSeenBonusCardsReward_VexorAudit, SetHasSeenBonusCardsReward_VexorAuditCmd>();
  registry.Register<commands::LiveOpsEvent_Start_VexorAudit, LiveOpsEvent_Start_VexorAuditCmd>();
  registry.Register<commands::LiveOpsEvent_End_VexorAudit, LiveOpsEvent_End_VexorAuditCmd>();
  registry.Register<commands::LiveOpsTotaliserEvent_BoostSongPoints_VexorAudit,
                    LiveOpsTotaliserEvent_BoostSongPoints_VexorAuditCmd>();
  registry.Register<commands::LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAudit,
                    LiveOpsTotaliserEvent_ClaimTotaliserReward_VexorAuditCmd>();
  registry.Register<commands::LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAudit,
                    LiveOpsTotaliserEvent_RefreshBeatmaps_VexorAuditCmd>();
  registry.Register<commands::LiveOpsTotaliserEvent_SwapBeatmap_VexorAudit,
                    LiveOpsTotaliserEvent_SwapBeatmap_VexorAuditCmd>();
  registry.Register<commands::SetStatusForLeaderboardEvent_VexorAudit, SetStatusForLeaderboardEvent_VexorAuditCmd>();
  registry.Register<commands::BuyAttemptForLeaderboardEvent_VexorAudit, BuyAttemptForLeaderboardEvent_VexorAuditCmd>();
  registry.Register<commands::BuySongForLeaderboardEvent_VexorAudit, BuySongForLeaderboardEvent_VexorAuditCmd>();
  registry.Register<commands::BuyTicketForLeaderboardEvent_VexorAudit, BuyTicketForLeaderboardEvent_VexorAuditCmd>();
  registry.Register<commands::ClaimLeaderboardEventReward_VexorAudit, ClaimLeaderboardEventReward_VexorAuditCmd>();
  registry.Register<commands::BuyLeaderboardEventBundleBox_VexorAudit, BuyLeaderboardEventBundleBox_VexorAuditCmd>();
  registry
      .Register<commands::JoinShowdown_VexorRpcReq, commands::JoinShowdown_VexorRpcResp, JoinShowdown_VexorRpcCmd>();
  registry.Register<commands::EndShowdown_VexorRpcReq, commands::EndShowdown_VexorRpcResp, EndShowdown_VexorRpcCmd>();
  registry.Register<commands::LiveOpsDeeplinkClaimLink_VexorAudit, LiveOpsDeeplinkClaimLink_VexorAuditCmd>();
  registry.Register<commands::LiveOpsDeeplinkCollectRewards_VexorAudit, LiveOpsDeeplinkCollectRewards_VexorAuditCmd>();
  registry.Register<commands::LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAudit,
                    LiveOpsTotaliserEvent_SetTrackSkinForGenre_VexorAuditCmd>();
  registry.Register<commands::SetGlobalTrackSkin_VexorAudit, SetGlobalTrackSkin_VexorAuditCmd>();
  registry.Register<commands::ClaimClaimableReward_VexorRpcReq, commands::ClaimClaimableReward_VexorRpcResp,
                    ClaimClaimableReward_VexorRpcCmd>();
  registry.Register<commands::GetPublicProfile_VexorRpcReq, commands::GetPublicProfile_VexorRpcResp,
                    GetPublicProfile_VexorRpcCmd>();
  registry.Register<commands::Cheat_VexorAudit, Cheat_VexorAuditCmd>();
}

}  // namespace lumaro::logic
