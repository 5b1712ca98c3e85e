#include "game/frontend/profile/cosmetics/CosmeticRemovedDialog.h"

#include "game/frontend/rewardinfo/CurrencyCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/text/Lang.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/game.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

using namespace logic;

static const char* TitleOf(CosmeticType kind) {
  switch (kind) {
    case CosmeticType::Emoji: return "cosmetic-removed-emoji";
    case CosmeticType::CallingCard: return "cosmetic-removed-card";
    case CosmeticType::ProfileIcon: return "cosmetic-removed-icon";
    default: return "cosmetic-removed-skin";
  }
}

void CosmeticRemovedDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, getRewardButton);
}

void CosmeticRemovedDialog::Setup(const Ref<CosmeticRemovedTransactionStep>& step, Callback<> whenShown) {
  cosmeticRemovedTransactionStep = step;
  onComplete = std::move(whenShown);
  face->SetText(Lang::Tran(TitleOf(step->CosmeticType())));
  const auto replacement = cosmeticRewards->TryCreateReplacementCosmeticGachaBox(step->CosmeticType());
  const bool hasAnother = !((*replacement).*logic::CosmeticCollection::ListFor(step->CosmeticType())).empty();
  face->SetDetail(Lang::Tran(hasAnother ? "cosmetic-removed-another" : "cosmetic-removed-other"));
}

void CosmeticRemovedDialog::Close(Callback<> onClosed) {
  const bool closes = CanClose();
  UIDialog::Close(std::move(onClosed));
  if (closes) RunToTheEnd(ClaimReplacement());
}

// Money flies while the dialog fades, because the dialog covers the currency bar.
Task<> CosmeticRemovedDialog::ClaimReplacement() {
  const Ref<CosmeticRemovedDialog> self = this;
  const Callback<> whenShown = std::exchange(onComplete, {});
  const Ref<CosmeticRemovedTransactionStep> step = std::exchange(cosmeticRemovedTransactionStep, nullptr);
  if (!step) co_return;
  auto audit = New<commands::ClaimCosmeticRemovalReward_VexorAudit>(gameConfig->Root());
  audit->cosmeticId = step->CosmeticId();
  audit->cosmeticType = step->CosmeticType();
  const Ref<Transaction> replacement = vexorClient->ExecuteAndCaptureEvent<Transaction>(audit);
  rewarderHelper->SendTransactionStepSeenAudit(step.get());
  co_await rewardProcess->ShowRewardsProcess(
      {.Transaction = replacement, .CurrencySourceTransform = As<RectTransform>(getRewardButton->Placement())});
  // The next news may need this dialog, and covers the currency bar.
  while (self && IsOpen()) co_await NextFrame();
  co_await currencyCollector->WaitForArrival();
  if (whenShown) whenShown();
}

}  // namespace lumaro
