#pragma once
#include "logic/profile/UserVideoAds.h"
#include "model/config/events.h"

namespace lumaro::logic {

class FeatureFlags;
class GachaBoxSystem;
class IRewardSystem;
class IVexorEventDispatcher;

struct AdTotaliserUpdatedEvent {};

// A row of rewards for watching ads. The last reward is a song. When all rewards are claimed or the time is over, the
// next totaliser starts after a pause. The last totaliser repeats.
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
  bool ShouldShowAdTotaliser() const;  // its last reward must be new for the player
  Reward* TopReward() const {
    return Data() && !Data()->currentTotaliserRewards.empty() ? &Data()->currentTotaliserRewards[0] : nullptr;
  }
  config::BeatmapTemplate* TopRewardBeatmap() const;
  Reward* GetNextLevelReward() const;  // the reward for the next ad
  int NumberOfAdsWatchedInCurrentTotaliser() const { return Data() ? Data()->numberOfAdsWatchedInCurrentTotaliser : 0; }
  int TotalAdCountRequired() const { return CurrentTotaliser() ? CurrentTotaliser()->totalCountRequired : 0; }
  DateTime GetAdTotaliserCooldownEndTime() const;  // the start of the next totaliser; call this only during the pause
  DateTime GetAdCooldownEndTime() const;           // the pause between two ads
  bool IsAdOnCooldown() const;
  std::string WhyNoAd() const;  // returns an empty text if an ad may be watched now
  void AddAdTotaliserAnalytics(VexorAnalyticEvent& event) const;

  void Cmd_OnSessionStarted();
  void Cmd_SongEnded() {
    if (!CurrentTotaliser() && AdTotaliserEnabled()) Cmd_MoveToNextTotaliser();
  }
  void Cmd_OnSongsChanged();  // the last reward's song may be won elsewhere, or belong to a purchase now
  void Cmd_AdWatched();
  void Cmd_MoveToNextTotaliser();
  void Cmd_OnFtueSkipped();

 private:
  Totaliser* GetTotaliserTemplate(const std::string& profileId, int index) const;
  const config::VideoAdsAdTotaliserSettings* SettingsOf(const UserVideoAds::Profile* profile) const {
    return profile ? profile->AdTotaliserSettings.get() : nullptr;
  }
  void TakeChangedContent();
  void FollowTotaliser(bool skipsMissing);
  bool TakeChangedSteps(const Totaliser& totaliser);  // returns false if nothing has changed
  void GenerateRewardsIfInvalid();
  Ptr<model::BaseRewardTO> GenerateTopReward(const Totaliser& totaliser);
  Ptr<model::BaseRewardTO> FindOtherTopReward();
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
