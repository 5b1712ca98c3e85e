#pragma once
#include "game/app/contexts/LoginContext.h"
#include "game/robot/GameForTests.h"
#include "game/robot/careless/ServerControls.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/services/comms/WriteAccessGameService.h"
#include "net/testing/LocalServerProcess.h"

namespace lumaro {

// Runs the whole game inside a test, connected to a local server. The server is a second process and starts on the same
// date.
class OnlineGameTest : public GameTest {
 protected:
  void SetUp() override {
    std::filesystem::remove_all(serverFolder);
    std::filesystem::create_directories(serverFolder);
    server.emplace(serverFolder, ServerOptions());
    GameTest::SetUp();
  }
  void TearDown() override {
    GameTest::TearDown();
    if (server) EXPECT_EQ(server->Stop(), 0);
    if (server && HasFailure()) std::cout << server->Output();
    std::filesystem::remove_all(serverFolder);
  }

  std::vector<std::string> Options() const override {
    std::vector<std::string> words = GameTest::Options();
    words.insert(words.end(), {"--endpoint", server->Address()});
    return words;
  }
  // The server is away until FindServer, and a minute passes.
  void LoseServer() {
    ports = server->Ports();
    server->Stop();
    Wait(1);
    SystemClock::SetNow(SystemClock::Read() + TimeSpan::FromMinutes(1));
    Wait(1);
  }
  void FindServer() {
    server.emplace(serverFolder, Concat(ServerOptions(), ports));
    ASSERT_TRUE(Until([&] { return !Ask<WriteAccessGameService>().Sending(); }));
  }
  // Sends all commands, and then expects the same profile on the server and in the game.
  void ExpectServerToAgree() {
    auto& comms = *(*LoginContext::Current)->Container()->Resolve<CommsBootstrap>();
    ASSERT_TRUE(Until([&] {
      comms.FlushServicesAndComms();
      return comms.GetNumberOfRequestsInQueue() == 0 && !Ask<logic::VexorLegacyClient>().WaitingForRpcResult();
    }));
    EXPECT_NO_THROW(ServerControls(server->WebAddress()).CompareProfiles(testing::TempDir()));
  }
  virtual std::string ServerOptions() const { return Concat("--date ", kDate, IsDeveloper() ? " --developer" : ""); }

  const std::string serverFolder = Concat(testing::TempDir(), "/server-test-", getpid());
  std::optional<net::LocalServerProcess> server;
  std::string ports;  // of the server that is away
};

}  // namespace lumaro
