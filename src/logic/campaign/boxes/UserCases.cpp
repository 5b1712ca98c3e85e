#include "logic/campaign/boxes/UserCases.h"

#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/GachaBoxSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/ProgressSteps.h"
#include "logic/profile/UserRandoms.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "logic/utilities/Queries.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

static constexpr const char* kChannel = "Cases";

UserCases::Count* UserCases::Find(const List<Count>& list, const Case* which) {
  if (which)
    for (Count& entry : list)
      if (entry.caseTemplate_id == which->id) return &entry;
  return nullptr;
}

UserCases::Count& UserCases::FindOrAdd(List<Count>& list, const Case& which, int count) {
  if (Count* known = Find(list, &which)) return *known;
  auto added = New<Count>(data->Root());
  added->caseTemplate_id = which.id;
  added->count = count;
  list.Add(added);
  return *added;
}

static int FirstPrice(const config::CaseTemplate& which) {
  return which.countRequiredToOpenCase.empty() ? -1 : which.countRequiredToOpenCase[0];
}

// A case can cost less since an update. A player who has begun to fill it never needs more cards than before.
void UserCases::OnSessionStarted() {
  if (!gameConfig->CaseSettings) return;
  // Not only those of allCardBoxes, because a wild card can also fill others.
  for (const Case& which : gameConfig->CardBoxes) {
    Count& required = FindOrAdd(data->countRequiredToOpenCase, which, FirstPrice(which));
    const int before = required.count;
    SanitiseRequiredCount(which);
    required.count = std::min(required.count, before);
  }
  GiveCardsAgain();  // last, because they can open a case
}

int UserCases::GetCardCountForCase(const Case* which) const {
  const Count* held = Find(data->cards, which);
  return held ? held->count : 0;
}
int UserCases::GetCardCountRequiredToOpenCase(const Case* which) const {
  if (const Count* required = Find(data->countRequiredToOpenCase, which)) return required->count;
  if (which)
    Logger::ErrorCh(kChannel, ErrorCodes::Cases_NoCountSpecified, "No count specified for CaseTemplate:", which->id);
  return -1;
}

int UserCases::GetCardCountRequiredToOpenCase(const Case* which, int existingRequireAmount, int fromCurrentDelta) {
  if (!which) return 0;
  const std::vector<int>& prices = which->countRequiredToOpenCase;
  auto current = std::find(prices.begin(), prices.end(), existingRequireAmount);
  if (current == prices.end())
    return existingRequireAmount > 0 ? existingRequireAmount : prices.empty() ? 0 : prices[0];
  return prices[std::min(std::size_t(current - prices.begin() + fromCurrentDelta), prices.size() - 1)];
}

// ---- Cards that the player has not been shown yet

static std::optional<int> LastSeen(UserTransactions& transactions, const config::CaseTemplate* which, auto countsOf) {
  if (!which || !which->card()) return 0;
  for (const auto* step : transactions.GetUnseenSteps<CardsClaimedTransactionStep>())
    for (const model::CardAndCountTO& entry : countsOf(*step))
      if (entry.card() == which->card()) return entry.count;
  return {};
}
int UserCases::GetLastSeenCardCountForCase(const Case* which) {
  return LastSeen(*transactions, which, [](auto& step) -> auto& { return step.CardsBefore(); })
      .value_or(GetCardCountForCase(which));
}
int UserCases::GetLastSeenCardCountRequiredToOpenCase(const Case* which) {
  return LastSeen(*transactions, which, [](auto& step) -> auto& { return step.RequiredCardsBefore(); })
      .value_or(GetCardCountRequiredToOpenCase(which));
}

void UserCases::LogDebugInformation() {
  for (const Count& entry : data->cards)
    Logger::LogCh(
        kChannel, "Case", entry.caseTemplate_id, "last seen:", GetLastSeenCardCountForCase(entry.caseTemplate()), "of",
        GetLastSeenCardCountRequiredToOpenCase(entry.caseTemplate()));
}

// ---- Adding cards

static void Note(List<model::CardAndCountTO>& list, const model::CardAndCountTO& card, int count) {
  auto entry = New<model::CardAndCountTO>(card.Root());
  entry->card_id = card.card_id;
  entry->count = count;
  list.Add(entry);
}

void UserCases::Cmd_ClaimCard(const model::CardAndCountTO& cardToAdd,
                              CardsClaimedTransactionStep& claimTransactionStep) {
  config::CardTemplate* card = cardToAdd.card();
  if (!card) return Logger::ErrorCh(kChannel, ErrorCodes::NullObject, "Trying to add null card.");
  if (card->currency())
    return Logger::ErrorCh(kChannel, ErrorCodes::Cases_CurrencyCard,
                           "Attempted to add a card with currency type. This needs to be handled outside.");
  Case* which = casesSystem->GetCaseForCard(card);
  if (!which) return;
  Count& held = FindOrAdd(data->cards, *which, 0);
  const int before = held.count;
  held.count += cardToAdd.count;
  int required = GetCardCountRequiredToOpenCase(which);
  const RewardSource source = claimTransactionStep.Source;
  events->Dispatch(CardsReceivedEvent{card, cardToAdd.count, source == RewardSource::VideoAdBonusCardsReward, source});
  Note(claimTransactionStep.StepTO->cardsBefore, cardToAdd, before);
  Note(claimTransactionStep.StepTO->requiredCardsBefore, cardToAdd, required);

  while (required > 0 && held.count >= required) {
    config::GachaBoxTemplate* box = which->gachaBoxToGenerate();
    const Ptr<model::GachaBoxRewardTO> song = box ? ChooseSong(*box) : Ptr<model::GachaBoxRewardTO>();
    if (box && !song) break;  // the cards wait until there is a song for them
    held.count -= required;   // first, because the song can be the last one, and then the other cards are exchanged
    if (song)
      rewardSystem->AddRewardFromTO(
          *song, claimTransactionStep.ParentTransaction.get(), &claimTransactionStep, {}, RewardSource::CaseCards);
    events->Dispatch(CardsConsumedEvent{which, card, required});
    SanitiseRequiredCount(*which);
    UpdateRequiredCountInProfile(*which, GetCardCountRequiredToOpenCase(which));
    required = GetCardCountRequiredToOpenCase(which);
  }
  Cmd_ExchangeCardsOfFinishedCases();
  for (auto step : progress->CardsChanged) step(*container);
}

bool UserCases::CanOpen(const Case& which) {
  const int required = GetCardCountRequiredToOpenCase(&which);
  if (required <= 0 || GetCardCountForCase(&which) < required) return false;
  config::GachaBoxTemplate* box = which.gachaBoxToGenerate();
  return casesSystem->CanGetMoreCasesOfType(&which) && (!box || ChooseSong(*box));
}

static int CardsInFirstBox(const Transaction& transaction) {
  const auto boxes = transaction.FindStepsForType<GachaBoxTransactionStep>();
  const auto* cards = boxes.empty() ? nullptr : BoxTests::GetCardAndCountAtIndex(boxes[0]->GachaBox(), 0);
  return cards ? cards->count : 0;
}

// For the cards of a removed case, the player gets as many of another kind. A case can be full because it costs less
// since an update, or because it had no song before. It gets its own cards once more, so that it opens. The box only
// holds cards that the case can use now, and the player keeps the others.
void UserCases::GiveCardsAgain() {
  for (std::size_t i = data->cards.size(); i-- > 0;) {
    const Case* which = data->cards[i].caseTemplate();
    if (data->cards[i].count <= 0 || (which && !CanOpen(*which))) continue;
    auto cards = New<config::CardRewardTemplate>(data->Root());
    cards->set_card(which ? which->card() : gameConfig->CaseSettings->cardRewardPrimaryReplacement());
    cards->amount = data->cards[i].count;
    const Ptr<config::BaseRewardTemplate> reward = rewardSystem->FindRewardToGive(*cards);
    if (!reward) continue;
    data->cards.RemoveAt(i);
    const Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::CaseCards);
    rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
    transaction->CompleteForHome();
    const int unused = which ? cards->amount - CardsInFirstBox(*transaction) : 0;
    if (unused <= 0) continue;
    FindOrAdd(data->cards, *which, 0).count += unused;
    Cmd_ExchangeCardsOfFinishedCases();
  }
}

void UserCases::Cmd_ExchangeCardsOfFinishedCases() {
  for (std::size_t i = 0; i < data->cards.size(); ++i) {
    const Case* which = data->cards[i].caseTemplate();
    if (data->cards[i].count <= 0 || !casesSystem->HasGivenItsLastSong(which)) continue;
    auto cards = New<config::CardRewardTemplate>(data->Root());
    cards->set_card(which->card());
    cards->amount = data->cards[i].count;
    const Ptr<config::BaseRewardTemplate> reward = rewardSystem->FindRewardToGive(*cards);
    if (!reward) continue;
    events->Dispatch(CardsExchangedEvent{data->cards[i].caseTemplate(), data->cards[i].count});
    data->cards[i].count = 0;  // first, because the reward can be the last song of another case
    const Ref<Transaction> transaction = rewardSystem->CreateTransaction(RewardSource::CaseCards);
    rewardSystem->AddRewardFromTemplate(reward.get(), transaction.get());
    transaction->CompleteForHome();
  }
}

// If the content no longer contains a stored count, the next higher one is used, or the last one.
void UserCases::SanitiseRequiredCount(const Case& which) {
  Count* required = Find(data->countRequiredToOpenCase, &which);
  const std::vector<int>& counts = which.countRequiredToOpenCase;
  if (!required || counts.empty() || Contains(counts, required->count)) return;
  std::size_t index = counts.size();
  while (index > 0 && counts[index - 1] >= required->count) --index;
  required->count = counts[std::min(index, counts.size() - 1)];
}

void UserCases::UpdateRequiredCountInProfile(const Case& which, int existingRequireAmount) {
  Count* required = Find(data->countRequiredToOpenCase, &which);
  if (!required)
    return Logger::ErrorCh(kChannel, ErrorCodes::Cases_NoRequiredCountInProfile,
                           "No required count in profile for CaseTemplate:", which.id);
  const int next = GetCardCountRequiredToOpenCase(&which, existingRequireAmount, 1);
  if (next == 0)
    return Logger::ErrorCh(kChannel, ErrorCodes::Cases_NoNextRequiredCount,
                           "Error calculating next required amount for CaseTemplate:", which.id);
  required->count = next;
}

// Returns null if no song of this kind can be given now.
Ptr<model::GachaBoxRewardTO> UserCases::ChooseSong(config::GachaBoxTemplate& box) {
  auto reward = New<model::GachaBoxRewardTO>(box.Root());
  reward->GachaBox = New<model::GachaBoxTO>(box.Root());
  reward->GachaBox->set_box(&box);
  reward->Source = RewardSource::CaseCards;
  gachaBoxes->EvaluateGachaBoxBeatmaps(*reward->GachaBox, VexorRandom(randoms->GetNextRandomSongSeed()));
  return BoxTests::IsRewardsPopulated(reward->GachaBox.get()) ? reward : nullptr;
}

}  // namespace lumaro::logic
