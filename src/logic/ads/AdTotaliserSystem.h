#pragma once
#include "logic/ads/UserVideoAds.h"
#include "model/config/events.h"

namespace lumaro::logic {

class FeatureFlags;
class GachaBoxSystem;
class IRewardSystem;
class IVexorEventDispatcher;

struct AdTotaliserUpdatedEvent {};

// A ladder of presents for watching ads, with a song at its top. When it is climbed or has run out, the next one
// follows after a pause; the last one comes again and again.
class AdTotaliserSystem final : public Object {
 public:
  using Totaliser = config::TotaliserTemplate;
  using Reward = model::TotaliserRewardTO;
  enum class AdTotaliserState { Disabled = 0, Active = 1, Expired = 2, OnCooldown = 3 };

  model::AdTotaliserTO* Data() const { return profileTO->adTotaliser.get(); }
  Totaliser* CurrentTotaliser() const {
    return Data() ? GetTotaliserTemplate(Data()->activeVideoAdsProfileId, Data()->profileTotaliserIndex) : nullptr;
  }
  bool AdTotaliserEnabled() const;
  AdTotaliserState GetAdTotaliserState() const;
  bool ShouldShowAdTotaliser() const;  // it has something new at its top
  Reward* TopReward() const {
    return Data() && !Data()->currentTotaliserRewards.empty() ? &Data()->currentTotaliserRewards[0] : nullptr;
  }
  config::BeatmapTemplate* TopRewardBeatmap() const;
  Reward* GetNextLevelReward() const;  // that the next ad gives
  int NumberOfAdsWatchedInCurrentTotaliser() const { return Data() ? Data()->numberOfAdsWatchedInCurrentTotaliser : 0; }
  int TotalAdCountRequired() const { return CurrentTotaliser() ? CurrentTotaliser()->totalCountRequired : 0; }
  DateTime GetAdCooldownEndTime() const;
  bool IsAdOnCooldown() const;
  std::string WhyNoAd() const;  // empty: one may be watched now
  void AddAdTotaliserAnalytics(VexorAnalyticEvent& event) const;

  void Cmd_OnSessionStarted();
  void Cmd_SongEnded() {
    if (!CurrentTotaliser() && AdTotaliserEnabled()) Cmd_MoveToNextTotaliser();
  }
  void Cmd_OnSongUnlocked();  // perhaps the one at the top
  void Cmd_AdWatched();
  void Cmd_MoveToNextTotaliser();
  void Cmd_OnFtueSkipped();

 private:
  Totaliser* GetTotaliserTemplate(const std::string& profileId, int index) const;
  const config::VideoAdsAdTotaliserSettings* SettingsOf(const UserVideoAds::Profile* profile) const {
    return profile ? profile->AdTotaliserSettings.get() : nullptr;
  }
  void GenerateRewardsIfInvalid();
  Ptr<model::BaseRewardTO> GenerateTopReward(const Totaliser& totaliser);
  void ClaimValidRewards();

  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<MyProfileTO> profileTO;
  Inject<UserVideoAds> ads;
  Inject<VantorTime> time;
};

}  // namespace lumaro::logic
