#include "logic/campaign/boxes/CardGachaBoxSystem.h"

#include "core/collections/ListQueries.h"
#include "data/ProtoInput.h"
#include "logic/analytics/AnalyticsUtils.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/campaign/boxes/AdTotaliserSystem.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/boxes/UserCases.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/profile/UserRandoms.h"
#include "logic/random/RandomSelection.h"
#include "logic/random/VexorMath.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/utilities/Queries.h"
#include "logic/utilities/UserDebugData.h"
#include "model/config/game.h"
#include "model/config/rewards.h"
#include "model/vantor.model/rewards.h"

namespace lumaro::logic {

static constexpr const char* kCasesChannel = "Cases";
using Case = CardGachaBoxSystem::Case;
using Card = CardGachaBoxSystem::Card;

const config::CaseSettings& CardGachaBoxSystem::Settings() const {
  if (!gameConfig->CaseSettings) throw InvalidOperationError("The content has no settings for card cases");
  return *gameConfig->CaseSettings;
}

// ---- Filling a box

void CardGachaBoxSystem::Cmd_PopulateCards(
    BoxTO& gachaBox, GachaBoxTransactionStep* parentGachaBoxStep, bool allowAutoClaim) {
  if (!BoxTests::TestIsCardBox(gachaBox.box())) return;
  VexorRandom random(randoms->GetNextRandomSongSeed());
  const bool isLiveOpsBundle = parentGachaBoxStep && parentGachaBoxStep->Source == RewardSource::LiveOpsBundle;
  DrawCards(gachaBox, random, isLiveOpsBundle);
  userCases->Cmd_CaseDropped();
  if (allowAutoClaim && parentGachaBoxStep) Cmd_TryAutoClaimNonChoiceCards(gachaBox, *parentGachaBoxStep);
}

void CardGachaBoxSystem::DrawCards(BoxTO& gachaBox, VexorRandom& random, bool isLiveOpsBundle) {
  gachaBox.cardSelection = New<model::CardSelectionTO>(gachaBox.Root());
  model::CardSelectionTO& selection = *gachaBox.cardSelection;
  selection.seed = random.Seed1();
  const config::CardGachaBoxOptions& options = *gachaBox.box()->DropCards;
  if (options.fixedCards.empty()) return CalculateCardsToDrop(gachaBox, random, isLiveOpsBundle);

  for (const model::CardAndCountTO& fixed : options.fixedCards)
    AddCards(gachaBox, fixed.card(), fixed.count, isLiveOpsBundle);
  selection.needsToChoose = options.fixedCardsIsChoice && selection.cardOptions.size() > 1;
  config::CardPickerTemplate* picker = core::GetSafe(options.fixedOptions(), 0);
  if (!picker) Logger::ErrorCh(kCasesChannel, ErrorCodes::NullObject, "Tried to make a cardPicker but it was null.");
  selection.set_cardPicker(picker);
}

std::vector<Case*> CardGachaBoxSystem::GetAvailableCases() {
  std::vector<Case*> available = Settings().allCardBoxes();
  std::erase_if(available, [&](Case* each) {
    return !each || !each->card() || (each->pickWeight <= 0 && each->fixedPickProbability <= 0) ||
           !cases->CanGetMoreCasesOfType(each);
  });
  return available;
}

// Some cases have a fixed share of all boxes. The others are drawn by weight.
static Case* PickRandomCase(const std::vector<Case*>& availableCases, VexorRandom& random) {
  float drawn = random.GetFloat(), sum = 0;
  for (Case* each : availableCases)
    if ((sum += each->fixedPickProbability) > drawn) return each;
  return *ChooseFromWeight(availableCases, [](const Case* each) { return std::max(1, each->pickWeight); }, random);
}

static int Multiplied(const Case& which, int count) {
  return std::max(which.dropCountAdjMin, std::max(1, VexorMath::CeilToInt(which.dropCountMultiplier * float(count))));
}

void CardGachaBoxSystem::CalculateCardsToDrop(BoxTO& gachaBox, VexorRandom& random, bool isLiveOpsBundle) {
  const Box& box = *gachaBox.box();
  std::vector<Case*> available = GetAvailableCases();
  if (available.empty())
    return Logger::ErrorCh(
        kCasesChannel, ErrorCodes::Cards_NothingToGive, "We were not able to find any card boxes to give", box.idLabel);
  Case* next = PickRandomCase(available, random);
  const config::CardPickerTemplate* picker = PickRandomPicker(box, random, int(available.size()), *next);
  if (!picker)
    return Logger::ErrorCh(kCasesChannel, ErrorCodes::Cards_NothingToGive,
                           "We were not able to find any picker to use. Gacha box:", box.idLabel);

  int count = CalculateCardCount(random, *picker);
  for (std::uint32_t taken = 0;; next = PickRandomCase(available, random)) {
    AddCards(gachaBox, next->card(), count > 0 && next->dropCountMultiplier > 0 ? Multiplied(*next, count) : count,
             isLiveOpsBundle);
    std::erase(available, next);
    if (++taken >= picker->numCardTypes || available.empty()) break;
  }
  gachaBox.cardSelection->cardPicker_id = picker->id;
  gachaBox.cardSelection->needsToChoose = picker->allowChoice && gachaBox.cardSelection->cardOptions.size() > 1;
}

// The player can only choose if there are enough different cards.
bool CardGachaBoxSystem::CanUsePicker(const config::CardPickerTemplate& picker, int variety) const {
  std::int64_t spare = std::max<std::int64_t>(0, std::int64_t(Settings().minCardVarietyRequiredToOfferChoices) - 2);
  return variety >= std::int64_t(picker.numCardTypes) + spare;
}

config::CardPickerTemplate* CardGachaBoxSystem::PickRandomPicker(
    const Box& box, VexorRandom& random, int variety, const Case& firstCase) const {
  for (config::CardPickerTemplate* fixed : box.DropCards->fixedOptions())
    if (fixed && CanUsePicker(*fixed, variety)) return fixed;
  std::vector<config::CardPickerTemplate*> pickers = Settings().cardPickers();
  std::erase_if(pickers, [&](const auto* picker) {
    return !picker || picker->pickWeight < 1 || !CanUsePicker(*picker, variety);
  });
  bool canHaveOthers = variety > 1 && AnyOf(pickers, [](const auto* picker) { return picker->numCardTypes > 1; });
  if (canHaveOthers && firstCase.forceOtherOptionsOnDrop)
    std::erase_if(pickers, [](const auto* picker) { return picker->numCardTypes < 2; });
  config::CardPickerTemplate* const* chosen =
      ChooseFromWeight(pickers, [](const auto* picker) { return picker->pickWeight; }, random);
  return chosen ? *chosen : nullptr;
}

int CardGachaBoxSystem::CalculateCardCount(VexorRandom& random, const config::CardPickerTemplate& picker) const {
  if (int forced = debugData->GetCardCaseForceAmount())
    return VexorMath::Clamp(forced, picker.cardsMin, picker.cardsMax);
  if (picker.cardAmountProbability) {
    std::vector<config::CardPickerAmountProbabiltyEntry*> entries;
    for (auto& entry : picker.cardAmountProbability->entries) entries.push_back(&entry);
    auto* const* chosen = ChooseFromWeight(entries, [](const auto* entry) { return entry->weight; }, random);
    if (chosen && (*chosen)->cardAmount != 0) return (*chosen)->cardAmount;
  }
  return random.Range(picker.cardsMin, picker.cardsMax + 1);
}

void CardGachaBoxSystem::AddCards(BoxTO& gachaBox, Card* card, int count, bool isLiveOpsBundle) {
  if (!card) return;
  const int useful = Clamp(*card, count).value_or(count);
  if (!CanGive(*card, useful, isLiveOpsBundle)) return;
  auto option = New<model::CardAndCountTO>(gachaBox.Root());
  option->card_id = card->id;
  option->count = useful;
  gachaBox.cardSelection->cardOptions.Add(option);
}

// ---- Limiting the cards to the remaining songs

// The limit is the number of cards that opens the case for every remaining song, plus less than one more opening.
std::optional<int> CardGachaBoxSystem::Clamp(const Card& card, int count) {
  const Case* which = cases->GetCaseForCard(&card);
  const CasesSystem::CaseUnlockData* songs = which ? cases->GetOrCreateUnlockData(which) : nullptr;
  if (count <= 0 || !songs) return {};
  if (Debug_IgnoreBoxCountChecking) return count;
  int price = userCases->GetCardCountRequiredToOpenCase(which), held = userCases->GetCardCountForCase(which);
  int openings = card.GiveLikedSong ? 1 : int(songs->AvailableSongsWithAllocatedRemoved.size());
  int left = count, given = 0, opened = 0;
  for (; opened < openings && left > 0; ++opened) {
    int needed = userCases->GetCardCountRequiredToOpenCase(which, price, opened) - (opened == 0 ? held : 0);
    if (needed < 1)
      Logger::WarnCh(
          kCasesChannel, "Requirement for Card Case ", which->idLabel, " should be positive but it's ", needed);
    int used = std::min(left, std::max(0, needed));
    left -= used;
    given += used;
  }
  int next = userCases->GetCardCountRequiredToOpenCase(which, price, opened) - (openings < 1 ? held : 0);
  return next > 0 ? given + std::min(left, next - 1) : given;
}

bool CardGachaBoxSystem::CanGiveAllCards(const Card& card, int amount) {
  if (card.GiveDeluxeSong && (!featureFlags->DeluxeModeEnabled() || !deluxeBeatmaps->IsDeluxeFeatureUnlocked()))
    return false;
  if (!card.CaseChoices_id.empty())
    return AnyOf(card.CaseChoices(), [&](const Case* choice) { return cases->CanGetMoreCasesOfType(choice); });
  return Clamp(card, amount) == amount;
}

bool CardGachaBoxSystem::CanGiveBundleCards(const Card& card, int amount) {
  return featureFlags->GiveLiveOpsCardsEvenIfNoSong()
             ? CanGiveAllCards(card, amount)
             : cases->CanGetMoreCardsOfType(&card);
}

bool CardGachaBoxSystem::CanGive(const Card& card, int count, bool isLiveOpsBundle) {
  return isLiveOpsBundle ? CanGiveBundleCards(card, count) : cases->CanGetMoreCardsOfType(&card);
}

bool CardGachaBoxSystem::CalculateIsValid(const BoxTO& gachaBox) {
  return !BoxTests::IsCardRewards(&gachaBox) || !AnyOf(gachaBox.cardSelection->cardOptions, [&](auto& option) {
    return !cases->CanGetMoreCardsOfType(option.card());
  });
}

bool CardGachaBoxSystem::CalculateCanDropAnyCard(const Box& gachaBox) {
  if (!gachaBox.DropCards) return true;
  const config::CardGachaBoxOptions& options = *gachaBox.DropCards;
  if (!options.fixedCards.empty())
    return !AnyOf(options.fixedCards, [&](auto& fixed) { return !cases->CanGetMoreCardsOfType(fixed.card()); });
  if (!options.fixedOptions_id.empty()) {
    int variety = int(GetAvailableCases().size());
    return AnyOf(options.fixedOptions(), [&](const auto* picker) { return picker && CanUsePicker(*picker, variety); });
  }
  return AnyOf(Settings().allCardBoxes(), [&](const Case* each) {
    return each && each->card() && !each->card()->GiveLikedSong && cases->CanGetMoreCasesOfType(each);
  });
}

// ---- Claiming

bool CardGachaBoxSystem::Cmd_TryAutoClaimNonChoiceCards(BoxTO& gachaBox, GachaBoxTransactionStep& parentGachaBoxStep) {
  if (!BoxTests::IsCardRewards(&gachaBox) || BoxTests::PopulatedRewardHasUserInteraction(&gachaBox)) return false;
  Transaction& transaction = *parentGachaBoxStep.ParentTransaction;
  if (analytics->Enabled) parentGachaBoxStep.SendAnalytic(transaction, *analytics);
  parentGachaBoxStep.SkipAnalytics = true;

  auto step = New<CardsClaimedTransactionStep>(&gachaBox, 0);
  if (const config::GachaBoxTemplate* box = parentGachaBoxStep.Box()) {
    if (transaction.Source() == RewardSource::AdTotaliserReward) step->Analytics_RewardSourceString = box->idLabel;
    else if (transaction.SeasonTrackingData())
      step->Analytics_RewardSourceString = AnalyticsUtils::AddSeasonAnalyticsPrefix(transaction.Source(), box->idLabel);
  }
  transaction.AddStep(step, &parentGachaBoxStep);
  for (const model::CardAndCountTO& cards : gachaBox.cardSelection->cardOptions)
    Claim(cards, *step, /*choiceIndex=*/-1);
  return true;
}

void CardGachaBoxSystem::Cmd_ClaimCardsWithChoice(BoxTO& gachaBox, int choiceIndex, Transaction& transaction) {
  if (!gachaBox.cardSelection)
    return Logger::ErrorCh(kCasesChannel, ErrorCodes::Cards_NothingToGive,
                           "Tried to get the selection but there's no gacha box or no cardSelection.");
  const model::CardAndCountTO* chosen = BoxTests::GetCardAndCountAtIndex(&gachaBox, choiceIndex);
  if (!chosen)
    return Logger::ErrorCh(
        kCasesChannel, ErrorCodes::Cards_InvalidOption,
        "Tried to get the selection but there's no cardOptions or the index is invalid:", choiceIndex);
  auto step = New<CardsClaimedTransactionStep>(&gachaBox, 0);
  transaction.AddStep(step);
  Claim(*chosen, *step, choiceIndex);
  step->StepTO->seen = true;
}

void CardGachaBoxSystem::Cmd_ClaimCardsWithWildCard(
    BoxTO& gachaBox, int choiceIndex, const Case& caseChoice, Transaction& transaction) {
  if (model::CardAndCountTO* chosen = BoxTests::GetCardAndCountAtIndex(&gachaBox, choiceIndex))
    chosen->set_card(caseChoice.card());
  Cmd_ClaimCardsWithChoice(gachaBox, choiceIndex, transaction);
}

void CardGachaBoxSystem::Claim(const model::CardAndCountTO& cards, CardsClaimedTransactionStep& step, int choiceIndex) {
  const Card* card = cards.card();
  if (!card) return;
  Transaction& transaction = *step.ParentTransaction;
  if (card->currency()) {
    auto money = New<model::CurrencyRewardTO>(gameConfig->Root());
    money->Currency = New<model::CurrencyAmountTO>(gameConfig->Root());
    money->Currency->set_currency(card->currency());
    money->Currency->amount = cards.count;
    money->Source = RewardSource::CaseCards;
    rewardSystem->AddRewardFromTO(*money, &transaction, &step, {}, RewardSource::CardOption);
    return;
  }
  const Case* which = cases->GetCaseForCard(card);
  if (const Box* reward = which ? which->gachaBoxToGenerate() : nullptr) {
    transaction.SetCustomAnalyticSourceForType(TypeOf<GachaBoxTransactionStep>(), which->idLabel);
    transaction.SetCustomAnalyticSourceForType(TypeOf<SongAddedTransactionStep>(), reward->idLabel);
  }
  userCases->Cmd_ClaimCard(cards, step);
  if (analytics->Enabled) TrackClaim(cards, step, choiceIndex);
}

// ---- Replacement cards

CardGachaBoxSystem::CardAndCount CardGachaBoxSystem::FindReplacement(const Card* cardToReplace, int count) {
  Card* replacement = Settings().cardRewardPrimaryReplacement();
  if (replacement == cardToReplace || !cases->CanGetMoreCardsOfType(replacement)) {
    auto others = Settings().cardRewardSecondaryReplacements();
    auto found = std::find_if(
        others.begin(), others.end(), [&](const Card* card) { return cases->CanGetMoreCardsOfType(card); });
    replacement = found == others.end() ? nullptr : *found;
  }
  const Case* which = cases->GetCaseForCard(replacement);
  return {replacement, which ? Multiplied(*which, count) : count};
}

CardGachaBoxSystem::CardAndCount CardGachaBoxSystem::FindReplacement(const Box& box) {
  if (!box.DropCards || !gameConfig->CaseSettings || !Settings().cardRewardPrimaryReplacement()) return {};
  const config::CardGachaBoxOptions& options = *box.DropCards;
  if (options.fixedCards.size() == 1 && options.fixedCards[0].count > 0)
    return FindReplacement(options.fixedCards[0].card(), options.fixedCards[0].count);
  const config::CardPickerTemplate* picker = core::GetSafe(options.fixedOptions(), 0);
  if (!picker) return {};
  VexorRandom random(randoms->GetCurrentRandomGachaSeed());
  int count = random.Range(picker->cardsMin, picker->cardsMax);
  return count < 1 ? CardAndCount() : FindReplacement(nullptr, count);
}

Ptr<config::CardRewardTemplate> CardGachaBoxSystem::TryCreateReplacementRewardTemplate(const Card* card, int count) {
  if (!card || count == 0 || !gameConfig->CaseSettings) return {};
  CardAndCount found = FindReplacement(card, count);
  if (!found.card || found.count < 1) return {};
  auto reward = New<config::CardRewardTemplate>(card->Root());
  reward->set_card(found.card);
  reward->amount = found.count;
  return reward;
}

// Returns the same box with the replacement cards.
Ptr<config::GachaBoxRewardTemplate> CardGachaBoxSystem::TryCreateReplacementRewardTemplate(
    const config::GachaBoxRewardTemplate& reward) {
  CardAndCount found = reward.GachaBox() ? FindReplacement(*reward.GachaBox()) : CardAndCount();
  if (!found.card || found.count < 1) return {};
  Ptr<Box> box = DeepCopy(*reward.GachaBox());
  auto options = New<config::CardGachaBoxOptions>(box->Root());
  options->fixedOptions_id = box->DropCards->fixedOptions_id;
  auto cards = New<model::CardAndCountTO>(box->Root());
  cards->set_card(found.card);
  cards->count = found.count;
  options->fixedCards.Add(cards);
  box->DropCards = options;
  auto replacement = New<config::GachaBoxRewardTemplate>(box->Root());
  replacement->set_GachaBox(box.get());
  return replacement;
}

// ---- Analytics

static std::string ChoiceId(const UserCases& userCases) { return Concat("card_", userCases.NumCasesOpened()); }

void CardGachaBoxSystem::TrackClaim(const model::CardAndCountTO& cards, CardsClaimedTransactionStep& step,
                                    int choiceIndex) {
  Transaction& transaction = *step.ParentTransaction;
  std::string source = step.Analytics_RewardSourceString;
  if (source.empty()) source = transaction.GetAnalyticsRewardSourceString(step);
  auto event = New<VexorAnalyticEvent>(AnalyticsNames::CollectEvent);
  event->Add(AnalyticsNames::RewardSource, source.empty() ? std::string(EnumName(transaction.Source())) : source);
  event->Add(AnalyticsNames::Item, cards.card()->idLabel).Add(AnalyticsNames::ItemQuantity, cards.count);
  deluxeBeatmaps->PopulateCollectAnalytics(*event);
  adTotaliser->AddAdTotaliserAnalytics(*event);
  if (!transaction.Analytics_IAP_ProductId.empty())
    event->Add(AnalyticsNames::iap_game_product_id, transaction.Analytics_IAP_ProductId);
  if (!transaction.Analytics_IAP_PurchaseId.empty())
    event->Add(AnalyticsNames::iap_purchase_id, transaction.Analytics_IAP_PurchaseId);
  if (!transaction.Analytics_PromoId.empty()) event->Add(AnalyticsNames::promo_id, transaction.Analytics_PromoId);
  if (choiceIndex >= 0) event->Add(AnalyticsNames::Choice_ID, ChoiceId(*userCases));
  if (const auto* season = transaction.SeasonTrackingData(); season && season->activeSeason_id)
    event->Add(AnalyticsNames::tour_season_id, season->activeSeason_id)
        .Add(AnalyticsNames::tour_level, season->seasonLevelIndex + 1);
  analytics->Track(event);
}

void CardGachaBoxSystem::SendChoiceAnalyticIfRequired(
    const BoxTO& gachaBox, const config::CampaignGachaBoxSlotTemplate* slot, std::optional<DateTime> endTime) {
  if (!analytics->Enabled || !BoxTests::PopulatedRewardHasOptions(&gachaBox)) return;
  const std::string& label = gachaBox.box()->idLabel;
  for (const model::CardAndCountTO& option : gachaBox.cardSelection->cardOptions) {
    auto event = New<VexorAnalyticEvent>(AnalyticsNames::ChoiceEvent);
    event->Add(AnalyticsNames::Item, option.card() ? option.card()->idLabel : "")
        .Add(AnalyticsNames::ItemQuantity, option.count);
    event->Add(AnalyticsNames::RewardSource, label).Add(AnalyticsNames::Choice_ID, ChoiceId(*userCases));
    if (slot) event->Add(Concat(AnalyticsNames::RecordBox_Slot_Prefix, slot->id), label);
    if (endTime) event->Add(AnalyticsNames::RecordBox_EndTime, endTime->UnixMilliseconds());
    analytics->Track(event);
  }
}

}  // namespace lumaro::logic
