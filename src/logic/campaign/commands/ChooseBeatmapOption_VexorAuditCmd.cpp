/*
 * Gives the player one song out of a box that offers songs as options. The command carries the uid
 * of a box step and the id of a beatmap, and nothing changes until the step proves to be an unseen
 * box step that offers that beatmap. The song is then unlocked in a transaction of its own. The
 * box step is marked as seen before the other unseen boxes are drawn again, so the box just used
 * is not drawn along with them.
 */
#include "logic/campaign/commands/ChooseBeatmapOption_VexorAuditCmd.h"

#include "logic/campaign/boxes/BeatmapPickerSystem.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/UnclaimedBoxes.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/Require.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"

namespace lumaro::logic {

VexorResult ChooseBeatmapOption_VexorAuditCmd::Execute(const commands::ChooseBeatmapOption_VexorAudit& audit) {
  TransactionStep* found = transactions->FindStepByUid(audit.transactionId);
  Require(found, ErrorCodes::BeatmapOption_StepNotFound, "Couldn't find transaction");
  const Ref<GachaBoxTransactionStep> step = dynamic_cast<GachaBoxTransactionStep*>(found);
  Require(step, ErrorCodes::BeatmapOption_NotABox, "Step wasn't a gacha box step");
  Require(!step->Seen(), ErrorCodes::BeatmapOption_AlreadyChosen,
          "Step was seen already - shouldn't be trying to choose a beatmap option again");
  const model::GachaBoxTO* box = step->GachaBox();
  Require(box && box->box() && box->beatmapSelection, ErrorCodes::BeatmapOption_NoSongs,
          "No gacha box TO, box template or beatmap selection inside");
  Require(box->beatmapSelection->beatmapsAreOptions, ErrorCodes::BeatmapOption_NotOptions,
          "This isn't a gacha box with beatmap options inside");
  // Entries can be null, so the search tests each pointer before it reads the id. An id that is
  // not among the options fails, even if such a beatmap exists elsewhere.
  const std::vector<BeatmapTemplate*> options = box->beatmapSelection->beatmaps();
  const auto chosen = std::ranges::find_if(
      options, [&](const BeatmapTemplate* option) { return option && option->id == audit.beatmapId; });
  Require(chosen != options.end(), ErrorCodes::BeatmapOption_NoSuchOption,
          "Couldn't find beatmap to give in beatmapSelection.beatmaps");

  Logger::LogCh("BeatMap", "Beatmap option chosen. Giving beatmap id:", audit.beatmapId,
                ", for transaction uid:", audit.transactionId, ", beatmap:", (*chosen)->idLabel);
  const Ref<Transaction> transaction = rewardSystem->CreateTransaction(step->Source);
  unlockSong->Cmd_UnlockSong(**chosen, config::BeatmapRewardSource::CardCase, transaction.get(), nullptr);
  transaction->Complete();
  transactions->MarkAllTransactionStepsSeen(*transaction);
  // The box step is not part of the new transaction, so the call above does not cover it. Without
  // this mark the same box would pass the AlreadyChosen check a second time.
  transactions->MarkTransactionStepSeen(*step);
  DrawOtherOptionsAgain();
  return VexorResult::CreateSuccess();
}

void ChooseBeatmapOption_VexorAuditCmd::DrawOtherOptionsAgain() {
  for (const GachaBoxTransactionStep* other : transactions->GetUnseenSteps<GachaBoxTransactionStep>()) {
    const model::GachaBoxTO* box = other->GachaBox();
    if (box && box->box() && box->box()->BeatmapPicker && box->beatmapSelection &&
        box->beatmapSelection->beatmapsAreOptions)
      picker->ReEvaluate(*box->beatmapSelection, *box->box()->BeatmapPicker);
  }
  // Runs after the loop, so that boxes are judged by their new options.
  unclaimedBoxes->Cmd_ReplaceThoseWithoutUse(/*current=*/nullptr);
}

}  // namespace lumaro::logic
