#pragma once
#include "core/injection/SignalCommand.h"
#include "game/services/comms/ReadOnlyProfileGameService.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "model/vantor.commands/session.h"
#include "net/batching/RpcCmdPassThrough.h"

namespace lumaro {

// A command that is started by a signal and sends one request to the game server. If the server refuses it, the session
// restarts.
//   class NudgeFriend_Command final : public SignalCommsCommand<NudgeFriendEvent, Nudge_Req, Nudge_Resp> {
//     void Execute(const NudgeFriendEvent& event) override { ... SendRequest(request); }
//     vantor::commands::RpcType GetRpcType() const override { return vantor::commands::RpcType::Nudge; }
//     void PopulateMocked(const Nudge_Req& req, Nudge_Resp& resp) override { ... }     without a server
//     void HandleResponse(const Nudge_Resp& resp) override { ... }                     after Execute
//   };
template <class TSignalEvent, class TReqType, class TRespType>
class SignalCommsCommand : public SignalCommand<TSignalEvent>, public SingleLifespanCommand {
 protected:
  virtual vantor::commands::RpcType GetRpcType() const = 0;
  virtual bool RequiresWriteAccessGameService() const { return false; }
  virtual net::FlushMode GetFlushMode() const { return net::FlushMode::NextFrame; }
  virtual void PopulateMocked(const TReqType& req, TRespType& resp) {
    net::detail::ThrowNotMocked(*this, "PopulateMocked");
  }
  virtual void HandleResponse(const TRespType& resp) {}

  void SendRequest(Ptr<TReqType> request) { Service().Execute(Wrap(std::move(request))); }
  TaskHandle SendRequestAndWait(Ptr<TReqType> request) { return Service().ExecuteCoroutine(Wrap(std::move(request))); }

  Ptr<TReqType> Request;
  Ptr<TRespType> Response;  // null until the response has arrived

 private:
  using Wrapper = net::RpcCmdPassThrough<TReqType, TRespType>;

  AbstractGameService& Service() const {
    if (RequiresWriteAccessGameService()) return *gameService;
    return *readOnlyGameService;
  }

  Ref<Wrapper> Wrap(Ptr<TReqType> request) {
    if (Request) throw InvalidOperationError("Send request already on route?");
    Request = request;
    Logger::LogCh(net::LOG_CH, Concat("Send Request: ", TReqType::info.name));
    auto commsWrapper = New<Wrapper>(
        request, GetRpcType(), GetFlushMode(),
        typename Wrapper::ResponseCallback(this, &SignalCommsCommand::OnResponse),
        typename Wrapper::MockCallback(this, &SignalCommsCommand::PopulateMocked));
    commsWrapper->MockDelayCoroutine = coroutineRunner.get();
    return commsWrapper;
  }

  void OnResponse(const Ptr<TRespType>& response) {
    Response = response ? response : New<TRespType>();
    HandleResponse(*Response);
  }

  Inject<WriteAccessGameService> gameService;
  Inject<ReadOnlyProfileGameService> readOnlyGameService;
  Inject<ICoroutineRunner> coroutineRunner;
};

}  // namespace lumaro
