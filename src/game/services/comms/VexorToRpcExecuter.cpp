#include "game/services/comms/VexorToRpcExecuter.h"

#include "game/config/Config.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "logic/platform/ErrorCodes.h"
#include "model/vantor.commands/session.h"
#include "model/vantor.model.h"
#include "net/batching/RpcCmdPassThrough.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

namespace commands = vantor::commands;
using net::FlushMode;
using net::RpcCmdPassThrough;

void VexorToRpcExecuter::OnLocalExecutionFailure(const logic::VexorResult& result) {
  std::string message = result.ErrorMessage;
  if (message.empty()) message = logic::ErrorCodeToNameExtractor::FindNameFromCode(result.Error);
  throw Error(Concat("Local Vexor execution failure. code: ", result.Error, " message: ", message));
}

void VexorToRpcExecuter::ExecuteStartSessionCommand(
    Ptr<logic::StartSessionRequest> request, Callback<Ptr<DrovikItem>> profileCallback) {
  using Sync = RpcCmdPassThrough<commands::SyncReq, commands::SyncResp>;
  auto syncReq = New<commands::SyncReq>();
  syncReq->startRequest = Cast<commands::StartVexorSessionRequest>(request);
  Config::Handles().PopulateVersionsToSyncReq(*syncReq);
  const Sync::ResponseCallback onSynced(this, [this, profileCallback](const Ptr<commands::SyncResp>& response) {
    SyncResp = response;
    // Called first, because the rules use the databases that exist when the profile is loaded.
    Config::Handles().SetFromSyncResp(response.get());
    profileCallback(response ? response->profile : nullptr);
  });
  gameService->Execute(New<Sync>(syncReq, commands::RpcType::Sync, FlushMode::Immediate, onSynced));
}

void VexorToRpcExecuter::ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq> audit) {
  using Audit = RpcCmdPassThrough<ExecuteVexorAuditReq, vexor::rpcs::ExecuteVexorAuditResp>;
  gameService->Queue(New<Audit>(audit, commands::RpcType::ExecuteAudit, FlushMode::Batched));
  Executed.Dispatch();
}

void VexorToRpcExecuter::ExecuteRpcCommand(
    Ptr<ExecuteVexorRpcReq> request, Callback<Ptr<ExecuteVexorRpcResp>> resultCallback) {
  using Rpc = RpcCmdPassThrough<ExecuteVexorRpcReq, ExecuteVexorRpcResp>;
  Completion<> answer;
  const auto onAnswer = [answer, resultCallback](const Ptr<ExecuteVexorRpcResp>& response) mutable {
    answer.Set();
    resultCallback(response);
  };
  gameService->Execute(New<Rpc>(request, commands::RpcType::ExecuteRpc, FlushMode::Immediate,
                                Callback<Ptr<ExecuteVexorRpcResp>>(this, onAnswer)));
  Executed.Dispatch();
  comms->Services().StartCoroutine(LetPlayerWaitFor(answer));
}

// If the server refuses the request, there is no answer. The session ends then, and this task with its connection.
// A silent server does not end the session. A new one could not start without the server either, and what the server
// has not received yet would be lost, for example the song that the player has just won.
Task<> VexorToRpcExecuter::LetPlayerWaitFor(Completion<> answer) {
  const InteractionLock lock(*eventBus, "VexorToRpcExecuter");
  while (!co_await comms->Services().AnsweredInTime(answer)) {
    if (!comms->KeepsSession()) co_return comms->RestartForDisconnection();
    co_await TellOfSilence(answer);
    for (float waited = 0; !answer.Done() && waited < net::kPlayersPatience.TotalSeconds();
         waited += FrameClock::Current().DeltaTime())
      co_await NextFrame();
  }
}

Task<> VexorToRpcExecuter::TellOfSilence(Completion<> answer) {
  const LiftedInteractionLock lift(&*interactionLocker);
  Completion<> triesAgain;
  ShowPopupWithButtonsEvent popup;
  popup.Title = Lang::Tran("error-title-110");
  popup.Description = CommsBootstrap::GetGenericDisconnectedMessage();
  popup.ButtonA = {.Text = Lang::Tran("dialog-disconnected-button-text"),
                   .Action = {this, [triesAgain]() mutable { triesAgain.Set(); }}};
  popup.DisableBackButton = true;  // the game waits for the button, or for the answer
  popup.IsOutdated = {this, [answer] { return answer.Done(); }};
  showPopup->Dispatch(popup);
  co_await triesAgain;
}

}  // namespace lumaro
