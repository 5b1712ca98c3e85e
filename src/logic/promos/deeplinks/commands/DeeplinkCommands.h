#pragma once
#include "logic/platform/Commands.h"
#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro::logic {

class IRewardSystem;
class SongLegalStatusUtils;
class VexorPlayerData;

// Both commands contain a reward with all its content. The rules use only its id, because a client could change the
// rest.
class LiveOpsDeeplinkClaimLink_VexorAuditCmd final
    : public AuditCommand<commands::LiveOpsDeeplinkClaimLink_VexorAudit> {
 public:
  VexorResult Execute(const commands::LiveOpsDeeplinkClaimLink_VexorAudit& audit) override;

 private:
  Inject<DeeplinkRewardSystem> deeplinks;
  Inject<IVexorEventDispatcher> events;
};

class LiveOpsDeeplinkCollectRewards_VexorAuditCmd final
    : public AuditCommand<commands::LiveOpsDeeplinkCollectRewards_VexorAudit> {
 public:
  VexorResult Execute(const commands::LiveOpsDeeplinkCollectRewards_VexorAudit& audit) override;

 private:
  Inject<DeeplinkRewardSystem> deeplinks;
  Inject<GameConfig> gameConfig;
  Inject<IRewardSystem> rewardSystem;
  Inject<IVexorEventDispatcher> events;
  Inject<SongLegalStatusUtils> legalStatus;
  Inject<VexorPlayerData> playerData;
  Inject<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig> rewardConfig;
};

}  // namespace lumaro::logic
