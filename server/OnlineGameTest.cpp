// Starts the whole game and the whole server as two programs. The automatic player plays.
#include <poll.h>

#include "core/testing/TemporaryFiles.h"
#include "net/testing/LocalServerProcess.h"

namespace lumaro::server {

namespace {

class OnlineGame : public testing::Test {
 protected:
  // Returns success if the automatic player has played a song and returned to the home screen.
  testing::AssertionResult Play(const std::string& options = "") {
    game.emplace(
        Concat("play --robot --headless --endpoint ", server->Address(), " --data ", folder, "/game ", options),
        folder + "/game.log");
    return (game->Wait() == 0 ? testing::AssertionSuccess() : testing::AssertionFailure())
           << game->Output() << server->Output();
  }

  const TemporaryFiles files;
  const std::string folder = files.DataFolder();
  std::optional<net::LocalServerProcess> server{folder};
  std::optional<net::Program> game;
};

TEST_F(OnlineGame, ANewPlayerGetsAllDatabasesAndTheServerKeepsTheScore) {
  ASSERT_TRUE(Play());
  for (const char* file : {"GameConfig.patch", "SongConfig.patch", "AssetsPatchConfig.gz"})
    EXPECT_TRUE(server->Said(Concat("download ", file)));
  EXPECT_FALSE(server->Said("GameConfig.gz"));
  EXPECT_FALSE(server->Said("refused"));
  EXPECT_FALSE(std::filesystem::exists(folder + "/game/c_save_prod")) << "the profile is the server's";

  EXPECT_EQ(server->Stop(), 0) << server->Output();
  server.emplace(folder);
  ASSERT_TRUE(Play("--accuracy 0.5 --seed 2"));
  EXPECT_TRUE(game->Said(R"("best": 1000000)"));
  EXPECT_FALSE(server->Said("download SongConfig"));  // the server has a new port, which changes only GameConfig
}

TEST_F(OnlineGame, ASecondServerWithTheSameAccountsDoesNotStart) {
  net::Program second(
      Concat("localserver --port 0 --web-port 0 --data ", folder, "/server"), folder + "/second-server.log");
  EXPECT_EQ(second.Wait(), 1);
  EXPECT_TRUE(second.Said("It is already running"));
}

TEST_F(OnlineGame, AHundredPlayersStayConnected) {
  const sockaddr_in address{AF_INET, htons(server->Port()), {htonl(INADDR_LOOPBACK)}, {}};
  std::vector<pollfd> players(100);
  for (pollfd& player : players) {
    player = {.fd = socket(AF_INET, SOCK_STREAM, 0), .events = POLLIN, .revents = 0};
    ASSERT_EQ(connect(player.fd, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
  }
  EXPECT_EQ(poll(players.data(), players.size(), /*milliseconds=*/500), 0) << "the server has closed some";
  for (const pollfd& player : players) close(player.fd);
}

TEST_F(OnlineGame, ThePlayerNoticesNothingOfBrokenPatchesLostAnswersAndRedirects) {
  server->Control("databases?how=BrokenPatches");
  server->Control("cut?how=CloseAfter&service=gameservice&after=1");  // the first commands after the session's start
  server->Control(Concat("redirect?host=localhost&port=", server->Port(), "&service=gameservice&after=1"));
  ASSERT_TRUE(Play());
  EXPECT_TRUE(server->Said("download GameConfig.gz"));
  EXPECT_TRUE(server->Said("gameservice answered as before"));
  EXPECT_TRUE(game->Said("Connecting localhost"));
  EXPECT_FALSE(server->Said("refused"));
  EXPECT_FALSE(game->Said("Error incident"));
}

TEST_F(OnlineGame, ASongOfTheServerSurvivesAKillDuringItsDownloadAndThenComesFromTheCache) {
  const std::string song = "--song lighthouse";
  server->Control("bundles?how=Stall");
  game.emplace(Concat("play --robot --headless --endpoint ", server->Address(), " --data ", folder, "/game ", song),
               folder + "/game.log");
  while (!server->Said("download bundles/") && game->Runs()) std::this_thread::sleep_for(std::chrono::milliseconds(20));
  game->Stop();

  server->Control("bundles?how=Whole");
  ASSERT_TRUE(Play(song));
  EXPECT_TRUE(game->Said(R"("best": 1000000)"));
  EXPECT_TRUE(server->Said("download bundles/1/Android/lighthouse_music_"));

  server->Control("bundles?how=Refuse");
  ASSERT_TRUE(Play(song));
  EXPECT_FALSE(game->Said("needs downloading"));

  game.emplace(Concat("play --robot --headless --data ", folder, "/game"), folder + "/game.log");
  EXPECT_EQ(game->Wait(), 0) << "without the server the shipped songs play\n" << game->Output();
  EXPECT_FALSE(game->Said("lighthouse"));
}

TEST_F(OnlineGame, APurchaseThatWasInterruptedArrivesOnceAtTheNextStart) {
  server->Control("receipt?result=Rejected");  // the purchase is paid, and its receipt stays in the store
  ASSERT_TRUE(Play("--buy"));
  EXPECT_TRUE(game->Said(R"({"gems": 0})"));

  server->Control("cut?how=CloseAfter&service=paymentservice&after=1");  // the answer to the receipt is lost
  ASSERT_TRUE(Play("--buy"));
  EXPECT_TRUE(game->Said(R"({"gems": 160})"));

  server->Control("purchase?result=Blocked");
  ASSERT_TRUE(Play("--buy"));
  EXPECT_TRUE(game->Said(R"({"gems": 160})")) << "the server has kept both, and neither comes again";
  std::ifstream account(std::filesystem::directory_iterator(folder + "/server/players")->path());
  const std::string stored{std::istreambuf_iterator(account), {}};
  EXPECT_NE(stored.find(R"("installId": "desktop-install")"), std::string::npos) << "each came with its attribution";
  EXPECT_FALSE(server->Said("refused"));
}

TEST_F(OnlineGame, MaintenanceDuringPlayEndsTheSessionAndIsTold) {
  server->Control("status?status=GW_UNDER_MAINTENANCE&service=gameservice&after=1");
  EXPECT_FALSE(Play());
  EXPECT_TRUE(game->Said("Error incident:  [errorCode= 111,"));
  EXPECT_TRUE(game->Said("Show error incident dialog: We’re tuning the servers."));
  EXPECT_FALSE(game->Said("Sanitizer"));
}

TEST_F(OnlineGame, ARefusedCommandEndsTheSessionAndTheNextOneGoesOn) {
  server->Control("refuse?service=gameservice&call=ExecuteAudit");
  EXPECT_FALSE(Play());
  EXPECT_TRUE(game->Said("Error incident:  [errorCode= 500, DebugMessage= Error In Service: 500"));
  EXPECT_FALSE(game->Said("Sanitizer"));
  EXPECT_TRUE(Play());
}

}  // namespace

}  // namespace lumaro::server
