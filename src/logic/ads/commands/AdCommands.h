/*
 * Brings ad activity into the game rules as commands: an ad is offered, started and ended, ad
 * settings change, and the ad totaliser and bonus cards move on. Each command class is tied by its
 * template argument to one audit struct, which is the input of Execute, and works on state held by
 * injected systems. The short commands act inline by calling one system or setting one flag, and
 * the others only declare Execute here. UserVideoAds is the state that several commands share, so
 * a change to it can affect more than one of them.
 */
#pragma once
#include "logic/ads/AdRewards.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/platform/Commands.h"
#include "logic/profile/VideoAdsProfileSystem.h"
#include "model/vantor.commands/ads.h"
#include "model/vantor.commands/events.h"

namespace lumaro::logic {

// Declared only, since this header needs the name just for an Inject member. Code that calls into
// the shop items must include the full type.
class UserShopItems;

struct StartedWatchingAdEvent {
  VideoAdInProgressType WatchType = VideoAdInProgressType::None;
};
struct EndedWatchingAdEvent {
  VideoAdInProgressType WatchType = VideoAdInProgressType::None;
};
struct VideoAdWatchResultEvent {
  VideoAdInProgressType WatchType = VideoAdInProgressType::None;
  Ref<logic::Transaction> Transaction;  // null if there is nothing to show
};

// ---- An ad is offered, started and ended. Only these commands tell the rules about it.

class OfferAd_VexorAuditCmd final : public AuditCommand<commands::OfferAd_VexorAudit> {
  // Execute is private here because a class defaults to private. Access is checked against the
  // type named at the call, so code runs it through the AuditCommand base and not through this
  // class.
  VexorResult Execute(const commands::OfferAd_VexorAudit&) override {
    // One increment for each execution. Nothing here recognises a repeated offer, so running the
    // command twice makes two calls.
    ads->Cmd_IncrementAdsOffered();
    return {};
  }
  Inject<UserVideoAds> ads;
};

// Holds the clock but no AdRewards, whereas EndAdWatch_VexorAuditCmd holds AdRewards but no clock.
// Both work with the same totaliser and ad state.
class StartAdWatch_VexorAuditCmd final : public AuditCommand<commands::StartAdWatch_VexorAudit> {
 public:
  VexorResult Execute(const commands::StartAdWatch_VexorAudit& audit) override;

 private:
  Inject<AdTotaliserSystem> totaliser;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<UserVideoAds> ads;
  Inject<VantorTime> time;
};

class EndAdWatch_VexorAuditCmd final : public AuditCommand<commands::EndAdWatch_VexorAudit> {
 public:
  VexorResult Execute(const commands::EndAdWatch_VexorAudit& audit) override;

 private:
  Inject<AdRewards> rewards;
  Inject<AdTotaliserSystem> totaliser;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<UserVideoAds> ads;
};

// The rewards were given at the session's start, so this command changes nothing more.
class ClaimVideoAdRewardsOnRestart_VexorAuditCmd final
    : public AuditCommand<commands::ClaimVideoAdRewardsOnRestart_VexorAudit> {
  VexorResult Execute(const commands::ClaimVideoAdRewardsOnRestart_VexorAudit&) override { return {}; }
};

// ---- Settings for ads

class SetActiveVideoAdsProfile_VexorAuditCmd final
    : public AuditCommand<commands::SetActiveVideoAdsProfile_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetActiveVideoAdsProfile_VexorAudit& audit) override;

 private:
  Inject<FeatureFlags> featureFlags;
  Inject<VideoAdsProfileSystem> profiles;
};

// Needs the shop items as well as the ad state, unlike the consent command below, which has only
// the ad state to work on.
class SetAllowVideoAdsFreeGems_VexorAuditCmd final
    : public AuditCommand<commands::SetAllowVideoAdsFreeGems_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetAllowVideoAdsFreeGems_VexorAudit& audit) override;

 private:
  Inject<UserShopItems> shopItems;
  Inject<UserVideoAds> ads;
};

class SetVideoAdsConsentGiven_VexorAuditCmd final : public AuditCommand<commands::SetVideoAdsConsentGiven_VexorAudit> {
  VexorResult Execute(const commands::SetVideoAdsConsentGiven_VexorAudit& audit) override;
  Inject<UserVideoAds> ads;
};

class UpdateEventTotaliserVideoAds_VexorAuditCmd final
    : public AuditCommand<commands::UpdateEventTotaliserVideoAds_VexorAudit> {
  // Can only clear the flag: the audit is ignored and no path sets it to true. Running the command
  // again leaves the flag false.
  VexorResult Execute(const commands::UpdateEventTotaliserVideoAds_VexorAudit&) override {
    ads->Data().TotaliserEventBoosterVideoAdOffered = false;
    return {};
  }
  Inject<UserVideoAds> ads;
};

// ---- Ad totaliser and bonus cards

class WatchAdTotaliserAd_VexorAuditCmd final : public AuditCommand<commands::WatchAdTotaliserAd_VexorAudit> {
  VexorResult Execute(const commands::WatchAdTotaliserAd_VexorAudit&) override;
  Inject<AdTotaliserSystem> totaliser;
};

// Has an event dispatcher beside the totaliser, which WatchAdTotaliserAd_VexorAuditCmd lacks.
class AdTotaliserExpired_VexorAuditCmd final : public AuditCommand<commands::AdTotaliserExpired_VexorAudit> {
  VexorResult Execute(const commands::AdTotaliserExpired_VexorAudit&) override;
  Inject<AdTotaliserSystem> totaliser;
  Inject<IVexorEventDispatcher> events;
};

class OpenBonusCardsRewardGachaBox_VexorAuditCmd final
    : public AuditCommand<commands::OpenBonusCardsRewardGachaBox_VexorAudit> {
  VexorResult Execute(const commands::OpenBonusCardsRewardGachaBox_VexorAudit& audit) override {
    // ChoiceIndex is passed on unchanged, and whatever Cmd_OpenBonusCards returns becomes the
    // result of this command. The other inline commands here return an empty result instead.
    return rewards->Cmd_OpenBonusCards(audit.ChoiceIndex);
  }
  Inject<AdRewards> rewards;
};

class GenerateBonusCardsRewardInProgress_VexorAuditCmd final
    : public AuditCommand<commands::GenerateBonusCardsRewardInProgress_VexorAudit> {
 public:
  VexorResult Execute(const commands::GenerateBonusCardsRewardInProgress_VexorAudit&) override;

 private:
  Inject<BonusCardsSystem> bonusCards;
};

// Takes the feature flags too, while the refresh command below calls its system without looking at
// a flag.
class ExpireBonusCardsSystem_VexorAuditCmd final : public AuditCommand<commands::ExpireBonusCardsSystem_VexorAudit> {
  VexorResult Execute(const commands::ExpireBonusCardsSystem_VexorAudit& audit) override;
  Inject<BonusCardsSystem> bonusCards;
  Inject<FeatureFlags> featureFlags;
};

class RefreshBonusCardsSystem_VexorAuditCmd final : public AuditCommand<commands::RefreshBonusCardsSystem_VexorAudit> {
  VexorResult Execute(const commands::RefreshBonusCardsSystem_VexorAudit&) override {
    // The system works out the new state from its own data, as the audit isn't handed to it.
    bonusCards->Cmd_RefreshBonusCardsRewardState();
    return {};
  }
  Inject<BonusCardsSystem> bonusCards;
};

class SetHasSeenBonusCardsReward_VexorAuditCmd final
    : public AuditCommand<commands::SetHasSeenBonusCardsReward_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetHasSeenBonusCardsReward_VexorAudit&) override;

 private:
  Inject<BonusCardsSystem> bonusCards;
  Inject<UserVideoAds> ads;
};

}  // namespace lumaro::logic
