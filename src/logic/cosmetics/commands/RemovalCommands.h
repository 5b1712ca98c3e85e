#pragma once
#include "logic/platform/Commands.h"
#include "model/vantor.commands/campaign.h"
#include "model/vantor.commands/profile.h"

namespace lumaro::logic {

class CosmeticRewardsSystem;
class SongRemovalSystem;
class UserTransactions;

// The player claims the compensation for a removed song.
class ClaimSongRemovalReward_VexorAuditCmd final : public AuditCommand<commands::ClaimSongRemovalReward_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimSongRemovalReward_VexorAudit& audit) override;

 private:
  Inject<SongRemovalSystem> songRemoval;
  Inject<UserTransactions> transactions;
};

class ClaimSongsDisabledReward_VexorAuditCmd final
    : public AuditCommand<commands::ClaimSongsDisabledReward_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimSongsDisabledReward_VexorAudit& audit) override;

 private:
  Inject<SongRemovalSystem> songRemoval;
  Inject<UserTransactions> transactions;
};

// The same for a calling card, an emoji, an icon or a track skin.
class ClaimCosmeticRemovalReward_VexorAuditCmd final
    : public AuditCommand<commands::ClaimCosmeticRemovalReward_VexorAudit> {
 public:
  VexorResult Execute(const commands::ClaimCosmeticRemovalReward_VexorAudit& audit) override;

 private:
  Inject<CosmeticRewardsSystem> cosmetics;
  Inject<UserTransactions> transactions;
};

}  // namespace lumaro::logic
