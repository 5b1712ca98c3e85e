#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "game/services/comms/SignalCommsCommand.h"
#include "game/services/comms/testing/MockedComms.h"
#include "logic/platform/VexorPlayerData.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.commands/session.h"
#include "net/testing/Wire.h"

namespace lumaro {

namespace {

using namespace vantor::commands;

class GameServices : public net::HubOnWire {
 protected:
  net::NetworkResponse Serve(const net::NetworkRequest& call) override {
    const auto batch = FromBytes<net::BatchRequest>(call.payload);
    header = FromBytes<BatchRequestHeader>(*batch->batchHeader);
    auto answer = New<net::BatchResponse>();
    answer->serverTime = serverTime;
    answer->responses.Add(New<rpc::Response>());
    answer->responses[0].id = batch->requests[0].id;
    return net::ScriptedGateway::Answer(ToBytes(*answer));
  }

  std::string HeaderOfNextBatch(AbstractGameService& service) {
    service.Execute(
        New<net::RpcCmdPassThrough<EmptyReq, EmptyResp>>(New<EmptyReq>(), RpcType::Friends, net::FlushMode::Immediate));
    RunUntil([&] { return !service.Sending(); });
    return Concat("save ", header->profileVersion, ", heard ", header->lastResponseTimestampMsecs,
                  header->preventProfileWrites ? ", read only" : "");
  }

  Ptr<BatchRequestHeader> header;
  std::int64_t serverTime = 500;
};

TEST_F(GameServices, ABatchNamesTheSaveThatItBuildsOnAndTheLatestTimeHeard) {
  const auto writing = New<WriteAccessGameService>(serverClock);
  const auto reading = New<ReadOnlyProfileGameService>(serverClock);
  MakeHub();
  hub->Register(writing);
  hub->Register(reading);
  Connect({Here()});
  EXPECT_EQ(HeaderOfNextBatch(*writing), "save 0, heard 0");

  const auto saved = New<logic::PlayerVexorDataTO>();
  saved->saveCount = 12;
  writing->SetProfileVersionToTrack(New<logic::VexorPlayerData>(saved));
  saved->saveCount = 14;
  serverTime = 400;
  EXPECT_EQ(HeaderOfNextBatch(*writing), "save 12, heard 500");
  EXPECT_EQ(HeaderOfNextBatch(*writing), "save 14, heard 500");
  EXPECT_EQ(HeaderOfNextBatch(*reading), "save 0, heard 500, read only");
}

struct AskEvent {
  std::string clide;
};

class Ask_Command final : public SignalCommsCommand<AskEvent, Nudge_Req, Nudge_Resp> {
 public:
  void Execute(const AskEvent& event) override {
    auto request = New<Nudge_Req>();
    request->clide = event.clide;
    SendRequest(request);
  }

 private:
  RpcType GetRpcType() const override { return RpcType::Nudge; }
  void PopulateMocked(const Nudge_Req& req, Nudge_Resp& resp) override { resp.id = "for " + req.clide; }
  void HandleResponse(const Nudge_Resp& resp) override { answers->Dispatch(resp.id); }
  Inject<Signal<std::string>> answers;
};

TEST(SignalCommands, WithoutAServerEachGetsItsOwnAnswerAMomentLater) {
  Frames frames;
  DiContainer container;
  BindMockedComms(container);
  container.Bind<ICoroutineRunner>().From<TaskRunner>();
  container.Bind<Signal<std::string>>();
  BindCommand<Signal<AskEvent>, Ask_Command>(container);
  container.Initialize();
  std::vector<std::string> answers;
  container.Resolve<Signal<std::string>>()->Add({&container, [&](const std::string& id) { answers.push_back(id); }});

  for (const char* clide : {"anna", "ben"}) container.Resolve<Signal<AskEvent>>()->Dispatch({clide});
  EXPECT_TRUE(answers.empty());
  frames.Run(40);
  SortStable(answers);
  EXPECT_EQ(answers, (std::vector<std::string>{"for anna", "for ben"}));
}

}  // namespace

}  // namespace lumaro
