#include "game/frontend/profile/cosmetics/CosmeticRemovedDialog.h"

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
  ActAtTap(*this, getRewardButton, {this, &CosmeticRemovedDialog::OnGetButtonPressed});
}

void CosmeticRemovedDialog::Setup(const Ref<CosmeticRemovedTransactionStep>& step, Callback<> whenShown) {
  cosmeticRemovedTransactionStep = step;
  onComplete = std::move(whenShown);
  face->SetText(Lang::Tran(TitleOf(step->CosmeticType())));
  const auto replacement = cosmeticRewards->TryCreateReplacementCosmeticGachaBox(step->CosmeticType());
  const bool hasAnother = !((*replacement).*logic::CosmeticCollection::ListFor(step->CosmeticType())).empty();
  face->SetDetail(Lang::Tran(hasAnother ? "cosmetic-removed-another" : "cosmetic-removed-other"));
}

void CosmeticRemovedDialog::OnGetButtonPressed() {
  const Ref<CosmeticRemovedTransactionStep> step = std::exchange(cosmeticRemovedTransactionStep, nullptr);
  if (!step) return;
  auto audit = New<commands::ClaimCosmeticRemovalReward_VexorAudit>(gameConfig->Root());
  audit->cosmeticId = step->CosmeticId();
  audit->cosmeticType = step->CosmeticType();
  const GenericRewardProcessSetup replacement{
      .Transaction = vexorClient->ExecuteAndCaptureEvent<Transaction>(audit), .OnComplete = onComplete};
  rewarderHelper->SendTransactionStepSeenAudit(step.get());
  Close({this, [this, replacement] { RunToTheEnd(rewardProcess->ShowRewardsProcess(replacement)); }});
}

BackKey CosmeticRemovedDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  OnGetButtonPressed();
  return BackKey::Done;
}

}  // namespace lumaro
