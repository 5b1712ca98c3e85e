#include "game/devtools/qa/ads/QAOverlayVideoAdsUnlockRequirements.h"

#include "game/app/GameObjectUtils.h"
#include "game/devtools/qa/ads/RequirementTexts.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/services/ads/VideoAdController.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/features/FeatureFlags.h"
#include "logic/features/ShopFlags.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/platform/VexorTime.h"
#include "logic/requirements/Requirements.h"
#include "logic/shop/ShopSystem.h"
#include "logic/utilities/UserDebugData.h"

namespace lumaro {

using Place = vantor::model::VideoAdInProgressType;
using Verdict = QAOverlayVideoAdsUnlockRequirements::Verdict;

void QAOverlayVideoAdsUnlockRequirements::Build(PanelRows rows) { list = rows; }

void QAOverlayVideoAdsUnlockRequirements::Refresh() {
  DestroyChildren(list->Area(), /*removeFromParent=*/true);
  const auto* profile = userVideoAds->ActiveVideoAdsProfile();
  list->Heading(Concat("Video Ad Profile: ", profile ? profile->id : "none"));
  AddGeneral();
  InstantiateRequirementsElement("Shop (Daily Gems)", Place::DailyFreeGems, DailyGems());
  InstantiateRequirementsElement("Bonus Cards", Place::BonusCards, BonusCards());
  InstantiateRequirementsElement(
      "Hard Gate (Watch Ad to Play Song)", Place::HardGateUnblock, {hardGates->CanWatchAdToUnblockNow()});
  InstantiateRequirementsElement("Ad Before Song", Place::StartSong, {userVideoAds->CanShowStartSongAd()});
  InstantiateRequirementsElement("Pre/Post Results", Place::Results, {userVideoAds->CanShowPostResultsAd()});
  InstantiateRequirementsElement(
      "Campaign Box Speedup", Place::SpeedupBoxUnlock, {userVideoAds->CanShowCampaignBoxSpeedupAd()});
  InstantiateRequirementsElement(
      "Continue Gameplay", Place::ContinueGameplay, {userVideoAds->CanShowContinueGameplayAd()});
  SetupLeaderboardEventElements();
  InstantiateRequirementsElement(
      "Daily Shuffle Extra Try", Place::SongChoiceEvent, {userVideoAds->CanShowSongChoiceEventAd()});
  InstantiateRequirementsElement(
      "Ad Totaliser", Place::AdTotaliser, {adTotaliser->ShouldShowAdTotaliser()},
      logic::ShopFlags(*featureFlags).AdTotaliserEnabled());
  SetupTotaliserEventElements();
}

void QAOverlayVideoAdsUnlockRequirements::InstantiateRequirementsElement(
    std::string_view name, Place place, const Verdict& verdict, std::optional<bool> featureFlag) {
  const VideoAdPlace settings = VideoAdPlace::Of(place, *userVideoAds);
  PanelRows row = list->Group();
  RequirementTexts::SetEnabledText(row, name, settings.Enabled);
  RequirementTexts::SetRequirementsText(row, settings.Requirement, *requirements, /*withPackage=*/true);
  if (featureFlag) RequirementTexts::SetFeatureFlagText(row, *featureFlag);
  RequirementTexts::SetCanShowText(row, verdict.canShow, verdict.whyNot);
  if (!verdict.info.empty()) row.Text(verdict.info);
}

void QAOverlayVideoAdsUnlockRequirements::AddGeneral() {
  const auto* profile = userVideoAds->ActiveVideoAdsProfile();
  Ptr<config::RequirementTemplate> requirement = profile ? profile->videoAdsUnlockedRequirement : nullptr;
  if (!requirement && gameConfig->VideoAdsSettings)
    requirement = gameConfig->VideoAdsSettings->fallbackVideoAdsUnlockedRequirement;
  const bool isSwitchedOn = logic::ShopFlags(*featureFlags).VideoAdsEnabled();
  PanelRows row = list->Group();
  RequirementTexts::SetEnabledText(row, "Ads Unlocked (General)", /*isEnabled=*/true);
  RequirementTexts::SetRequirementsText(row, requirement.get(), *requirements, /*withPackage=*/true);
  RequirementTexts::SetFeatureFlagText(row, isSwitchedOn);
  RequirementTexts::SetCanShowText(
      row, isSwitchedOn && videoAdController->IsInitialised() && requirements->IsRequirementsMet(requirement.get()));
}

Verdict QAOverlayVideoAdsUnlockRequirements::JudgeDailyGems(
    TimeSpan elapsed, TimeSpan cooldown, int timesPurchased, bool isAdAllowed) {
  if (elapsed < cooldown) return {false, "On cooldown."};
  if (timesPurchased < 1) return {false, "Collect free gems first."};
  if (timesPurchased > 1) return {false, "Gem Ad already watched today."};
  return {isAdAllowed};
}

Verdict QAOverlayVideoAdsUnlockRequirements::DailyGems() const {
  const auto* settings = userVideoAds->Settings(&config::VideoAdsProfileTemplate::shopSettings);
  const config::BasePurchasableTemplate* freeGems =
      gameConfig->ShopSettings ? gameConfig->ShopSettings->FreeGemsPurchasble() : nullptr;
  Verdict verdict;
  if (!settings || !freeGems) return verdict;
  const bool isAdAllowed =
      userVideoAds->IsAllowedToCollectFreeGemsThisSession() &&
      lumaroAdController->IsAdAvailableFor(Place::DailyFreeGems);
  for (const Ref<logic::LegacyShopItem>& item : shopSystem->GetCurrentShopItems()) {
    if (item->GetPurchasable() != freeGems) continue;
    const TimeSpan elapsed =
        vexorTime->ExecutionTimestamp() - item->ItemTO().LastPurchaseTime() +
        userDebugData->GetDebugCheatSkipTimespan();
    verdict = JudgeDailyGems(elapsed, settings->freeGemAdCooldown(), item->ItemTO().TimesPurchased, isAdAllowed);
  }
  return verdict;
}

Verdict QAOverlayVideoAdsUnlockRequirements::BonusCards() const {
  using State = logic::BonusCardsSystem::State;
  const State state = bonusCards->CurrentState();
  return {state == State::Active || state == State::Collectable, Concat("State: ", EnumName(state))};
}

void QAOverlayVideoAdsUnlockRequirements::SetupLeaderboardEventElements() {
  const auto* event = userLiveOpsEvents->FindAnyTyped<logic::LiveOpsLeaderboardEvent>();
  const std::string whyNot = event ? "" : "No leaderboard event running.";
  InstantiateRequirementsElement(
      "Liveops Leaderboard Event Extra Turn", Place::SongLeaderboardEventAttempt,
      {event && videoAdShowHelper->ReadyToWatchAdForSongLeaderboardEventExtraTurn(*event), whyNot});
  InstantiateRequirementsElement(
      "Liveops Leaderboard Event Prize Token", Place::SongLeaderboardEventBuyPrizeTokens,
      {event && videoAdShowHelper->ReadyToWatchAdForSongLeaderboardEventBuyToken(*event), whyNot});
}

void QAOverlayVideoAdsUnlockRequirements::SetupTotaliserEventElements() {
  const auto* event = userLiveOpsEvents->FindAnyTyped<logic::LiveOpsTotaliserEvent>();
  const auto* settings = userVideoAds->Settings(&config::VideoAdsProfileTemplate::liveOpsTotaliserEventSettings);
  Verdict points{.whyNot = "No totaliser event running."};
  Verdict swap = points;
  if (event) {
    auto watched = [](int count, int most) { return Concat("Watched this refresh: ", count, "/", most); };
    points = {event->CanBoostByVideoAd(), "",
              watched(event->Data().bonusPointAdsViewedSinceSongRefresh,
                      settings ? settings->numBonusPointAdsPerSongRefresh : 0)};
    swap = {event->CanShowSongSwapAd(), "",
            watched(event->Data().songSwapAdsViewedSinceSongRefresh,
                    settings ? settings->numSongSwapAdsPerSongRefresh : 0)};
  }
  const bool flag = featureFlags->LiveOpsTotaliserEvent();
  InstantiateRequirementsElement("Event Totaliser - Bonus Points", Place::TotaliserEventSongPtsBoost, points, flag);
  InstantiateRequirementsElement("Event Totaliser - Song Swap", Place::TotaliserEventSongReroll, swap, flag);
}

}  // namespace lumaro
