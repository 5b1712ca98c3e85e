// Gives the game any header, answer or push message of the gateway, in an open session.
#include <fuzzer/FuzzedDataProvider.h>

#include <thread>

#include "core/testing/Frames.h"
#include "core/testing/Fuzz.h"
#include "data/ProtoInput.h"
#include "data/ProtoOutput.h"
#include "net/batching/ExampleLegacyService.h"
#include "net/gateway/ScriptedGateway.h"
#include "net/hub/GameClock.h"
#include "net/hub/RpcServices.h"
#include "net/testing/MockedHub.h"
#include "net/transport/QVNetwork.h"

using namespace lumaro;
using namespace lumaro::net;

namespace {

enum class Kind { Payload, Header, Push, Responses, kMaxValue = Responses };

class Session {
 public:
  Session() {
    auto config = New<RpcServicesConfig>();
    config->NetConfig = New<NetworkConfiguration>();
    config->NetConfig->retryWaitTimeMsecs = 0;
    hub = New<RpcServices>("1.2.3", config, Weak<IMaintenanceListener>(), LogLevel::Warn, clock);
    hub->SetAuthenticator(New<FixedAuthenticator>("anna"));
    hub->Register(service);
    hub->StartCoroutine(hub->Connect({EndPointConfig{"127.0.0.1", gateway.Port()}}));
    Pass([&] { return hub->IsOnline() && hub->Network().State() == NetworkState::Connected; });
  }
  ~Session() { hub->Dispose(); }
  bool IsOpen() const { return hub->IsOnline() && hub->Network().Active(); }

  // Sends two commands. The gateway's answer comes from the input.
  void Play(FuzzedDataProvider& from) {
    bool isAnswered = false;
    answer = [&](const NetworkRequest& call, int connection) {
      return std::exchange(isAnswered, true) ? ScriptedGateway::Answer({}) : MakeAnswer(from, call, connection);
    };
    service->Queue(New<ExampleGetCommand>("a"));
    service->Queue(New<ExampleAuditCommand>("b"));
    service->Flush();
    Pass([&] { return isAnswered || !IsOpen(); });  // the last input's answer can arrive late and end the session
    Pass([&] { return !service->Sending(); }, /*mostFrames=*/24);
    answer = nullptr;
    service->CancelCalls();
    service->pushMessages.clear();
    service->errors.clear();
  }

 private:
  void Pass(const std::function<bool()>& done, int mostFrames = 3000) {
    for (int frame = 0; frame < mostFrames && !done(); ++frame) {
      gateway.Poll();
      if (frame % 8 == 7) std::this_thread::sleep_for(std::chrono::microseconds(100));
      frames.Run(1, 0);
    }
  }

  NetworkResponse MakeAnswer(FuzzedDataProvider& from, const NetworkRequest& call, int connection) {
    switch (from.ConsumeEnum<Kind>()) {
      case Kind::Payload: return ScriptedGateway::Answer(from.ConsumeRemainingBytes<std::uint8_t>());
      case Kind::Header: return {FromBytes<ServerClientMessageHeader>(from.ConsumeRemainingBytes<std::uint8_t>()), {}};
      case Kind::Push:
        gateway.Push(connection, "exampleservice", from.ConsumeRemainingBytes<std::uint8_t>());
        return ScriptedGateway::Answer({});
      case Kind::Responses: break;
    }
    const auto batch = FromBytes<BatchRequest>(call.payload);
    auto made = New<BatchResponse>();
    made->id = batch->id;
    made->serverTime = from.ConsumeIntegral<std::int64_t>();
    for (const rpc::Request& request : batch->requests)
      for (int copies = from.ConsumeIntegralInRange(0, 2); copies > 0; --copies) {
        auto response = New<rpc::Response>();
        response->id = from.ConsumeBool() ? request.id : from.ConsumeIntegral<int>();
        response->rpcType = request.rpcType;
        if (from.ConsumeBool()) response->header = from.ConsumeBytes<std::uint8_t>(from.ConsumeIntegralInRange(0, 40));
        if (from.ConsumeBool()) response->body = from.ConsumeBytes<std::uint8_t>(from.ConsumeIntegralInRange(0, 200));
        made->responses.Add(response);
      }
    return ScriptedGateway::Answer(ToBytes(*made));
  }

  Frames frames;
  const Ref<FixedClock> clock = New<FixedClock>(DateTime::FromDate(2026, 3, 1, 12));
  const Ref<ExampleLegacyService> service = New<ExampleLegacyService>(New<SynchronizedClock>(clock));
  std::function<NetworkResponse(const NetworkRequest& call, int connection)> answer;
  ScriptedGateway gateway{[this](const NetworkRequest& call, int connection) {
    try {
      if (answer) return answer(call, connection);
    } catch (const Error&) {  // the input is no header
    }
    return ScriptedGateway::Answer({});
  }};
  Ref<RpcServices> hub;
};

}  // namespace

void Prepare(FuzzSeeds& seeds) {
  for (const char kind : {0, 1, 2, 3}) seeds.Add(Concat(std::string(60, '\1'), kind));  // numbers are read from the end
}

void Try(FuzzInput input) {
  static std::optional<Session>& session = *new std::optional<Session>;  // the thread of its sockets ends first
  static int count = 0;
  if (!session || !session->IsOpen() || ++count % 500 == 0) {
    session.reset();
    FreeReleased();
    session.emplace();
  }
  FuzzedDataProvider from(input.data(), input.size());
  session->Play(from);
}
