#include <gtest/gtest.h>
#include <netinet/in.h>
#include <unistd.h>

#include <filesystem>

#include "data/ProtoOutput.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/testing/integration/SmallGameUnderTest.h"
#include "logic/testing/integration/VexorRemoteIntegrationTestClient.h"
#include "logic/testing/integration/VexorRemoteIntegrationTestServer.h"
#include "model/vantor.commands/ads.h"

namespace lumaro::logic {

namespace {

int GemsIn(VexorContext& context) {
  return context.DiContainer()->Resolve<UserCurrencies>()->ActualHardCurrencyAmount();
}

std::string FreeLoopbackUrl() {
  sockaddr_in address{AF_INET, 0, {htonl(INADDR_LOOPBACK)}, {}};
  socklen_t size = sizeof address;
  const int probe = socket(AF_INET, SOCK_STREAM, 0);
  EXPECT_EQ(bind(probe, reinterpret_cast<sockaddr*>(&address), size), 0);
  getsockname(probe, reinterpret_cast<sockaddr*>(&address), &size);
  close(probe);
  return Concat("http://127.0.0.1:", ntohs(address.sin_port), "/");
}

class IntegrationTest : public testing::Test {
 protected:
  // Starts the session without a server, in one context.
  void StartPlaying() { ASSERT_EQ(VexorLocalIntegrationTest(small).ExecuteStartSession(*game.NewSession()).Error, 0); }

  Ref<SmallGameUnderTest> small = New<SmallGameUnderTest>();
  SmallGame& game = *small->game;
};

TEST_F(IntegrationTest, OneContextPlaysBothSides) {
  VexorLocalIntegrationTest harness(small);
  const Ptr<StartSessionRequest> session = game.NewSession();
  session->clide.clear();
  ASSERT_EQ(harness.ExecuteStartSession(*session).Error, 0);
  EXPECT_EQ(harness.LocalContext().PlayerData().Clide(), "TestClide");
  EXPECT_EQ(harness.Execute(*Start(game, 2, "play")).Error, ErrorCodes::SongNotOwned);
  EXPECT_TRUE(harness.Execute(*New<EndBattleRequest>(game.root)).IsSuccessful());
  EXPECT_EQ(GemsIn(harness.LocalContext()), 1005);

  ResponseCallback later;
  *EndBattleCommand::waiting = &later;
  EXPECT_THROW((void)harness.Execute(*New<EndBattleRequest>(game.root)), InvalidOperationError);
}

TEST_F(IntegrationTest, AServerEndsWithTheClientsProfile) {
  const std::string program = std::filesystem::canonical("/proc/self/exe").parent_path() / "rules_test_server";
  const VexorRemoteIntegrationTestSettings ways[] = {
      {}, {.FakeServer = true}, {.RemoteUrl = FreeLoopbackUrl(), .RemoteExePath = program}};
  StartPlaying();
  int gems = 1000;
  for (const auto& way : ways) {
    SCOPED_TRACE(Concat("fake: ", way.FakeServer, ", url: ", way.RemoteUrl));
    VexorRemoteIntegrationTestClient client(small, way);
    EXPECT_THROW(client.LastExecutedResultState(), InvalidOperationError);
    EXPECT_EQ(client.Execute(*Intro(game, 1)).Error, 0);
    EXPECT_EQ(client.Execute(*New<EndBattleRequest>(game.root)).Error, 0);
    gems += 5;
    EXPECT_EQ(GemsIn(client.ResultContext()), gems);
    EXPECT_EQ(ToBytes(client.LastExecutedResultState()), ToBytes(*small->profile));
  }
}

// Succeeds only the first time, so the phone and the server get different results.
using FickleAudit = commands::OfferAd_VexorAudit;
class FickleCommand final : public AuditCommand<FickleAudit> {
  static inline Static<int> runs;
  VexorResult Execute(const FickleAudit&) override {
    return ++*runs == 1 ? VexorResult() : VexorResult::CreateFail(ErrorCodes::NullObject, "no");
  }
};

TEST_F(IntegrationTest, DifferentResultsFailTheTest) {
  game.AddCommand<FickleAudit, FickleCommand>();
  StartPlaying();
  VexorRemoteIntegrationTestClient client(small, {.FakeServer = true});
  EXPECT_THROW((void)client.Execute(*New<FickleAudit>(game.root)), Error);
}

TEST_F(IntegrationTest, TheServerRefusesWhatItCannotServe) {
  VexorRemoteIntegrationTestServer server(small);
  EXPECT_EQ(server.ProcessRequest({}).ErrorMessage, "HTTP SERVER: NO AUDIT OR REQUEST STRING");
  EXPECT_THROW(server.StartServer("http://0.0.0.0:8011/"), InvalidOperationError);
}

}  // namespace

}  // namespace lumaro::logic
