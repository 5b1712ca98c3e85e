// Reads what a server can send, or somebody between it and the game: whole frames, compressed or not.
#include "core/testing/Fuzz.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "model/rpc.h"
#include "net/gateway/ScriptedGateway.h"
#include "net/transport/NetworkUtils.h"

using namespace lumaro;

void Prepare(FuzzSeeds& seeds) {
  auto batch = New<net::BatchResponse>();
  batch->responses.Add(New<rpc::Response>());
  batch->responses[0].body = Bytes(40);
  for (const bool isCompressed : {false, true}) {
    net::NetworkResponse answer = net::ScriptedGateway::Answer(ToBytes(*batch));
    answer.header->tokenid = "a";
    answer.header->compressed = isCompressed;
    if (isCompressed) answer.payload = net::NetworkUtils::Compress(std::span<const std::uint8_t>(answer.payload));
    seeds.Add(FuzzInput(net::BuildFrame(*answer.header, answer.payload)).subspan(4));
  }
}

void Try(FuzzInput input) {
  const net::NetworkResponse answer = net::DecodeMessageData(input);
  const auto batch = FromBytes<net::BatchResponse>(answer.payload);
  for (const rpc::Response& response : batch->responses)
    if (response.body) FromBytes<rpc::BaseResponse>(*response.body);
}
