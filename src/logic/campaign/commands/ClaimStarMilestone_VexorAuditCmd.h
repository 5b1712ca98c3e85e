#pragma once
#include "logic/campaign/milestones/StarMilestonesSystem.h"
#include "logic/platform/Commands.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro::logic {

// Claims the rewards of a milestone on the star road.
class ClaimStarMilestone_VexorAuditCmd final : public AuditCommand<commands::ClaimStarMilestone_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimStarMilestone_VexorAudit& audit) override {
    return milestones->Cmd_ClaimMilestone(audit.milestone(), nullptr, nullptr, RewardSource::Unknown);
  }

 private:
  Inject<StarMilestonesSystem> milestones;
};

}  // namespace lumaro::logic
