#include "BatchService.h"

#include "data/ProtoOutput.h"
#include "net/hub/CommsException.h"
#include "net/transport/Frames.h"

namespace lumaro::server {

static constexpr std::size_t kMostRequests = 1000;  // the game sends about ten at once

static Ptr<net::BatchResponse> RefuseWhole(
    const net::BatchRequest& request, const std::string& why, std::string& story) {
  auto answer = New<net::BatchResponse>();
  answer->id = request.id;
  answer->error = net::MakeRpcError(Refusal::BadRequest, why);
  story += " refused: " + why;
  return answer;
}

Ptr<net::BatchResponse> BatchService::Serve(
    const net::BatchRequest& request, Session& session, Players& players, std::string& story) {
  if (request.requests.size() > kMostRequests)
    return RefuseWhole(request, Concat("A batch of ", request.requests.size(), " requests"), story);
  auto answer = New<net::BatchResponse>();
  answer->id = request.id;
  std::size_t answerSize = 0;
  Batch batch{*players.Find(session.clide), session};
  bool failed = false;
  for (const rpc::Request& each : request.requests) {
    auto response = New<rpc::Response>();
    response->id = each.id;
    response->rpcType = each.rpcType;
    answer->responses.Add(response);
    if (failed) continue;
    story += Concat(" ", calls.NameOf(each.rpcType));
    try {
      response->body = ServeOne(each, batch);
      answerSize += response->body->size();
    } catch (const Error& error) {
      const auto* refusal = dynamic_cast<const Refusal*>(&error);
      response->error = net::MakeRpcError(refusal ? refusal->code : Refusal::BadRequest, error.what());
      story += Concat(" refused with ", response->error->code, ": ", error.what());
      failed = true;
    }
    if (answerSize > net::kLargestFrame) return RefuseWhole(request, "The answer would be too large", story);
  }
  if (failed) return answer;
  players.Save(batch.player);
  for (const auto& effect : batch.afterwards) effect();
  return answer;
}

// An empty answer is encoded too, because the game takes a missing one as an error.
Bytes BatchService::ServeOne(const rpc::Request& request, Batch& batch) {
  const auto handler = handlers.find(request.rpcType);
  if (handler == handlers.end()) throw Refusal(Refusal::NotFound, Concat("This service has no call ", request.rpcType));
  if (const auto wish = std::ranges::find(refusals, calls.NameOf(request.rpcType)); wish != refusals.end()) {
    refusals.erase(wish);
    throw Refusal(Refusal::Broken, "As the developer asked");
  }
  const Ptr<ProtoItem> answer = handler->second(request.body.value_or(Bytes()), batch);
  return answer ? ToBytes(*answer) : Bytes();
}

}  // namespace lumaro::server
