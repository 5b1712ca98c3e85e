#pragma once
#include "logic/ads/UserVideoAds.h"

namespace lumaro::logic {

class CardGachaBoxSystem;
class FeatureFlags;
class GachaBoxSystem;

// Cards for an ad, after so many songs; then a pause.
class BonusCardsSystem final : public Object {
 public:
  using State = model::BonusCardsRewardState;
  State CurrentState() const { return ads->Data().BonusCardsState; }
  model::GachaBoxTO* BoxInProgress() const { return ads->Data().BonusCardsGachaBoxInProgress.get(); }
  bool CanChangeToCollectable() const;  // enough songs are played
  bool CanRewardGiveBonusCardsRewards() const;
  bool ShouldBeShownOnResultsScreen() const;
  bool ShouldBeShownOnHomeScreen() const;

  void Cmd_RefreshBonusCardsRewardState();
  void Cmd_SongEnded();
  void Cmd_SetHasSeenBonusCardsReward();  // now it can be collected
  void Cmd_GenerateCollectable();         // decides what is in it, before the ad
  void Cmd_ExpireBonusCardsSystem() { SetState(State::Cooldown); }
  void Cmd_SkippedBonusCardsSystem() { SetState(State::Skipped); }

 private:
  using Settings = config::VideoAdsBonusCardSettings;
  const Settings* GetSettings() const { return ads->Settings(&UserVideoAds::Profile::bonusCardSettings); }
  void SetState(State state);  // and begins to count anew
  bool HasEnoughTimePassed(TimeSpan span) const;
  bool UseCountOKForLeavingCooldown() const;
  DateTime GetResetTimeFromTime(DateTime start) const;
  Ptr<model::GachaBoxTO> CreateBonusCardsGachaBox();

  Inject<CardGachaBoxSystem> cardBoxes;
  Inject<FeatureFlags> featureFlags;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<UserVideoAds> ads;
  Inject<VantorTime> time;
};

}  // namespace lumaro::logic
