#pragma once
#include "core/tasks/Waiting.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/vantor.commands/session.fwd.h"

namespace lumaro {

class CommsBootstrap;
class InteractionLocker;
class WriteAccessGameService;
struct ShowPopupWithButtonsEvent;

// Sends the player's commands to the server, which runs them again. Without a server, the rules do not use it.
// Until the server has answered a request, the rules run nothing, and input is locked. If the server is silent, a popup
// tells the player after 10 seconds, and the request goes on.
class VexorToRpcExecuter final : public Object, public logic::IVexorServerHook {
 public:
  Signal<> Executed;                         // dispatched when a command was queued
  Ptr<vantor::commands::SyncResp> SyncResp;  // the server's answer at the session's start; null without a server

  // The game should never send a command that its own rules refuse. If it does, the session ends, and the player gets a
  // message.
  void OnLocalExecutionFailure(const logic::VexorResult& result) override;
  void ExecuteStartSessionCommand(Ptr<logic::StartSessionRequest> request,
                                  Callback<Ptr<DrovikItem>> profileCallback) override;
  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq> audit) override;
  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq> request, Callback<Ptr<ExecuteVexorRpcResp>> resultCallback) override;

 private:
  Task<> LetPlayerWaitFor(Completion<> answer);
  Task<> TellOfSilence(Completion<> answer);  // ends when the player wants to try again, or the answer has come

  Inject<CommsBootstrap> comms;
  Inject<EventBus> eventBus;
  Inject<InteractionLocker> interactionLocker;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;
  Inject<WriteAccessGameService> gameService;
};

}  // namespace lumaro
