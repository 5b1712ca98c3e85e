#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "model/config/rewards.fwd.h"
#include "model/vantor.model/rewards.fwd.h"

namespace lumaro::logic {

class CampaignGachaBoxesSystem;
class FeatureFlags;
class IVexorEventDispatcher;
class Transaction;
class TransactionStep;
class UserVideoAds;
class VantorTime;

struct HardGatePassTimeAddedEvent {
  RewardSourceData rewardData;
  TimeSpan timeAdded, oldPassTimeLeft, newPassTimeLeft;
  DateTime newPassExpireTime;
};

// The hard gate: while all slots have unopened boxes, the player cannot play another song without a pass.
class HardGates final : public Object {
 public:
  void OnInjected() override { data = EnsureRecord(profileTO->hardGates, profileTO->Root()); }

  bool HardGateFeatureEnabled() const;
  bool SoftgateFeatureEnabled() const;
  bool HardGateValidationEnabled() const;  // the rules refuse the song too, not only the menus
  bool SoftgateActive() const;             // the player may play, but earns nothing
  bool UserCampaignCanGetIntoHardGateSituation() const;
  bool HardGatePassShopBundleEnabled() const;  // the shop sells passes
  bool IsUserHardGated() const { return IsGated(HasActiveHardGatePassNow()); }
  bool IsUserHardGated_WithStartTimeAllowance() const { return IsGated(HasActiveHardGatePassNowWithAllowance()); }

  DateTime HardGatePassExpiryTime() const { return data->hardGatePassExpiry(); }
  TimeSpan HardGatePassTimeLeft() const;
  bool HasActiveHardGatePassNow() const;
  bool HasActiveHardGatePassNowWithAllowance() const;  // also true if the pass expired after the song was selected
  bool IsUnblockedByWatchingAd() const { return data->hardGateUnblockedByAd; }
  bool HardGateWatchAdToPlayEnabled() const;
  bool CanWatchAdToUnblockNow() const;  // for one song, and only a certain number of times in a period

  void Cmd_ConsumeHardGatePassReward(const config::HardGatePassRewardTemplate& pass, Transaction& transaction,
                                     TransactionStep* parentStep);
  void Cmd_ConsumeUnlmitedPlayReward(const model::UnlimitedPlayRewardTO& reward, Transaction& transaction,
                                     TransactionStep* parentStep);
  bool Cmd_WatchedAdToUnblock();  // returns false if it was not allowed
  void Cmd_OnPlayerStartedSong() { data->hardGateUnblockedByAd = false; }

 private:
  bool IsGated(bool hasPass) const;
  bool AtLeastOneSlotCanBeUnlocked() const;
  void AddPassTime(TimeSpan added, const Transaction& transaction);

  Inject<MyProfileTO> profileTO;
  Inject<GameConfig> gameConfig;
  Inject<CampaignGachaBoxesSystem> campaignGachaBoxes;
  Inject<FeatureFlags> featureFlags;
  Inject<IVexorEventDispatcher> events;
  Inject<UserVideoAds> ads;
  Inject<VantorTime> time;
  Ptr<model::PlayerHardGates> data;
};

}  // namespace lumaro::logic
