#pragma once
#include <gtest/gtest.h>

#include <chrono>

#include "core/testing/Frames.h"
#include "net/gateway/ScriptedGateway.h"
#include "net/hub/GameClock.h"
#include "net/testing/MockedHub.h"
#include "net/transport/QVNetwork.h"

namespace lumaro::net {

// Base class of tests that use a gateway over real sockets. The client's clock stands still until the test moves it, so
// a busy machine causes no timeouts. Retries follow at once.
class Wire : public testing::Test {
 protected:
  Wire() {
    config->NetConfig = New<NetworkConfiguration>();
    config->NetConfig->retryWaitTimeMsecs = 0;
    gateway.OnCall = [this](const NetworkRequest& call) { seen.push_back(call); };
  }

  virtual NetworkResponse Serve(const NetworkRequest& call) { return ScriptedGateway::Answer(call.payload); }

  EndPointConfig Here() const { return {"127.0.0.1", gateway.Port()}; }
  void Pass(double seconds) { clock->Add(TimeSpan::FromSeconds(seconds)); }

  // Runs frames that take no time, so that the game's timers stand still too.
  void RunUntil(const std::function<bool()>& done, ScriptedGateway* second = nullptr) {
    const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
    while (!done()) {
      if (std::chrono::steady_clock::now() > end) throw Error("What the test waits for does not happen");
      gateway.Poll(TimeSpan::FromMilliseconds(1));
      if (second) second->Poll();
      frames.Run(1, 0);
    }
  }

  template <class T>
  T Await(Task<T> task) {
    std::optional<T> value;
    const TaskHandle running =
        StartAsync(Keep(std::move(task), std::function<void(T)>([&](T made) { value = std::move(made); })));
    RunUntil([&] { return running.Done(); });
    return value.value();
  }

  Frames frames;
  const Ref<FixedClock> clock = New<FixedClock>(DateTime::FromDate(2026, 3, 1, 12));
  const Ptr<RpcServicesConfig> config = New<RpcServicesConfig>();
  std::vector<NetworkRequest> seen;  // received by the gateway
  int lastConnection = 0;
  ScriptedGateway gateway{[this](const NetworkRequest& call, int connection) {
    lastConnection = connection;
    return Serve(call);
  }};

 private:
  template <class T>
  static Task<> Keep(Task<T> task, std::function<void(T)> take) {
    take(co_await task);
  }
};

// The same with a hub. `diary` records what the hub reports to the game.
class HubOnWire : public Wire {
 protected:
  struct Diary final : Object, IMaintenanceListener {
    void Add(const std::string& entry) { text += (text.empty() ? "" : ", ") + entry; }
    void OnSystemInMaintenance() override { Add("maintenance"); }
    void OnSystemOutOfMaintenance() override { Add("open again"); }
    void OnForceUpgrade(const VersionInfoTO* info) override { Add("must upgrade to " + info->latestVersion); }
    void OnOptionalUpgrade(const VersionInfoTO* info) override { Add("may upgrade to " + info->latestVersion); }
    void OnDuplicateConnection() override { Add("other device"); }
    void OnError(const CommsException& error) { Add(Concat("error ", error.ErrorCode)); }
    void OnOffline() { Add("offline"); }
    std::string text;
  };

  // Call this after a change of the configuration.
  void MakeHub() {
    hub = New<RpcServices>("1.2.3", config, diary, LogLevel::Warn, clock);
    hub->SetAuthenticator(authenticator);
    hub->OnError.Add(diary, &Diary::OnError);
    hub->OnOffline.Add(diary, &Diary::OnOffline);
  }
  void Connect(Login login) {
    const TaskHandle connecting = hub->StartCoroutine(hub->Connect(std::move(login)));
    RunUntil([&] { return connecting.Done(); });
  }
  std::string Told() { return std::exchange(diary->text, {}); }  // all reports since the last call
  void TearDown() override {
    if (hub) hub->Dispose();
  }

  const Ref<Diary> diary = New<Diary>();
  const Ref<FixedAuthenticator> authenticator = New<FixedAuthenticator>("anna");
  const Ref<SynchronizedClock> serverClock = New<SynchronizedClock>(clock);
  Ref<RpcServices> hub;
};

}  // namespace lumaro::net
