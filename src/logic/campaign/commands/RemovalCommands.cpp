/*
 * Checks claims for rewards that make up for removed or disabled content before they are paid out.
 * An Execute method searches the user's transactions for the notice that matches the audit, lets
 * CheckNotice judge it, and passes the claim to songRemoval or cosmetics if the result is a
 * success. A failed result goes back to the caller unchanged. Nothing here marks a notice as seen.
 */
#include "logic/campaign/commands/RemovalCommands.h"

#include "logic/campaign/SongRemovalSystem.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/features/FeatureFlags.h"
#include "logic/transactions/SongTransactionSteps.h"
#include "logic/transactions/UserTransactions.h"

namespace lumaro::logic {

// A reward can only be claimed if its notice is stored among the transactions and was not seen yet.
static VexorResult CheckNotice(const TransactionStep* notice, const std::string& name, int notFoundCode) {
  if (!notice) return VexorResult::CreateFail(notFoundCode, name + " not found.");
  if (notice->Seen())
    return VexorResult::CreateFail(
        ErrorCodes::RemovalNotice_IsSeen, name + " was found, but it was already marked seen.");
  return VexorResult::CreateSuccess();
}

VexorResult ClaimSongRemovalReward_VexorAuditCmd::Execute(const commands::ClaimSongRemovalReward_VexorAudit& audit) {
  std::uint32_t id = audit.forBeatmapRemovedId;
  // With this flag off, the id goes straight to songRemoval without a search for its notice.
  if (featureFlags->ClaimRemovedSongValidation()) {
    const TransactionStep* last = nullptr;
    // The loop runs on after a match, so if several notices carry the same id, the last one is
    // judged.
    for (const auto* step : transactions->GetUnseenSteps<SongRemovedTransactionStep>())
      if (step->BeatmapId() == id) last = step;
    VexorResult valid = CheckNotice(
        last, Concat("SongRemovedTransactionStep with removal beatmap id ", id), ErrorCodes::RemovalNotice_NotFound);
    if (!valid.IsSuccessful()) return valid;
  }
  return songRemoval->Cmd_ClaimSongRemovalReward(id);
}

VexorResult ClaimSongsDisabledReward_VexorAuditCmd::Execute(
    const commands::ClaimSongsDisabledReward_VexorAudit& audit) {
  const auto& ids = audit.disabledBeatmapIds;
  const TransactionStep* first = nullptr;
  // The whole id collection must match: a claim for {3} does not fit a notice for {3, 5}. Unlike
  // the song removal search, the first match is kept.
  for (const auto* step : transactions->GetSteps<SongsDisabledTransactionStep>())
    if (!first && step->BeatmapIds() == ids) first = step;
  VexorResult valid = CheckNotice(
      first, Concat("SongsDisabledTransactionStep with beatmap count: ", ids.size()),
      ErrorCodes::RemovalNotice_NotFound);
  return valid.IsSuccessful() ? songRemoval->Cmd_ClaimSongsDisabledReward(ids) : valid;
}

VexorResult ClaimCosmeticRemovalReward_VexorAuditCmd::Execute(
    const commands::ClaimCosmeticRemovalReward_VexorAudit& audit) {
  std::string name = Concat("CosmeticRemovedTransactionStep with removal cosmetic id ", audit.cosmeticId,
                            " and cosmetic type ", EnumName(audit.cosmeticType));
  const TransactionStep* last = nullptr;
  // Both id and type must match, and the last such notice is judged.
  for (const auto* step : transactions->GetSteps<CosmeticRemovedTransactionStep>())
    if (step->CosmeticId() == audit.cosmeticId && step->CosmeticType() == audit.cosmeticType) last = step;
  VexorResult valid = CheckNotice(last, name, /*notFoundCode=*/ErrorCodes::RemovalNotice_IsSeen);
  return valid.IsSuccessful() ? cosmetics->Cmd_ClaimCosmeticRemovalReward(audit.cosmeticId, audit.cosmeticType) : valid;
}

}  // namespace lumaro::logic
