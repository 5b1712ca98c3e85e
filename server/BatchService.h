#pragma once
#include "Players.h"
#include "Sessions.h"
#include "data/ProtoInput.h"
#include "model/vantor.commands/session.h"

namespace lumaro::server {

// The data that a request may change during its batch.
struct Batch {
  Player player;  // a copy, which is saved if the whole batch succeeds
  Session& session;
  // Changes to other players or to memory; run after the player was saved.
  std::vector<std::function<void()>> afterwards{};
};

// Base class of a service that receives batches. If one request of a batch fails, the whole batch has no effect.
// A service registers its calls in its constructor. Each function takes its request and returns the answer, or throws a
// Refusal:
//   On(RpcType::Friends, &Friends::List);      Ptr<Friends_Resp> List(const Friends_Req& request, Batch& batch)
class BatchService {
 public:
  explicit BatchService(const EnumInfo& calls) : calls(calls) {}
  BatchService(const BatchService&) = delete;
  virtual ~BatchService() = default;

  // `story` receives a description of the requests and their results, for the log.
  Ptr<net::BatchResponse> Serve(const net::BatchRequest& request, Session& session, Players& players,
                                std::string& story);

  std::vector<std::string> refusals;  // names of calls; the next call of each is refused

 protected:
  template <class RpcType, class Service, class Answer, class Request>
  void On(RpcType type, Answer (Service::*serve)(Request&, Batch&)) {
    handlers[static_cast<int>(type)] = [this, serve](const Bytes& body, Batch& batch) -> Ptr<ProtoItem> {
      const auto request = FromBytes<std::remove_const_t<Request>>(body);
      auto* service = static_cast<Service*>(this);
      if constexpr (std::is_void_v<Answer>) {
        (service->*serve)(*request, batch);
        return nullptr;
      } else {
        return (service->*serve)(*request, batch);
      }
    };
  }

 private:
  Bytes ServeOne(const rpc::Request& request, Batch& batch);

  const EnumInfo& calls;
  std::unordered_map<int, std::function<Ptr<ProtoItem>(const Bytes&, Batch&)>> handlers;
};

}  // namespace lumaro::server
