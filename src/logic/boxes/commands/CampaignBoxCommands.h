#pragma once
#include "logic/analytics/AuditHelpers.h"
#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/platform/Commands.h"
#include "model/vantor.commands.h"

namespace lumaro::logic {

class FrontendStateData;
class HardGates;

struct CampaignGachaBoxSlotStartedUnlockingEvent {
  Ptr<config::CampaignGachaBoxSlotTemplate> SlotTemplate;
  Ptr<config::GachaBoxTemplate> GachaBoxTemplate;
};
struct CampaignGachaBoxSlotOpenEvent {
  Ptr<config::CampaignGachaBoxSlotTemplate> SlotTemplate;
  Ptr<config::GachaBoxTemplate> GachaBoxTemplate;
  bool WasSkipped = false;
  logic::BalanceChanges BalanceChanges;
};
struct CampaignGachaBoxSlotForceOpenedEvent {
  Ptr<config::CampaignGachaBoxSlotTemplate> SlotTemplate;
  Ptr<config::GachaBoxTemplate> GachaBoxTemplate;
  logic::BalanceChanges BalanceChanges;
  int AmountOfGemsUsedToSkip = 0;
};

// What all commands on a slot need.
template <class TAudit>
class CampaignBoxCommand : public AuditCommand<TAudit> {
 public:
 protected:
  using Slot = config::CampaignGachaBoxSlotTemplate;
  using AmountToSkipResult = CampaignGachaBoxesSystem::AmountToSkipResult;

  // The box may be opened now: the slot has one, and there is something in it.
  VexorResult CheckBox(const Slot* slot, std::string_view action) const;
  // Pays, opens, and lets the player go on for free meanwhile.
  VexorResult PayAndOpen(const Slot& slot, const AmountToSkipResult& price, Transaction& transaction,
                         Ref<VexorAnalyticEvent> purchase) const;

  Inject<CampaignGachaBoxesSystem> boxes;
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<HardGates> hardGates;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorAnalytics> analytics;
  Inject<IVexorEventDispatcher> events;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
  Inject<UserCurrencies> currencies;
};

// The player taps a full slot.
class StartCountdownOnCampaignGachaBox_VexorAuditCmd final
    : public CampaignBoxCommand<commands::StartCountdownOnCampaignGachaBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::StartCountdownOnCampaignGachaBox_VexorAudit& audit) override;

 private:
  Inject<StarMilestoneGachaBoxSystem> starMilestoneBoxes;
};

// The countdown is over.
class OpenCampaignGachaBox_VexorAuditCmd final : public CampaignBoxCommand<commands::OpenCampaignGachaBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::OpenCampaignGachaBox_VexorAudit& audit) override;

 private:
  void Track(const Slot& slot, const config::GachaBoxTemplate& box) const;

  Inject<DeluxeBeatmaps> deluxeBeatmaps;
  Inject<FrontendStateData> frontend;
  Inject<GameConfig> gameConfig;
  Inject<Requirements> requirements;
};

// The player pays for the rest of a countdown. One that has ended while they decided costs nothing.
class SkipOpeningOfCampaignGachaBox_VexorAuditCmd final
    : public CampaignBoxCommand<commands::SkipOpeningOfCampaignGachaBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::SkipOpeningOfCampaignGachaBox_VexorAudit& audit) override;
};

// The player pays for a box that has to wait its turn.
class PayToForceOpenCampaignGachaBox_VexorAuditCmd final
    : public CampaignBoxCommand<commands::PayToForceOpenCampaignGachaBox_VexorAudit> {
 public:
  VexorResult Execute(const commands::PayToForceOpenCampaignGachaBox_VexorAudit& audit) override;
};

// A wish-list box has waited until the player wished for enough songs.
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
