/*
 * Upgrades stored profiles through the injected systems. The version 16 step runs its two commands
 * and then reads the visuals back to decide whether it worked. The other two walk the unseen
 * transactions, one marking only those with a grade step and the other all of them.
 */
#include "logic/othergames/ServerMigrations.h"

#include "logic/campaign/grades/GradingSystem.h"
#include "logic/campaign/grades/UserGrades.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/campaign/venues/UserStarMilestones.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"

namespace lumaro::logic {

VexorResult ServerMigrationFromVersion15_0_To16_0::Migrate() {
  callingCards->Cmd_Migrate15_to_16();
  profileIcons->Cmd_EnsureIconSet();
  // Success depends on what the visuals hold now. Both failures share one error code, so only the
  // message tells which item is lacking.
  if (!visuals->CallingCard())
    return VexorResult::CreateFail(
        ErrorCodes::FailedToMigrateToVersion16, "Failed to migrate to version 16. Calling card is still null");
  if (!visuals->ProfileIcon())
    return VexorResult::CreateFail(
        ErrorCodes::FailedToMigrateToVersion16, "Failed to migrate to version 16. Profile icon is still null");
  return VexorResult::CreateSuccess();
}

void ServerMigrationFromGradesToStars::MigrateProfile() {
  // Walks a copy, since marking a transaction as seen may change the list. A match is dropped
  // whole, with its other steps.
  for (const Ref<Transaction>& transaction : std::vector(transactions->UnSeenTransactions()))
    if (!transaction->FindStepsForType<GradeAchievedTransactionStep>().empty())
      transactions->TransactionHasBeenSeen(transaction);
}

VexorResult MigrateToStarsAndMedals::Migrate() {
  // Grades must be filled in before Recalculate and the star milestones build on them. Songs that
  // have a grade, were not played or lack a template stay as they are.
  for (model::BeatmapTO& song : beatmaps->Songs())
    if (!song.HighestGrade() && song.PlayedCount > 0 && song.template_())
      song.set_HighestGrade(grading->CalculateGradeFromScore(song.HighestScore.get(), *song.template_()));
  grades->Recalculate(nullptr);
  starMilestones->Cmd_RecalculateMilesStonesDueToStarLoss();
  for (const Ref<Transaction>& transaction : std::vector(transactions->UnSeenTransactions()))
    transactions->TransactionHasBeenSeen(transaction);
  return VexorResult::CreateSuccess();
}

// Empty if the profile has no vexorData.
std::string MigrateToStarsAndMedals::GetClide() const {
  return profileTo->vexorData ? profileTo->vexorData->clide : "";
}

}  // namespace lumaro::logic
