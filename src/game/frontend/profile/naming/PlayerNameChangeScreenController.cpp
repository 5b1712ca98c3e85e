#include "game/frontend/profile/naming/PlayerNameChangeScreenController.h"

#include "game/frontend/profile/naming/PlayerNameChangeScreen.h"
#include "game/frontend/profile/naming/PlayerNameChangeSuccessScreen.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/PlayerNaming.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "model/config/game.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.model.h"

namespace lumaro {

void PlayerNameChangeScreenController::OnInjected() {
  using Step = logic::PlayerNameChangeTransactionStep;
  rewardProcess->AddPresenter<Step>(
      {this, [this](Step* step, Callback<> onComplete) { runner->StartCoroutine(ShowCoroutine(step, onComplete)); }});
}

Task<> PlayerNameChangeScreenController::ShowCoroutine(
    Ref<logic::TransactionStep> transactionStep, Callback<> onComplete) {
  co_await ShowDialogs(transactionStep);
  if (onComplete) onComplete();
}

Task<> PlayerNameChangeScreenController::ShowDialogs(Ref<logic::TransactionStep> transactionStep) {
  const Ref<PlayerNameChangeScreen> screen = co_await screenManager->GetScreen<PlayerNameChangeScreen>();
  rewardHelper->SendTransactionStepSeenAudit(transactionStep.get());
  if (!screen || !screen->CanEnter()) co_return;
  co_await ShowUntilClosed(screen);
  if (!screen || !screen->HasChangedName()) co_return;
  const Ref<PlayerNameChangeSuccessScreen> success = co_await screenManager->GetScreen<PlayerNameChangeSuccessScreen>();
  if (success) success->Setup(profileTO->name);
  co_await ShowUntilClosed(success);
}

void PlayerNameChangeScreenController::ProfileSetupComplete(
    const std::string& username, Callback<bool> successCallback) {
  auto request = New<vantor::commands::RenamePlayerName_VexorRpcReq>(gameConfig->Root());
  request->name = username;
  vexorClient->Request(
      request,
      {this, [this, successCallback](const logic::VexorResponseResult& answer) {
         const bool isAllowed = Cast<vantor::commands::RenamePlayerName_VexorRpcResp>(answer.Response.get())->allowed;
         successCallback(isAllowed);
         if (isAllowed) events->Dispatch(logic::PlayerNameChangedEvent{});
       }});
}

}  // namespace lumaro
