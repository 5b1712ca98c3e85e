#include "logic/cosmetics/commands/RemovalCommands.h"

#include "logic/campaign/SongRemovalSystem.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/platform/Require.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"

namespace lumaro::logic {

// Finds the notice that promises a reward, and calls `pay`. The notice must be stored among the transactions, and it is
// marked as seen, so that each notice pays once. Of several equal notices, the first counts that the player has not
// seen, because the notices are shown in this order.
template <class TNotice>
static VexorResult ClaimOnce(UserTransactions& transactions, const std::string& name, int notFoundCode, auto isWanted,
                             auto pay) {
  std::vector<TNotice*> notices = transactions.GetSteps<TNotice>();
  std::erase_if(notices, [&](const TNotice* notice) { return !isWanted(*notice); });
  Require(!notices.empty(), notFoundCode, name, " not found.");
  const auto unseen = std::ranges::find(notices, false, &TNotice::Seen);
  Require(
      unseen != notices.end(), ErrorCodes::RemovalNotice_IsSeen, name, " was found, but it was already marked seen.");
  const Ref<TNotice> notice = *unseen;
  const VexorResult paid = pay();
  if (paid.IsSuccessful()) transactions.MarkTransactionStepSeen(*notice);
  return paid;
}

VexorResult ClaimSongRemovalReward_VexorAuditCmd::Execute(const commands::ClaimSongRemovalReward_VexorAudit& audit) {
  const std::uint32_t id = audit.forBeatmapRemovedId;
  return ClaimOnce<SongRemovedTransactionStep>(
      *transactions, Concat("SongRemovedTransactionStep with removal beatmap id ", id),
      ErrorCodes::RemovalNotice_NotFound, [&](auto& notice) { return notice.BeatmapId() == id; },
      [&] { return songRemoval->Cmd_ClaimSongRemovalReward(id); });
}

VexorResult ClaimSongsDisabledReward_VexorAuditCmd::Execute(
    const commands::ClaimSongsDisabledReward_VexorAudit& audit) {
  const auto& ids = audit.disabledBeatmapIds;
  return ClaimOnce<SongsDisabledTransactionStep>(
      *transactions, Concat("SongsDisabledTransactionStep with beatmap count: ", ids.size()),
      ErrorCodes::RemovalNotice_NotFound, [&](auto& notice) { return notice.BeatmapIds() == ids; },
      [&] { return songRemoval->Cmd_ClaimSongsDisabledReward(ids); });
}

VexorResult ClaimCosmeticRemovalReward_VexorAuditCmd::Execute(
    const commands::ClaimCosmeticRemovalReward_VexorAudit& audit) {
  return ClaimOnce<CosmeticRemovedTransactionStep>(
      *transactions,
      Concat("CosmeticRemovedTransactionStep with removal cosmetic id ", audit.cosmeticId, " and cosmetic type ",
             EnumName(audit.cosmeticType)),
      ErrorCodes::RemovalNotice_IsSeen,
      [&](auto& notice) {
        return notice.CosmeticId() == audit.cosmeticId && notice.CosmeticType() == audit.cosmeticType;
      },
      [&] { return cosmetics->Cmd_ClaimCosmeticRemovalReward(audit.cosmeticId, audit.cosmeticType); });
}

}  // namespace lumaro::logic
