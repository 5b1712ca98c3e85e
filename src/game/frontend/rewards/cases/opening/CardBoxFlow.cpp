#include "game/frontend/rewards/cases/opening/CardBoxFlow.h"

#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "game/frontend/rewards/boxes/opening/GachaBoxOpeningSequence.h"
#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/frontend/rewards/cases/opening/CardCaseSelectionVisualsElement.h"
#include "game/frontend/rewards/cases/opening/CaseOpeningSequenceCaseElement.h"
#include "game/frontend/rewards/cases/opening/WildCardCaseChoice.h"
#include "game/frontend/rewards/cases/opening/WishlistPrompt.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/boxes.h"

namespace lumaro {

using namespace logic;

static int CountOf(const config::CardTemplate* card, const List<model::CardAndCountTO>& counts) {
  for (const model::CardAndCountTO& entry : counts)
    if (entry.card() == card) return entry.count;
  return 0;
}

// Returns the step that put the cards into their cases. Returns null if the player still has to choose: without a
// choice, the cards are claimed before they are shown.
static const CardsClaimedTransactionStep* ClaimOf(const GachaBoxTransactionStep& step) {
  for (const auto* claim : step.ParentTransaction->FindStepsForType<CardsClaimedTransactionStep>())
    if (claim->ParentStep.get() == &step) return claim;
  return nullptr;
}

Task<bool> CardBoxFlow::Show(Ref<GachaBoxTransactionStep> step, MakeCardChoice makeCardChoice) {
  const Ptr<model::GachaBoxTO> gachaBox = step->GachaBox();
  ClearCardVisuals();
  for (const model::CardAndCountTO& cards : gachaBox->cardSelection->cardOptions) AddOption(*step, cards);
  co_await NextFrame();  // waits until the options have been laid out
  co_await DealCards();

  std::vector<Ref<CardCaseSelectionVisualsElement>> taken = options;
  if (BoxTests::PopulatedRewardHasUserInteraction(gachaBox.get())) {
    const int option = BoxTests::PopulatedRewardHasOptions(gachaBox.get()) ? co_await WaitForChoice() : 0;
    taken = {options[option]};
    co_await Claim(gachaBox, option, makeCardChoice);
  }
  bool filledCase = false;
  tempo->BeginStage();
  for (const auto& option : taken) {
    co_await option->FlyIntoCase(option->Card().currency() ? starMilestoneElement : nullptr);
    filledCase |= option->HasCase() && option->Case()->BoxFilledCount() > 0;
  }
  AnimateStarMilestoneElementOut();
  if (filledCase) co_await tempo->Pause(1.1f);
  co_return filledCase;
}

void CardBoxFlow::AddOption(const GachaBoxTransactionStep& step, const model::CardAndCountTO& cards) {
  auto* option = engineFactory->InstantiateFromPrefab(
      cardCaseSelectionVisualsPrefab, cardCaseSelectionVisualsPrefab->Placement()->Parent());
  option->Owner()->SetActive(true);
  option->Setup(*cards.card(), cards.count, *tempo);
  options.push_back(option);
  config::CaseTemplate* which = casesSystem->GetCaseForCard(cards.card());
  if (!which || !option->Case()) return;
  if (const CardsClaimedTransactionStep* claim = ClaimOf(step))
    option->Case()->Setup(*which, CountOf(cards.card(), claim->CardsBefore()),
                          CountOf(cards.card(), claim->RequiredCardsBefore()), cards.count);
  else option->Case()->Setup(*which, cards.count);
}

Task<> CardBoxFlow::DealCards() {
  for (const auto& option : options)
    co_await option->DealCards(
        box->Mouth(), {this, [this](int cardsOut) {
                         box->Pulse();
                         if (options.size() == 1) SetCaseDisplayCount(cardsOut);
                       }});
  co_await tempo->Pause(0.3f);
  box->Leave();
  box->FadeLight(0.35f, 0.6f);
  co_await tempo->Pause(0.3f);
  for (const auto& option : options)
    if (option->HasCase()) option->ShowCase();
  AnimateStarMilestoneElementIn();
  co_await tempo->Pause(0.6f);
}

Task<int> CardBoxFlow::WaitForChoice() {
  Completion<> chosen;
  selectedOption = -1;
  caseDisplayLabel->SetLoc("opencaseflow-choose-cards");
  for (int index = 0; index < static_cast<int>(options.size()); ++index) {
    options[index]->ShowChoice(true);
    options[index]->Button().AddListener(
        {this, [this, index, chosen]() mutable {
           if (!chosen.Done()) selectedOption = index;
           chosen.Set();
         }});
  }
  co_await tempo->WaitForPlayer(chosen);

  caseDisplayLabel->ClearLoc();
  for (const auto& option : options) {
    option->ShowChoice(false);
    if (option != options[selectedOption]) option->NotSelected();
  }
  if (!options[selectedOption]->Card().currency()) AnimateStarMilestoneElementOut();
  co_await options[selectedOption]->MoveToMiddle().Wait();
  co_return selectedOption;
}

Task<> CardBoxFlow::Claim(Ptr<model::GachaBoxTO> gachaBox, int option, MakeCardChoice makeCardChoice) {
  const Ptr<model::CardAndCountTO> cards = BoxTests::GetCardAndCountAtIndex(gachaBox.get(), option);
  Ptr<config::CaseTemplate> wildCardCase;
  if (BoxTests::PopulatedRewardChoiceIsWildCard(gachaBox.get(), option)) {
    caseDisplayLabel->SetLoc("opencaseflow-choose-case");
    wildCardCase = co_await wildCardCaseChoice->Choose(cards, gachaBox->cardSelection->seed);
    if (!wildCardCase) co_return;
    if (CaseOpeningSequenceCaseElement* element = options[option]->Case()) {
      element->Setup(*wildCardCase, cards->count);
      options[option]->ShowCase();
    }
  }
  SetCaseDisplayCount(cards->count);
  if (cards->card()->GiveLikedSong && casesSystem->WillUnlockCaseAfterAddingCardCount(*cards->card(), cards->count)) {
    tempo->SetSkipEnabled(false);  // the box with the wished-for song comes next
    co_await wishlistPrompt->Confirm();
  }
  makeCardChoice(option, wildCardCase.get());
}

Task<> CardBoxFlow::Leave() {
  box->FadeLight(0, Motion::kScreenOut.seconds);
  co_await tempo->Run(FadeTo(*whole, 0, Motion::kScreenOut.seconds)).Wait();
  ClearCardVisuals();
}

void CardBoxFlow::ClearCardVisuals() {
  for (const auto& option : std::exchange(options, {})) {
    option->Owner()->SetActive(false);
    Destroy(option->Owner());
  }
  As<RectTransform>(cardCaseSelectionVisualsPrefab->Placement()->Parent())->SetAnchoredPosition({});
  caseDisplayLabel->ClearLoc();
  starMilestoneElement->Owner()->SetActive(false);
  whole->SetAlpha(1);
}

void CardBoxFlow::SetCaseDisplayCount(int count) {
  caseDisplayLabel->SetLoc(
      SwayLang::GetTranslator(
          count == 1 ? "opencaseflow-you-received-card" : "opencaseflow-you-received-cards-fallback")
          .Bind("numCards", count));
}

void CardBoxFlow::AnimateStarMilestoneElementIn() {
  const auto stars =
      std::ranges::find_if(options, [](const auto& option) { return option->Card().currency() != nullptr; });
  if (stars == options.end()) return;
  starMilestoneElement->Owner()->SetActive(true);
  starMilestoneElement->InitialiseCurrency((*stars)->Card().currency());
  CanvasGroup& group = *starMilestoneElement->GetComponent<CanvasGroup>();
  group.SetAlpha(0);
  tempo->Run(FadeTo(group, 1, Motion::kDialog.seconds));
}

// Fades out after a second, so that the player can read the final number.
void CardBoxFlow::AnimateStarMilestoneElementOut() {
  if (!starMilestoneElement->Owner()->ActiveSelf()) return;
  tempo->Run(FadeTo(*starMilestoneElement->GetComponent<CanvasGroup>(), 0, Motion::kScreenOut.seconds).Delay(1));
}

}  // namespace lumaro
