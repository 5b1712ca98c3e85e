#include "logic/profile/UserVideoAds.h"

#include "core/objects/EnumName.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/requirements/ComparisonUtils.h"
#include "logic/requirements/Requirements.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

static constexpr int kNotLoggedIn = -1;  // marks a day on which the game was not started

void UserVideoAds::OnInjected() {
  data = EnsureRecord(profileTO->videoAds, profileTO->Root());
  if (!data->VideoAdInProgress) Cmd_SetAdNotProgress();
  for (auto state :
       {&model::VideoAdsTO::ResultsAdIntervalState, &model::VideoAdsTO::ContinueGameplayAdIntervalState,
        &model::VideoAdsTO::CampaignBoxSpeedupAdIntervalState, &model::VideoAdsTO::StartSongAdIntervalState})
    EnsureRecord((*data).*state, profileTO->Root());
}

void UserVideoAds::Cmd_OnSessionStarted() {
  for (auto& state : {data->ResultsAdIntervalState, data->ContinueGameplayAdIntervalState,
                      data->CampaignBoxSpeedupAdIntervalState, data->StartSongAdIntervalState})
    CounterIntervalSystem::Cmd_SessionStarted(*state);
  data->continueGameplayForFreeAvailable = data->TotaliserEventBoosterVideoAdOffered = false;
  BringHistoryToToday();
}

void UserVideoAds::PopulateAdProfileAnalytics(VexorAnalyticEvent& event) const {
  event.Add(AnalyticsNames::AdProfile, ActiveVideoAdsProfile() ? ActiveVideoAdsProfile()->id : "");
}

// ---- The current ad

void UserVideoAds::Cmd_SetAdNotProgress() {
  data->VideoAdInProgress = New<InProgress>(profileTO->Root());
  data->VideoAdInProgress->WatchType = VideoAdInProgressType::None;
}

bool UserVideoAds::HasEnoughTimePassedToProcessAdInProgress() const {
  TimeSpan needed =
      gameConfig->VideoAdsSettings
          ? gameConfig->VideoAdsSettings->TimeToPassAfterAdStartToRewardOnNewSession()
          : TimeSpan();
  return time->Timestamp() >= AdInProgress().Time() + needed;
}

void UserVideoAds::PopulateInProgressAnalyticParams(VexorAnalyticEvent& event) const {
  const InProgress& ad = AdInProgress();
  event.Add(AnalyticsNames::Ad_Placement, std::string(EnumName(ad.WatchType)))
      .Add(AnalyticsNames::Ad_Type, ad.VideoAdType == config::VideoAdType::Interstitial ? "Interstitial" : "Rewarded");
  if (const config::ShopItemTemplate* gems = ad.FreeGemsShopItemTemplate()) {
    event.Add(AnalyticsNames::Ad_Reward, gems->idLabel);
    return;
  }
  if (const config::CampaignGachaBoxSlotTemplate* slot = ad.CampaignBoxSpeedupSlot()) {
    if (profileTO->campaignGachaBoxSlots)
      for (const model::CampaignGachaBoxSlotTO& mine : profileTO->campaignGachaBoxSlots->slots)
        if (mine.template_id == slot->id && mine.gachaBox && mine.gachaBox->box())
          event.Add(AnalyticsNames::Ad_Reward, mine.gachaBox->box()->idLabel);
    return;
  }
  const model::GachaBoxTO* cards =
      ad.WatchType == VideoAdInProgressType::BonusCards ? data->BonusCardsGachaBoxInProgress.get() : nullptr;
  std::size_t chosen = std::size_t(std::max(0, ad.BonusCardsSelectionIndex));
  if (cards && cards->cardSelection && chosen < cards->cardSelection->cardOptions.size())
    if (const config::CardTemplate* card = cards->cardSelection->cardOptions[chosen].card())
      event.Add(AnalyticsNames::Ad_Reward, card->idLabel);
}

// ---- Places that offer ads

bool UserVideoAds::IsRequirementsMet(config::RequirementTemplate* requirement) const {
  return requirements->IsRequirementsMet(requirement);
}

bool UserVideoAds::CanShowBasedOnInterval(const IntervalState* state, const IntervalSettings* settings) const {
  return settings && intervals->CalculateAvailableAtTime(state, *settings, time->Timestamp());
}

bool UserVideoAds::Cmd_UpdatedBasedOnInterval(IntervalState& state, const IntervalSettings* settings) {
  return CanShowBasedOnInterval(&state, settings) && intervals->Cmd_IncreaseCount(state, *settings, time->Timestamp());
}

bool UserVideoAds::Cmd_ContinueGameplayAdWatched() {
  if (!Settings(&Profile::continueGameplaySettings)) return false;
  Cmd_Watched(&Profile::continueGameplaySettings, data->ContinueGameplayAdIntervalState);
  return data->continueGameplayForFreeAvailable = true;
}

static const config::VideoAdsCampaignBoxSpeedupGlobalSettings* SpeedupSettings(const GameConfig& config) {
  return config.VideoAdsSettings ? config.VideoAdsSettings->campaignBoxSpeedupGlobalSettings.get() : nullptr;
}

bool UserVideoAds::Cmd_CampaignBoxSpeedupAdWatched() {
  return SpeedupSettings(*gameConfig) &&
         Cmd_Watched(&Profile::boxSpeedupSettings, data->CampaignBoxSpeedupAdIntervalState);
}

bool UserVideoAds::CampaignBoxSpeedupRequirementsPass(const config::GachaBoxTemplate* box) const {
  const auto* speedup = SpeedupSettings(*gameConfig);
  const auto* place = Settings(&Profile::boxSpeedupSettings);
  return box && speedup && place && place->enabled && IsRequirementsMet(place->canShowRequirement.get()) &&
         ComparisonUtils::Compare(
             speedup->boxDurationToShowOnComparer, box->CampaignBoxCountdownDuration(), speedup->boxDurationToShowOn());
}

bool UserVideoAds::CanShowSongChoiceEventAd() const {
  const auto* place = Settings(&Profile::songChoiceEventSettings);
  return place && IsRequirementsMet(place->canShowRequirement.get()) && place->maxExtraTriesPerEvent > 0;
}

std::optional<bool> UserVideoAds::GetContinueGameplayOverride(config::BeatmapVariantType type) const {
  if (const auto* place = Settings(&Profile::continueGameplaySettings))
    for (const auto* variant : place->beatmapVariantSets())
      if (variant && variant->beatmapVariantType == type) return variant->enabled;
  return {};
}

bool UserVideoAds::HasTimePassedToCancelFreeGemsCollection() const {
  const auto* shop = Settings(&Profile::shopSettings);
  return time->Timestamp() >= data->FreeGemsSessionStartTime() + (shop ? shop->freeGemAdSessionExpiry() : TimeSpan());
}

void UserVideoAds::Cmd_SetIsAllowedToCollectFreeGemsThisSession(bool allowed) {
  data->AllowFreeAdGemsThisSession = allowed;
  if (allowed) data->set_FreeGemsSessionStartTime(time->Timestamp());
}

// ---- The history, with one entry for each of the last days; today is the last one

Ptr<model::WatchedAdsInfoTO> UserVideoAds::NewDay(int count) const {
  auto day = New<model::WatchedAdsInfoTO>(profileTO->Root());
  day->numberOfAdsOffered = day->numberOfAdsWatched = day->numberOfInterstitialAdsWatched =
      day->numberOfRewardedAdsWatched = count;
  return day;
}

void UserVideoAds::BringHistoryToToday() {
  auto& days = data->AdsWatchedAndOfferedOverPeriod;
  std::size_t wanted = std::size_t(
      std::max(0, gameConfig->VideoAdsSettings ? gameConfig->VideoAdsSettings->numberOfDaysToSaveWatchedAdData : 0));
  while (days.size() > wanted) days.RemoveAt(0);
  while (days.size() < wanted) days.Insert(0, NewDay(kNotLoggedIn));

  if (days.empty()) return;

  const DateTime lastOffer = data->LastAdOfferedTime();
  const bool wasNeverOffered = data->LastAdOfferedTimeMsecs == 0 || lastOffer == DateTime();
  const auto dayOf = [](DateTime when) { return when.StartOfDay().Ticks() / TimeSpan::kTicksPerDay; };
  std::int64_t passed = wasNeverOffered ? 1 : dayOf(time->Timestamp()) - dayOf(lastOffer);
  if (passed < 1) return;
  for (std::int64_t left = std::min(passed, std::int64_t(wanted)); left > 0; --left) {
    days.RemoveAt(0);
    days.Add(NewDay(left == 1 ? 0 : kNotLoggedIn));
  }
  data->set_LastAdOfferedTime(time->Timestamp());
}

void UserVideoAds::Cmd_IncrementAdsOffered() {
  BringHistoryToToday();
  auto& days = data->AdsWatchedAndOfferedOverPeriod;
  if (days.empty()) return;
  ++days[days.size() - 1].numberOfAdsOffered;
  data->set_LastAdOfferedTime(time->Timestamp());
}

void UserVideoAds::Cmd_IncrementAdsWatched(config::VideoAdType type) {
  BringHistoryToToday();
  bool isInterstitial = type == config::VideoAdType::Interstitial;

  auto& days = data->AdsWatchedAndOfferedOverPeriod;
  if (days.empty()) return;
  model::WatchedAdsInfoTO& today = days[days.size() - 1];
  ++today.numberOfAdsWatched;
  ++(isInterstitial ? data->NumberOfInterstitialAdsWatchedTotal : data->NumberOfRewardedAdsWatchedTotal);
  ++(isInterstitial ? today.numberOfInterstitialAdsWatched : today.numberOfRewardedAdsWatched);
}

UserVideoAds::AdDataOverPeriod UserVideoAds::GetAdDataOverPeriod(int dayDuration, int dayOffset) const {
  AdDataOverPeriod sum;
  const auto& days = data->AdsWatchedAndOfferedOverPeriod;
  int end = int(days.size()) - dayOffset;
  for (int i = std::max(0, end - dayDuration); i < std::min(end, int(days.size())); ++i) {
    const model::WatchedAdsInfoTO& day = days[std::size_t(i)];
    if (day.numberOfAdsOffered == kNotLoggedIn) continue;
    ++sum.activeSessions;
    sum.numberOfAdsOffered += day.numberOfAdsOffered;
    sum.numberOfAdsWatched += day.numberOfAdsWatched;
  }
  return sum;
}

float UserVideoAds::CalculateAverageOverPeriod(
    int value, int dayDuration, int activeSessions, config::AverageType type) {
  int days = type == config::AverageType::activeSessionAverage && activeSessions > 0 ? activeSessions : dayDuration;
  return days > 0 ? float(value) / float(days) : 0;
}

}  // namespace lumaro::logic
