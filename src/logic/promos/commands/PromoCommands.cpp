#include "logic/promos/commands/PromoCommands.h"

#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/Require.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/requirements/Requirements.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/VantorTime.h"
#include "model/config/game.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

VexorResult ClaimReactivationBundle_VexorAuditCmd::Execute(const commands::ClaimReactivationBundle_VexorAudit& audit) {
  const config::ReactivationBundleTemplate* bundle = audit.reactivationBundle();
  Require(!audit.debugAllow || VexorEnvironment::IsDebug(), ErrorCodes::CheatingNotAllowed, "Cheating not allowed.");
  Require(bundle && (audit.debugAllow || bundles->CanClaim(*bundle)), ErrorCodes::ReactivationBundle_CantClaim,
          "Can't claim reactivation bundle");
  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::ReactivationBundle);
  rewardSystem->AddRewardsFromTemplate(bundle->rewards, transaction);
  transaction->Complete();
  bundles->Cmd_ClaimBundle(*bundle);
  return VexorResult::CreateSuccess();
}

VexorResult ClaimFreeSongChoicePromo_VexorAuditCmd::Execute(
    const commands::ClaimFreeSongChoicePromo_VexorAudit& audit) {
  const config::FreeSongChoicePromoTemplate* promo = audit.template_();
  config::BeatmapTemplate* song = audit.beatmapChoice();
  Require(promo, ErrorCodes::NullObject, "audit.template is null.");
  Require(song, ErrorCodes::NullObject, "audit.beatmapChoice is null.");
  Require(promos->IsPromoRequirementsMet(*promo), ErrorCodes::FreeSongPromo_RequirementsNotMet,
          "Promo RequirementsNotMet: ", promo->idLabel);
  Require(promos->IsPromoSongsEligible(*promo), ErrorCodes::FreeSongPromo_NotEligible,
          "Promo SongsNotEligible: ", promo->idLabel);
  Require(Contains(promos->SongsToGive(*promo), song), ErrorCodes::FreeSongPromo_OtherSong,
          "Beatmap is not part of the promo ", promo->idLabel, " > ", song->idLabel);

  Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::FreeSongChoicePromoReward);
  transaction->Analytics_RewardSourceString =
      promo->analyticsSource.empty() ? "FreeSongChoicePromo_" + promo->idLabel : promo->analyticsSource;
  auto step = New<FeaturedSongTransactionStep>(std::vector{song});
  transaction->AddStep(step);
  auto reward = New<config::BeatmapRewardTemplate>(promo->Root());
  reward->Beatmap_id = song->id;
  rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get(), step.get());
  transaction->Complete();
  promos->Cmd_SetPromoClaimed(*promo);
  return VexorResult::CreateSuccess();
}

}  // namespace lumaro::logic
