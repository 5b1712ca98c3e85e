#include "game/frontend/promos/reactivation/ReactivationBundleDialog.h"

#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewardinfo/elements/RewardElement.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/images/StreamedPicture.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/promos/Promos.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/rewards.h"
#include "model/vantor.commands/shop.h"

namespace lumaro {

void ReactivationBundleDialog::Setup(const Ptr<config::ReactivationBundleTemplate>& bundle,
                                     Callback<logic::Transaction*> onComplete, bool isCheat) {
  SetDestroyOnTransitionOut(true);
  claimButton->ClearListener();
  CloseAtTap(*this, claimButton);
  completeAction = std::move(onComplete);
  // If src/logic rejects a command, the session ends.
  if (isCheat || reactivationBundleSystem->CanClaim(*bundle)) Claim(*bundle, isCheat);
  ShowRewards(*bundle);
  SetAnyTextReplacements(*bundle);
  SetAnyImageReplacement(*bundle);
}

void ReactivationBundleDialog::ShowRewards(const config::ReactivationBundleTemplate& bundle) {
  for (const Ref<RewardElement>& element : std::exchange(spawnedRewardElements, {})) Destroy(element->Owner());
  if (!rewardElement || !rewardParent) return;
  for (config::BaseRewardTemplate& reward : bundle.rewards) {
    RewardElement* element = engineFactory->InstantiateFromPrefab(rewardElement, rewardParent);
    element->Setup(&reward, /*forceText=*/false);
    element->Owner()->SetActive(true);
    spawnedRewardElements.push_back(element);
    if (As<config::CurrencyRewardTemplate>(&reward)) currencySource = As<RectTransform>(element->Placement());
  }
}

void ReactivationBundleDialog::SetAnyTextReplacements(const config::ReactivationBundleTemplate& bundle) {
  const auto replace = [](const Ref<SwayText>& label, const Translation* replacement) {
    if (label && replacement) label->SetLoc(replacement);
  };
  replace(titleText, bundle.titleReplacementLoc());
  replace(descriptionText, bundle.descriptionReplacementLoc());
  replace(buttonText, bundle.buttonTextReplacementLoc());
}

void ReactivationBundleDialog::SetAnyImageReplacement(const config::ReactivationBundleTemplate& bundle) {
  if (!streamableImage) return;
  streamableImage->Owner()->SetActive(bundle.imageReplacement != nullptr);
  if (bundle.imageReplacement) streamableImage->Load(bundle.imageReplacement);
}

void ReactivationBundleDialog::Claim(const config::ReactivationBundleTemplate& bundle, bool isCheat) {
  auto audit = New<vantor::commands::ClaimReactivationBundle_VexorAudit>(bundle.Root());
  audit->reactivationBundle_id = bundle.id;
  audit->debugAllow = isCheat;
  transaction = vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit);
}

Task<> ReactivationBundleDialog::TransitionOut() {
  if (transaction) co_await FlyCurrencies();
  co_await UIDialog::TransitionOut();
}

// Without the currency bar, the steps stay unseen. The home screen then presents them with the other rewards.
Task<> ReactivationBundleDialog::FlyCurrencies() {
  const CurrencySteps steps = Held(transaction->FindStepsForType<logic::CurrencyTransactionStep>(logic::YesNoAny::No));
  for (const Ref<logic::CurrencyTransactionStep>& step : steps) {
    const Ref<CurrencyHUD> currencyBar = co_await screenManager->GetScreen<CurrencyHUD>();
    if (!currencyBar) co_return;
    Completion<> landed;
    const Callback<> onLanded{this, [landed]() mutable { landed.Set(); }};
    currencyBar->UpdateCurrency(step, {.from = currencySource, .onComplete = onLanded, .lockInteractions = true});
    co_await landed;
    rewarder->SendTransactionStepSeenAudit(step.get());
  }
}

void ReactivationBundleDialog::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  if (const auto report = std::exchange(completeAction, {})) report(transaction.get());
}

}  // namespace lumaro
