#include "logic/campaign/boxes/UnclaimedBoxes.h"

#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"
#include "model/config/rewards.h"

namespace lumaro::logic {

bool UnclaimedBoxes::IsOfUse(const config::CardTemplate& card) const {
  if (card.currency()) return true;
  const auto canFill = [this](const config::CaseTemplate* which) { return !cases->HasGivenItsLastSong(which); };
  return card.CaseChoices_id.empty() ? canFill(cases->GetCaseForCard(&card)) : AnyOf(card.CaseChoices(), canFill);
}

bool UnclaimedBoxes::IsOfUse(const GachaBoxTransactionStep& step) const {
  const model::GachaBoxTO* box = step.GachaBox();
  if (!box) return true;
  if (BoxTests::PopulatedRewardHasUserInteraction(box))
    return AnyOf(box->cardSelection->cardOptions, [this](const model::CardAndCountTO& option) {
      return option.card() && IsOfUse(*option.card());
    });
  return !box->beatmapSelection || !box->beatmapSelection->beatmapsAreOptions || BoxTests::HasSongs(box);
}

void UnclaimedBoxes::Cmd_ReplaceThoseWithoutUse(const Transaction* current) {
  std::vector<Ref<TransactionStep>> useless;
  const auto check = [&](const auto& boxes) {
    for (GachaBoxTransactionStep* box : boxes)
      if (!IsOfUse(*box)) useless.push_back(box);
  };
  check(transactions->GetUnseenSteps<GachaBoxTransactionStep>());
  if (current) check(current->FindStepsForType<GachaBoxTransactionStep>(YesNoAny::No));
  if (!campaignSongs->FindIfAnyUnownedBeatmapsInUserCampaign())
    for (auto* box : transactions->GetUnseenSteps<LikeSongsToOpenWishlistTransactionStep>()) useless.push_back(box);
  for (const Ref<TransactionStep>& step : useless) Replace(*step);
}

void UnclaimedBoxes::Cmd_GiveCardsWithoutChoice() {
  std::vector<Ref<GachaBoxTransactionStep>> boxes;
  for (GachaBoxTransactionStep* box : transactions->GetUnseenSteps<GachaBoxTransactionStep>()) {
    const auto claims = box->ParentTransaction->FindStepsForType<CardsClaimedTransactionStep>();
    const bool isClaimed = AnyOf(claims, [&](const auto* claim) { return claim->ParentStep.get() == box; });
    if (box->HasCardRewards() && !isClaimed && !BoxTests::PopulatedRewardHasUserInteraction(box->GachaBox()))
      boxes.push_back(box);
  }
  for (const Ref<GachaBoxTransactionStep>& box : boxes) {
    box->Cmd_SetSeen(*events);
    const Ref<Transaction> transaction = rewardSystem->CreateTransaction(box->Source);
    for (const model::CardAndCountTO& option : box->GachaBox()->cardSelection->cardOptions) {
      auto cards = New<config::CardRewardTemplate>(option.Root());
      cards->card_id = option.card_id;
      cards->amount = option.count;
      rewardSystem->AddRewardFromTemplate(cards.get(), transaction.get());
    }
    transaction->CompleteForHome();
  }
}

void UnclaimedBoxes::Replace(TransactionStep& step) {
  const Ptr<config::BaseRewardTemplate> reward = rewardSystem->TryFindSongReplacementReward();
  if (!reward) return;
  if (const auto* box = As<GachaBoxTransactionStep>(&step); box && box->HasCardRewards())
    events->Dispatch(CardsExchangedEvent{{}, box->GachaBox()->cardSelection->cardOptions[0].count});
  step.Cmd_SetSeen(*events);
  const Ref<Transaction> transaction = rewardSystem->CreateTransaction(step.Source);
  rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
  transaction->CompleteForHome();
}

}  // namespace lumaro::logic
