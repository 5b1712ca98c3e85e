#pragma once
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "logic/platform/ServerExecutorUtils.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/vantor.model.h"

namespace lumaro::logic {

// A game server in the same program, with its own rules, content and profile. All data passes through bytes, as on a
// network. Every call uses new systems, as on the real server. So a rule that keeps data between calls is detected.
template <class TGame>
class NearServer final : public Object, public IVexorServerHook {
 public:
  explicit NearServer(Ref<TGame> game)
      : game(game), executor(game, game->external.get()), profile(New<MyProfileTO>(game->root)) {}

  // Starts a session of a phone that plays on this server.
  Ref<VexorLegacyClient> Connect(const Ref<TGame>& phone, Ref<IVexorEventDispatcher> whoListens = {}) {
    auto client = New<VexorLegacyClient>(
        VexorClientSettings{
            .GameSetup = phone,
            .Root = &phone->root,
            .Mode = StorageMode::Server,
            .EventDispatcher = whoListens,
            .ExternalDiBindingsRegistra = phone->external},
        MyProfileTO::info, Ref<NearServer>(this));
    client->StartSession(phone->NewSession());
    return client;
  }

  void OnLocalExecutionFailure(const VexorResult& result) override { failures.push_back(result.Error); }

  void ExecuteStartSessionCommand(Ptr<StartSessionRequest> request,
                                  Callback<Ptr<DrovikItem>> profileCallback) override {
    if (!queue.empty()) Flush();
    last = executor.ExecuteStartSession(*profile, *FromBytes<StartSessionRequest>(ToBytes(*request), game->root));
    if (!last.IsSuccessful()) throw Error(last.Result.ErrorMessage);
    profileCallback(FromBytes<MyProfileTO>(ToBytes(*profile), request->Root()));
  }

  void ExecuteAuditCommand(Ptr<ExecuteVexorAuditReq> message) override {
    queue.Add(FromBytes<ExecuteVexorAuditReq>(ToBytes(*message), game->root)->audit);
    ++received;
    if (queue.size() >= batchSize) Flush();
  }
  void Flush() { last = executor.ExecuteAudits(*profile, std::exchange(queue, {})); }

  void ExecuteRpcCommand(Ptr<ExecuteVexorRpcReq> message, Callback<Ptr<ExecuteVexorRpcResp>> resultCallback) override {
    Flush();
    auto arrived = FromBytes<ExecuteVexorRpcReq>(ToBytes(*message), game->root);
    executor.ExecuteRpc(
        *profile, *arrived->request,
        {this, [this, message, resultCallback](const VexorResultWithEvents& result) {
           last = result;
           auto answer = New<ExecuteVexorRpcResp>(game->root);
           answer->result = VexorResponseResult{result.Result.Error, {}, result.RpcResponse, {}}.CreateTo(game->root);
           resultCallback(FromBytes<ExecuteVexorRpcResp>(ToBytes(*answer), message->Root()));
         }});
  }

  std::size_t batchSize = 1;  // phones send several commands at once

  Ref<TGame> game;
  ServerExecutorUtils executor;
  Ptr<MyProfileTO> profile;
  VexorResultWithEvents last;
  std::vector<int> failures;  // commands that the phone itself has refused
  int received = 0;

 private:
  List<VexorCmdAudit> queue;
};

}  // namespace lumaro::logic
