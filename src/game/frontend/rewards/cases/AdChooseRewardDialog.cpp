#include "game/frontend/rewards/cases/AdChooseRewardDialog.h"

#include "game/frontend/rewards/boxes/opening/OpeningTempo.h"
#include "game/frontend/rewards/cases/opening/CardCaseSelectionVisualsElement.h"
#include "game/frontend/rewards/cases/opening/CaseOpeningSequenceCaseElement.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/text/Lang.h"
#include "game/text/SwayText.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/vantor.commands/ads.h"
#include "model/vantor.model/ads.h"

namespace lumaro {

using namespace logic;

static constexpr int kNothingToShow = 117;

void AdChooseRewardDialog::OnInjected() {
  UIDialog::OnInjected();
  ActAtTap(*this, skipButton, {this, &AdChooseRewardDialog::HandleSkipSelected});
  ActAtTap(*this, watchAdButton, {this, &AdChooseRewardDialog::HandleWatchAdSelected});
}

Task<> AdChooseRewardDialog::TransitionIn() {
  for (const auto& option : std::exchange(options, {})) Destroy(option->Owner());
  As<RectTransform>(cardCaseSelectionVisualsPrefab->Placement()->Parent())->SetAnchoredPosition({});
  selectedOption = -1;
  watchAdButton->SetInteractable(false);
  const bool needsToChoose =
      setup.gachaBoxTO && setup.gachaBoxTO->cardSelection && setup.gachaBoxTO->cardSelection->needsToChoose;
  watchAdButton->GetComponent<Face>()->SetText(Lang::Tran(needsToChoose ? "ad-cards-choose" : "ad-cards-watch"));
  cardRangeText->SetLoc(SwayLang::GetTranslator("ad-cards-about"));
  if (!setup.gachaBoxTO)
    Logger::ErrorCh("GachaBoxes", kNothingToShow, "Trying to show ad choose reward flow for box that doesn't exist");
  else if (setup.gachaBoxTO->cardSelection) SetupVisuals(*setup.gachaBoxTO->cardSelection);
  else
    Logger::ErrorCh(
        "GachaBoxes", kNothingToShow, "Trying to show case card reward flow for box that doesn't contain any cards -",
        setup.gachaBoxTO->box() ? setup.gachaBoxTO->box()->idLabel : "");
  return UIDialog::TransitionIn();
}

// If the number of cards is random, the dialog shows the smallest number that the player can get.
void AdChooseRewardDialog::SetupVisuals(const model::CardSelectionTO& selection) {
  const config::CardPickerTemplate* picker = selection.cardPicker();
  const bool isRandomAmount = selection.cardOptions.size() > 1 && picker && picker->cardsMin != picker->cardsMax;
  if (isRandomAmount)
    cardRangeText->SetLoc(
        SwayLang::GetTranslator("ad-choose-rewarddialog-you-will-get")
            .Bind("min", picker->cardsMin)
            .Bind("max", picker->cardsMax));

  for (const model::CardAndCountTO& cards : selection.cardOptions) {
    Logger::LogCh("GachaBoxes", "Card Option:", options.size());
    auto* option = engineFactory->InstantiateFromPrefab(
        cardCaseSelectionVisualsPrefab, cardCaseSelectionVisualsPrefab->Placement()->Parent());
    option->Owner()->SetActive(true);
    option->Setup(*cards.card(), isRandomAmount ? picker->cardsMin : cards.count, *tempo);
    if (isRandomAmount) option->HideCount();
    config::CaseTemplate* which = casesSystem->GetCaseForCard(cards.card());
    if (which && option->Case()) option->Case()->Setup(*which, isRandomAmount ? 0 : cards.count);
    option->Button().AddListener(
        {this, [this, index = static_cast<int>(options.size())] { HandleCardAreaSelected(index); }});
    options.push_back(option);
  }
}

void AdChooseRewardDialog::OnTransitionInComplete() {
  UIDialog::OnTransitionInComplete();
  dealing = RunWhileOpen(DealCards());
  const config::GachaBoxTemplate* box = setup.gachaBoxTO ? setup.gachaBoxTO->box() : nullptr;
  ads->ReportOffer(ads->Offer(VideoAdInProgressType::BonusCards).Add("ad_reward", box ? box->idLabel : "unknown"));
}

Task<> AdChooseRewardDialog::DealCards() {
  for (const auto& option : options) {
    if (option->HasCase()) option->ShowCase();
    else option->ShowJourneyCase();
    co_await option->DealCards(option->Placement()->Position(), [](int) {});
  }
  for (const auto& option : options) option->ShowChoice(true);
  if (options.empty() || setup.gachaBoxTO->cardSelection->needsToChoose) co_return;
  Select(0);
}

void AdChooseRewardDialog::Select(int optionIndex) {
  selectedOption = optionIndex;
  watchAdButton->SetInteractable(true);
  for (const auto& option : options) option->Button().SetInteractable(false);
}

void AdChooseRewardDialog::HandleCardAreaSelected(int optionIndex) {
  Select(optionIndex);
  watchAdButton->GetComponent<Face>()->SetText(Lang::Tran("ad-cards-watch"));
  for (const auto& option : options)
    if (option != options[optionIndex]) option->NotSelected();
  options[optionIndex]->MoveToMiddle();
}

void AdChooseRewardDialog::HandleSkipSelected() {
  auto audit = New<commands::ExpireBonusCardsSystem_VexorAudit>(gameConfig->Root());
  audit->skipped = true;
  vexorClient->Execute(audit);
  Leave();
}

void AdChooseRewardDialog::Leave() {
  StopTask(dealing);
  if (setup.OnLeft) setup.OnLeft();
  Close();
}

void AdChooseRewardDialog::HandleWatchAdSelected() {
  if (setup.OnWatchAdSelected) setup.OnWatchAdSelected(setup.gachaBoxTO.get(), selectedOption);
  Close();
}

BackKey AdChooseRewardDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  Leave();
  return BackKey::Done;
}

}  // namespace lumaro
