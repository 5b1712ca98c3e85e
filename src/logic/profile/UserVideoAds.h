#pragma once
#include "logic/analytics/IVexorAnalytics.h"
#include "logic/profile/BaseSubProfile.h"
#include "logic/utilities/CounterIntervalSystem.h"
#include "model/config/ads.h"
#include "model/config/common.h"
#include "model/vantor.model/ads.h"

namespace lumaro::logic {

class Requirements;
class VantorTime;
using model::VideoAdInProgressType;

// The ads that the player may watch and has watched. The player's ads profile defines where ads are offered, and how
// often. A place without settings shows no ads.
class UserVideoAds final : public Object {
 public:
  using Profile = config::VideoAdsProfileTemplate;
  using InProgress = model::VideoAdInProgressTO;
  using IntervalState = model::CounterIntervalStateTO;
  using IntervalSettings = config::CounterIntervalTemplate;

  void OnInjected() override;
  model::VideoAdsTO& Data() const { return *data; }
  void Cmd_OnSessionStarted();

  Profile* ActiveVideoAdsProfile() const { return data->ActiveVideoAdsProfile(); }
  template <class T> const T* Settings(Ptr<T> Profile::* place) const {  // null if this place shows no ads
    const Profile* profile = ActiveVideoAdsProfile();
    return profile ? (profile->*place).get() : nullptr;
  }
  void PopulateAdProfileAnalytics(VexorAnalyticEvent& event) const;

  // ---- The current ad. It is stored: a player who closes the game during an ad gets the reward at the next start.
  const InProgress& AdInProgress() const { return *data->VideoAdInProgress; }
  bool IsAdInProgress() const { return AdInProgress().WatchType != VideoAdInProgressType::None; }
  bool HasEnoughTimePassedToProcessAdInProgress() const;
  void PopulateInProgressAnalyticParams(VexorAnalyticEvent& event) const;
  void Cmd_SetAdInProgress(Ptr<InProgress> ad) { data->VideoAdInProgress = std::move(ad); }
  void Cmd_SetAdNotProgress();

  // ---- Places with a limited number of ads. The Cmd_ functions count one ad, and return false if it was not allowed.
  bool CanShowPostResultsAd() const { return CanShow(&Profile::resultsSettings, data->ResultsAdIntervalState); }
  bool CanShowStartSongAd() const { return CanShow(&Profile::startSongSettings, data->StartSongAdIntervalState); }
  bool CanShowContinueGameplayAd() const {
    return CanShow(&Profile::continueGameplaySettings, data->ContinueGameplayAdIntervalState);
  }
  bool CanShowCampaignBoxSpeedupAd() const {
    return CanShow(&Profile::boxSpeedupSettings, data->CampaignBoxSpeedupAdIntervalState);
  }
  bool Cmd_PostResultsAdWatched() { return Cmd_Watched(&Profile::resultsSettings, data->ResultsAdIntervalState); }
  bool Cmd_StartSongAdWatched() { return Cmd_Watched(&Profile::startSongSettings, data->StartSongAdIntervalState); }
  bool Cmd_ContinueGameplayAdWatched();
  bool Cmd_CampaignBoxSpeedupAdWatched();
  bool CanShowBasedOnInterval(const IntervalState* state, const IntervalSettings* settings) const;
  bool Cmd_UpdatedBasedOnInterval(IntervalState& state, const IntervalSettings* settings);
  bool IsRequirementsMet(config::RequirementTemplate* requirement) const;
  // Opening the box must take long enough.
  bool CampaignBoxSpeedupRequirementsPass(const config::GachaBoxTemplate* box) const;
  bool CanShowSongChoiceEventAd() const;  // depends only on the settings, not on whether a shuffle event is running

  // ---- Continuing after a fail, once, for an ad
  bool ContinueGameplayForFreeAvailable() const { return data->continueGameplayForFreeAvailable; }
  void Cmd_UseContinueGameplayForFree() { data->continueGameplayForFreeAvailable = false; }
  std::optional<bool> GetContinueGameplayOverride(config::BeatmapVariantType type) const;

  // ---- Gems for an ad in the shop
  bool IsAllowedToCollectFreeGemsThisSession() const { return data->AllowFreeAdGemsThisSession; }
  bool HasTimePassedToCancelFreeGemsCollection() const;
  void Cmd_SetIsAllowedToCollectFreeGemsThisSession(bool allowed);

  // ---- Counts of watched ads
  struct AdDataOverPeriod {
    int numberOfAdsOffered = 0, numberOfAdsWatched = 0, activeSessions = 0;
  };
  int NumberOfAdsWatchedTotal() const {
    return data->NumberOfInterstitialAdsWatchedTotal + data->NumberOfRewardedAdsWatchedTotal;
  }
  // With dayOffset 0, the period ends today.
  AdDataOverPeriod GetAdDataOverPeriod(int dayDuration, int dayOffset) const;
  static float CalculateAverageOverPeriod(int value, int dayDuration, int activeSessions, config::AverageType type);
  void Cmd_IncrementAdsOffered();
  void Cmd_IncrementAdsWatched(config::VideoAdType type);

 private:
  template <class T> bool CanShow(Ptr<T> Profile::* place, const Ptr<IntervalState>& state) const {
    const T* settings = Settings(place);
    return settings && IsRequirementsMet(settings->canShowRequirement.get()) &&
           CanShowBasedOnInterval(state.get(), settings->cooldownSettings.get());
  }
  template <class T> bool Cmd_Watched(Ptr<T> Profile::* place, const Ptr<IntervalState>& state) {
    const T* settings = Settings(place);
    return settings && Cmd_UpdatedBasedOnInterval(*state, settings->cooldownSettings.get());
  }
  Ptr<model::WatchedAdsInfoTO> NewDay(int count) const;
  void BringHistoryToToday();

  Inject<CounterIntervalSystem> intervals;
  Inject<GameConfig> gameConfig;
  Inject<MyProfileTO> profileTO;
  Inject<Requirements> requirements;
  Inject<VantorTime> time;
  Ptr<model::VideoAdsTO> data;
};

}  // namespace lumaro::logic
