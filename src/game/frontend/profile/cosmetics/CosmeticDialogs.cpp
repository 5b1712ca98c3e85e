#include "game/frontend/profile/cosmetics/CosmeticDialogs.h"

#include "game/frontend/rewardinfo/effects/PaperFlakes.h"
#include "game/frontend/rewardinfo/elements/CosmeticPicture.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/CloseButtons.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

static constexpr float kLookAtEquipped = 1;  // seconds

void BaseCosmeticDialog::OnInjected() {
  UIDialog::OnInjected();
  CloseAtTap(*this, closeButton);
  if (equipButton) ActAtTap(*this, equipButton, {this, [this] { RunWhileOpen(Equip()); }});
}

void BaseCosmeticDialog::Setup(const Cosmetic& won, Callback<> whenClosed) {
  cosmetic = won;
  onComplete = std::move(whenClosed);
  face->SetText(Lang::Tran(Concat("cosmetic-won-", cosmetic.Kind())));
  face->SetDetail(Lang::Tran(Concat("cosmetic-about-", cosmetic.Kind())));
}

// The player sees that the item is in use before the dialog closes.
Task<> BaseCosmeticDialog::Equip() {
  InteractionLock lock(*eventBus, "ProfileIconRewardDialogEquipAnimation");
  cosmetic.Equip(*vexorClient);
  ShowEquipped(true);
  flakes->Burst(30);
  co_await Wait(kLookAtEquipped);
  lock.End();
  Close();
}

void BaseCosmeticDialog::ShowEquipped(bool equipped) {
  equipButton->SetInteractable(!equipped);
  equipButton->GetComponent<Face>()->SetText(Lang::Tran(equipped ? "cosmetic-equipped" : "cosmetic-equip"));
}

Task<> BaseCosmeticDialog::TransitionIn() {
  picture->Setup(cosmetic);
  if (equipButton) ShowEquipped(false);
  TellTutorials(/*isShown=*/true);
  return UIDialog::TransitionIn();
}

Task<> BaseCosmeticDialog::TransitionOut() {
  TellTutorials(/*isShown=*/false);
  return UIDialog::TransitionOut();
}

void BaseCosmeticDialog::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  if (onComplete) std::exchange(onComplete, {})();
}

void BaseCosmeticDialog::TellTutorials(bool isShown) {
  if (!cosmetic.callingCard && !cosmetic.emoji) return;
  if (!gameConfig->FtueConfig || !gameConfig->FtueConfig->trackSkinRewardDialogActiveFlag()) return;
  auto audit = New<vantor::commands::SetFtueFlag_VexorAudit>(gameConfig->Root());
  audit->set_Flag(gameConfig->FtueConfig->trackSkinRewardDialogActiveFlag());
  audit->Value = isShown;
  vexorClient->Execute(audit);
}

}  // namespace lumaro
