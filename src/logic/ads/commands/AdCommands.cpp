#include "logic/ads/commands/AdCommands.h"

#include "core/objects/EnumName.h"
#include "data/ProtoInput.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/features/ShopFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/IVexorEventDispatcher.h"
#include "logic/platform/Require.h"
#include "logic/shop/UserShopItems.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro::logic {

static Ref<VexorAnalyticEvent> Describe(const char* name, const UserVideoAds& ads, const AdTotaliserSystem& totaliser) {
  auto event = New<VexorAnalyticEvent>(name);
  ads.PopulateInProgressAnalyticParams(*event);
  ads.PopulateAdProfileAnalytics(*event);
  if (ads.AdInProgress().WatchType == VideoAdInProgressType::AdTotaliser) totaliser.AddAdTotaliserAnalytics(*event);
  return event;
}

VexorResult StartAdWatch_VexorAuditCmd::Execute(const commands::StartAdWatch_VexorAudit& audit) {
  Require(audit.AdInProgress, ErrorCodes::VideoAd_NoAd, "StartAdWatch with null AdInProgress");
  Require(audit.AdInProgress->WatchType != VideoAdInProgressType::None, ErrorCodes::VideoAd_NoWatchType,
          "StartAdWatch with WatchType of None");
  Ptr<UserVideoAds::InProgress> ad = DeepCopy(*audit.AdInProgress);
  ad->set_Time(time->Timestamp());
  ads->Cmd_SetAdInProgress(ad);
  if (analytics->Enabled) analytics->Track(Describe(AnalyticsNames::AdStartEvent, *ads, *totaliser));
  events->Dispatch(StartedWatchingAdEvent{ad->WatchType});
  return VexorResult::CreateSuccess();
}

VexorResult EndAdWatch_VexorAuditCmd::Execute(const commands::EndAdWatch_VexorAudit& audit) {
  Require(ads->IsAdInProgress(), ErrorCodes::VideoAd_NotInProgress, "EndAdWatch but not in progress");
  VideoAdInProgressType type = ads->AdInProgress().WatchType;
  if (analytics->Enabled) {
    auto event = Describe(AnalyticsNames::AdCompleteEvent, *ads, *totaliser);
    event->Add(AnalyticsNames::Ad_Watch_Reward_Success, audit.adWasRewarded);
    analytics->Track(event);
  }
  events->Dispatch(EndedWatchingAdEvent{type});
  Ref<Transaction> transaction;
  if (audit.adWasRewarded) {
    ads->Cmd_IncrementAdsWatched(ads->AdInProgress().VideoAdType);
    transaction = rewards->Cmd_Give();
  }
  events->Dispatch(VideoAdWatchResultEvent{type, transaction});
  ads->Cmd_SetAdNotProgress();
  return VexorResult::CreateSuccess();
}

VexorResult SetActiveVideoAdsProfile_VexorAuditCmd::Execute(
    const commands::SetActiveVideoAdsProfile_VexorAudit& audit) {
  Require(ShopFlags(*featureFlags).VideoAdsEnabled(), ErrorCodes::VideoAds_NotEnabled,
          "Error setting video ad profile when video ads not enabled");
  const auto labelOf = [](const UserVideoAds::Profile* profile) { return profile ? profile->id : "[NULL]"; };
  const auto chosen = profiles->DetermineVideoAdsProfile();
  Require(audit.profile() == chosen.Profile, ErrorCodes::VideoAds_OtherProfile, "Error setting video ad profile to ",
          labelOf(audit.profile()), " server thinks it should be ", labelOf(chosen.Profile));
  profiles->Cmd_SetVideoAdsProfile(chosen);
  return VexorResult::CreateSuccess();
}

VexorResult SetAllowVideoAdsFreeGems_VexorAuditCmd::Execute(
    const commands::SetAllowVideoAdsFreeGems_VexorAudit& audit) {
  if (audit.allowVideoAdsFreeGems) {
    Require(audit.shopItemTemplate(), ErrorCodes::VideoAd_NoItem, "Null ShopItemTemplate.");
    Require(shopItems->GetItem(audit.shopItemTemplate()), ErrorCodes::VideoAd_ItemNotInShop,
            "ShopItemTemplate not in UserShopItems");
  }
  ads->Cmd_SetIsAllowedToCollectFreeGemsThisSession(audit.allowVideoAdsFreeGems);
  return VexorResult::CreateSuccess();
}

VexorResult SetVideoAdsConsentGiven_VexorAuditCmd::Execute(const commands::SetVideoAdsConsentGiven_VexorAudit& audit) {
  if (ads->Data().AgeProvidedState == audit.videoAdsConsentGiven)
    Logger::WarnCh("VideoAds", ErrorCodes::VideoAds_ConsentAlreadySet,
                   "Setting an age consent value that has already been set in the profile.");
  ads->Data().AgeProvidedState = audit.videoAdsConsentGiven;
  return VexorResult::CreateSuccess();
}

// ---- Ad totaliser and bonus cards

VexorResult WatchAdTotaliserAd_VexorAuditCmd::Execute(const commands::WatchAdTotaliserAd_VexorAudit&) {
  const std::string why = totaliser->WhyNoAd();
  Require(why.empty(), ErrorCodes::AdTotaliserInInvalidState, why);
  totaliser->Cmd_AdWatched();
  return VexorResult::CreateSuccess();
}

VexorResult AdTotaliserExpired_VexorAuditCmd::Execute(const commands::AdTotaliserExpired_VexorAudit&) {
  if (!totaliser->ShouldShowAdTotaliser())
    Logger::ErrorCh(
        "VideoAds", ErrorCodes::AdTotaliserInInvalidState, "Ad totaliser is in invalid state - cannot be shown.");
  if (totaliser->CurrentTotaliser() &&
      totaliser->NumberOfAdsWatchedInCurrentTotaliser() >= totaliser->TotalAdCountRequired())
    Logger::ErrorCh("VideoAds", ErrorCodes::AdTotaliserInInvalidState,
                    "Ad totaliser is in invalid state - ads watched cannot exceed total count required.");
  totaliser->Cmd_MoveToNextTotaliser();
  events->Dispatch(AdTotaliserUpdatedEvent{});
  return VexorResult::CreateSuccess();
}

VexorResult GenerateBonusCardsRewardInProgress_VexorAuditCmd::Execute(
    const commands::GenerateBonusCardsRewardInProgress_VexorAudit&) {
  Require(!bonusCards->BoxInProgress() || bonusCards->HasUselessBox(), ErrorCodes::BonusCards_AlreadyInProgress,
          "There is already a collectable in progress");
  Require(bonusCards->CurrentState() == BonusCardsSystem::State::Collectable, ErrorCodes::BonusCards_NotCollectable,
          "Not in the correct state for collecting: ", EnumName(bonusCards->CurrentState()));
  bonusCards->Cmd_GenerateCollectable();
  return VexorResult::CreateSuccess();
}

VexorResult ExpireBonusCardsSystem_VexorAuditCmd::Execute(const commands::ExpireBonusCardsSystem_VexorAudit& audit) {
  if (audit.skipped && ShopFlags(*featureFlags).UseAdBonusCardSkipCooldown()) bonusCards->Cmd_SkippedBonusCardsSystem();
  else bonusCards->Cmd_ExpireBonusCardsSystem();
  bonusCards->Cmd_RefreshBonusCardsRewardState();
  if (bonusCards->CanChangeToCollectable()) bonusCards->Cmd_SetHasSeenBonusCardsReward();
  return VexorResult::CreateSuccess();
}

VexorResult SetHasSeenBonusCardsReward_VexorAuditCmd::Execute(const commands::SetHasSeenBonusCardsReward_VexorAudit&) {
  Require(bonusCards->CanChangeToCollectable(), ErrorCodes::BonusCards_NotYet,
          "Bonus Cards State Not Correct for seeing collection:", EnumName(bonusCards->CurrentState()),
          " Plays:", ads->Data().BonusCardsSongEndCount);
  bonusCards->Cmd_SetHasSeenBonusCardsReward();
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
