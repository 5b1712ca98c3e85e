#pragma once
#include "logic/profile/UserVideoAds.h"
#include "model/vantor.model/ads.h"
#include "model/vantor.model/boxes.fwd.h"

namespace lumaro::logic {

class CardGachaBoxSystem;
class FeatureFlags;
class GachaBoxSystem;

// Gives cards for an ad after a certain number of finished songs. Then there is a pause.
class BonusCardsSystem final : public Object {
 public:
  using State = model::BonusCardsRewardState;
  State CurrentState() const { return ads->Data().BonusCardsState; }
  model::GachaBoxTO* BoxInProgress() const { return ads->Data().BonusCardsGachaBoxInProgress.get(); }
  // True if the player has won the last song for some of its cards since it was drawn. The next session draws others,
  // because older servers refuse it before.
  bool HasUselessBox() const;
  bool CanChangeToCollectable() const;  // the player has played enough songs
  bool CanRewardGiveBonusCardsRewards() const;
  bool ShouldBonusCardsWidgetBeShownOnResultsScreen() const;
  bool ShouldBonusCardsWidgetBeShownOnHomeScreen() const;

  void Cmd_OnSessionStarted();
  void Cmd_RefreshBonusCardsRewardState();
  void Cmd_SongEnded();
  void Cmd_SetHasSeenBonusCardsReward();  // after this, the cards can be collected
  void Cmd_GenerateCollectable();         // draws the cards, before the ad is shown
  void Cmd_ExpireBonusCardsSystem() { SetState(State::Cooldown); }
  void Cmd_SkippedBonusCardsSystem() { SetState(State::Skipped); }

 private:
  using Settings = config::VideoAdsBonusCardSettings;
  const Settings* GetSettings() const { return ads->Settings(&UserVideoAds::Profile::bonusCardSettings); }
  void SetState(State state);  // also restarts the count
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
