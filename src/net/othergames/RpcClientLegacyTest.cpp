#include "net/othergames/RpcClientLegacy.h"

#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "net/testing/Wire.h"

namespace lumaro::net {

namespace {

class RpcClientLegacyTest : public HubOnWire {
 protected:
  NetworkResponse Serve(const NetworkRequest&) override { return ScriptedGateway::Answer(answer); }
  Bytes answer;
};

TEST_F(RpcClientLegacyTest, NumbersBatchesAndKeepsTheAnswerOfOneThatFailed) {
  MakeHub();
  Connect({Here()});
  const auto legacy = New<RpcClientLegacy>(hub, "example");
  const auto batch = New<BatchResponse>();
  answer = ToBytes(*batch);
  EXPECT_EQ(Await(legacy->SendAsync(New<BatchRequest>())).Status, RpcStatus::Ok);
  batch->error = MakeRpcError(9, "no");
  answer = ToBytes(*batch);
  const auto failed = Await(legacy->SendAsync(New<BatchRequest>()));
  EXPECT_TRUE(failed.Status == RpcStatus::Error && failed.Response);
  const auto sent = FromBytes<BatchRequest>(seen.back().payload);
  EXPECT_EQ(Join({sent->id, sent->authenticationTicket, sent->clientVersion}, " "), "2 anna 1.2.3");
  gateway.Faults = {GatewayFault::Status(GatewayStatus::GW_DUPLICATE_CONNECTION_FOUND)};
  EXPECT_EQ(Await(legacy->SendAsync(New<BatchRequest>())).Error->code, 5000);
}

}  // namespace

}  // namespace lumaro::net
