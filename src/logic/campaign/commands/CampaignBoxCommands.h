#pragma once
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/platform/Commands.h"
#include "logic/rewards/transactions/AuditHelpers.h"
#include "model/vantor.commands/boxes.h"

namespace lumaro::logic {

class AdTotaliserSystem;
class FrontendStateData;
class HardGates;
class StarMilestoneGachaBoxSystem;

struct CampaignGachaBoxSlotStartedUnlockingEvent {
  Ptr<config::CampaignGachaBoxSlotTemplate> SlotTemplate;
  Ptr<config::GachaBoxTemplate> GachaBoxTemplate;
  bool AdSpeedUp = false;
};
struct CampaignGachaBoxSlotOpenEvent {
  Ptr<config::CampaignGachaBoxSlotTemplate> SlotTemplate;
  Ptr<config::GachaBoxTemplate> GachaBoxTemplate;
  bool WasSkipped = false;
  logic::BalanceChanges BalanceChanges;
  int AmountOfGemsUsedToSkip = 0;
};
struct CampaignGachaBoxSlotForceOpenedEvent {
  Ptr<config::CampaignGachaBoxSlotTemplate> SlotTemplate;
  Ptr<config::GachaBoxTemplate> GachaBoxTemplate;
  logic::BalanceChanges BalanceChanges;
  int AmountOfGemsUsedToSkip = 0;
};

// The common part of all commands for a slot.
template <class TAudit>
class CampaignBoxCommand : public AuditCommand<TAudit> {
 protected:
  using Slot = config::CampaignGachaBoxSlotTemplate;
  using AmountToSkipResult = CampaignGachaBoxesSystem::AmountToSkipResult;

  void CheckHasBox(const Slot* slot, const char* errorText) const;
  VexorResult CheckCanOpen(const Slot& slot) const;  // checks whether the box has something to give, and may give it
  VexorResult Pay(const AmountToSkipResult& price, Transaction& transaction) const;
  // Opens a box that was paid for, and gives free play for the skipped time.
  VexorResult OpenEarly(const Slot& slot, TimeSpan skipped, Transaction& transaction) const;

  Inject<CampaignGachaBoxesSystem> boxes;
  Inject<HardGates> hardGates;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<UserCurrencies> currencies;
};

// Starts the countdown of a full slot.
class StartCountdownOnCampaignGachaBox_VexorAuditCmd final
    : public CampaignBoxCommand<commands::StartCountdownOnCampaignGachaBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::StartCountdownOnCampaignGachaBox_VexorAudit& audit) override;

 private:
  Inject<StarMilestoneGachaBoxSystem> starMilestoneBoxes;
};

// Opens a box after its countdown.
class OpenCampaignGachaBox_VexorAuditCmd final : public CampaignBoxCommand<commands::OpenCampaignGachaBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::OpenCampaignGachaBox_VexorAudit& audit) override;

 private:
  void Track(const Slot& slot, const config::GachaBoxTemplate& box) const;

  Inject<AdTotaliserSystem> adTotaliser;
  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<FeatureFlags> featureFlags;
  Inject<FrontendStateData> frontend;
  Inject<GameConfig> gameConfig;
  Inject<Requirements> requirements;
};

// Pays to skip the rest of a countdown. If the countdown has ended meanwhile, the price is zero.
class SkipOpeningOfCampaignGachaBox_VexorAuditCmd final
    : public CampaignBoxCommand<commands::SkipOpeningOfCampaignGachaBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::SkipOpeningOfCampaignGachaBox_VexorAudit& audit) override;
};

// Pays to open a box whose countdown has not started, because another one is running.
class PayToForceOpenCampaignGachaBox_VexorAuditCmd final
    : public CampaignBoxCommand<commands::PayToForceOpenCampaignGachaBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::PayToForceOpenCampaignGachaBox_VexorAudit& audit) override;
};

// Opens a wish-list box, once the player has liked enough songs.
class ContinueWithWishlistBoxOpen_VexorAuditCmd final
    : public AuditCommand<commands::ContinueWithWishlistBoxOpen_VexorAudit> {
 public:
  VexorResult Execute(const commands::ContinueWithWishlistBoxOpen_VexorAudit& audit) override;

 private:
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
