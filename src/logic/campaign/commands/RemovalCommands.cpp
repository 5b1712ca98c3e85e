#include "logic/campaign/commands/RemovalCommands.h"

#include "logic/campaign/SongRemovalSystem.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/transactions/SongTransactionSteps.h"
#include "logic/transactions/UserTransactions.h"

namespace lumaro::logic {

// What is claimed was announced, and has not been seen since.
template <class TStep>
static VexorResult CheckNotice(UserTransactions& transactions, const std::string& name, auto isIt) {
  const TStep* notice = nullptr;
  for (const TStep* step : transactions.GetSteps<TStep>())
    if (isIt(*step)) notice = step;
  if (!notice) return VexorResult::CreateFail(ErrorCodes::RemovalNotice_NotFound, name + " not found.");
  if (notice->Seen())
    return VexorResult::CreateFail(
        ErrorCodes::RemovalNotice_IsSeen, name + " was found, but it was already marked seen.");
  return VexorResult::CreateSuccess();
}

VexorResult ClaimSongRemovalReward_VexorAuditCmd::Execute(const commands::ClaimSongRemovalReward_VexorAudit& audit) {
  std::uint32_t id = audit.forBeatmapRemovedId;
  if (featureFlags->ClaimRemovedSongValidation()) {
    VexorResult valid = CheckNotice<SongRemovedTransactionStep>(
        *transactions, Concat("SongRemovedTransactionStep with removal beatmap id ", id),
        [&](auto& step) { return step.BeatmapId() == id; });
    if (!valid.IsSuccessful()) return valid;
  }
  return songRemoval->Cmd_ClaimSongRemovalReward(id);
}

VexorResult ClaimSongsDisabledReward_VexorAuditCmd::Execute(
    const commands::ClaimSongsDisabledReward_VexorAudit& audit) {
  const auto& ids = audit.disabledBeatmapIds;
  VexorResult valid = CheckNotice<SongsDisabledTransactionStep>(
      *transactions, Concat("SongsDisabledTransactionStep with beatmap count: ", ids.size()),
      [&](auto& step) { return step.BeatmapIds() == ids; });
  return valid.IsSuccessful() ? songRemoval->Cmd_ClaimSongsDisabledReward(ids) : valid;
}

VexorResult ClaimCosmeticRemovalReward_VexorAuditCmd::Execute(
    const commands::ClaimCosmeticRemovalReward_VexorAudit& audit) {
  std::string name = Concat("CosmeticRemovedTransactionStep with removal cosmetic id ", audit.cosmeticId,
                            " and cosmetic type ", EnumName(audit.cosmeticType));
  VexorResult valid = CheckNotice<CosmeticRemovedTransactionStep>(*transactions, name, [&](auto& step) {
    return step.CosmeticId() == audit.cosmeticId && step.CosmeticType() == audit.cosmeticType;
  });
  return valid.IsSuccessful() ? cosmetics->Cmd_ClaimCosmeticRemovalReward(audit.cosmeticId, audit.cosmeticType) : valid;
}

}  // namespace lumaro::logic
