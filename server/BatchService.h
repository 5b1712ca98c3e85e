#pragma once
#include "Players.h"
#include "Sessions.h"
#include "data/ProtoInput.h"

namespace lumaro::server {

// What a request may touch while its batch is under way.
struct Batch {
  Player player;  // a copy: kept if the whole batch succeeds
  Session& session;
  std::vector<std::function<void()>> afterwards{};  // what concerns others, or memory; done once the player is saved
};

// The base of a service that takes batches. A batch is all or nothing.
// A service lists its calls in its constructor; each takes its request record and returns its answer, or throws a
// Refusal.
//   On(RpcType::Friends, &Friends::List);      Ptr<Friends_Resp> List(const Friends_Req& request, Batch& batch)
class BatchService {
 public:
  explicit BatchService(const EnumInfo& calls) : calls(calls) {}
  BatchService(const BatchService&) = delete;
  virtual ~BatchService() = default;

  // `story` tells what was asked, and how it ended.
  Ptr<net::BatchResponse> Serve(const net::BatchRequest& request, Session& session, Players& players,
                                std::string& story);

  std::vector<std::string> Refusals;  // by name: the next call of each is refused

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
