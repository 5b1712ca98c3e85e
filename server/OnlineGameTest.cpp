// The whole game against the whole server, each a program of its own. The robot plays.
#include <gtest/gtest.h>
#include <httplib.h>
#include <spawn.h>
#include <sys/wait.h>

#include <fstream>

#include "net/testing/TemporaryFiles.h"

namespace lumaro::server {

namespace {

// A program beside this one, and all that it has written.
class Program {
 public:
  Program(const std::string& command, std::string outputFile) : file(std::move(outputFile)) {
    std::filesystem::remove(file);
    const std::string line = Concat("exec ", std::filesystem::canonical("/proc/self/exe").parent_path().string(), "/", command, " >", file, " 2>&1");
    const char* arguments[] = {"sh", "-c", line.c_str(), nullptr};
    if (posix_spawn(&id, "/bin/sh", nullptr, nullptr, const_cast<char**>(arguments), environ) != 0) throw Error("Cannot start " + command);
  }
  ~Program() { Stop(); }

  bool Runs() { return id != 0 && !Reap(WNOHANG); }
  int Wait() {
    if (id != 0) Reap(0);
    return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
  }
  int Stop() {
    if (id != 0) kill(id, SIGTERM);
    return Wait();
  }
  std::string Output() const {
    std::ifstream stream(file);
    return {std::istreambuf_iterator(stream), {}};
  }
  testing::AssertionResult Said(std::string_view text) const {
    return Output().find(text) != std::string::npos ? testing::AssertionSuccess() << Output() : testing::AssertionFailure() << Output();
  }

 private:
  bool Reap(int options) {
    if (waitpid(id, &status, options) == id) id = 0;
    return id == 0;
  }
  const std::string file;
  pid_t id = 0;
  int status = 0;
};

class OnlineGame : public testing::Test {
 protected:
  void SetUp() override { StartServer(); }

  void StartServer() {
    server.emplace(Concat("localserver --follow-clients --port 0 --web-port 0 --data ", folder, "/server"), folder + "/server.log");
    while (!server->Said(", web on ") && server->Runs()) std::this_thread::sleep_for(std::chrono::milliseconds(20));
    ASSERT_EQ(std::sscanf(server->Output().c_str(), "Listening on 127.0.0.1:%d, web on 127.0.0.1:%d", &port, &webPort), 2) << server->Output();
  }

  void Control(const std::string& name, const httplib::Params& values) {
    httplib::Client client("127.0.0.1", webPort);
    client.set_read_timeout(60);
    const httplib::Result answer = client.Post("/control/" + name, values);
    ASSERT_TRUE(answer && answer->status == 200) << name << " " << (answer ? answer->body : "is not answered");
  }

  // True when the robot has played a song, and is home again.
  testing::AssertionResult Play(const std::string& options = "") {
    game.emplace(Concat("play --robot --headless --endpoint 127.0.0.1:", port, " --data ", folder, "/game ", options), folder + "/game.log");
    return (game->Wait() == 0 ? testing::AssertionSuccess() : testing::AssertionFailure()) << game->Output() << server->Output();
  }

  const net::TemporaryFiles files;
  const std::string folder = files.DataFolder();
  std::optional<Program> server, game;
  int port = 0, webPort = 0;
};

TEST_F(OnlineGame, ANewPlayerGetsAllDatabasesAndTheServerKeepsWhatHeReaches) {
  ASSERT_TRUE(Play());
  for (const char* file : {"GameConfig.patch", "LangConfig.patch", "AssetsPatchConfig.gz"}) EXPECT_TRUE(server->Said(Concat("download ", file)));
  EXPECT_FALSE(server->Said("GameConfig.gz"));
  EXPECT_FALSE(server->Said("refused"));
  EXPECT_FALSE(std::filesystem::exists(folder + "/game/c_save_prod")) << "the profile is the server's";

  EXPECT_EQ(server->Stop(), 0) << server->Output();
  StartServer();
  ASSERT_TRUE(Play("--accuracy 0.5 --seed 2"));
  EXPECT_TRUE(game->Said(R"("best": 1000000)"));
  EXPECT_FALSE(server->Said("download"));
}

TEST_F(OnlineGame, ThePlayerNoticesNothingOfBrokenPatchesLostAnswersAndRedirects) {
  Control("patches", {{"broken", "1"}});
  Control("cut", {{"how", "CloseAfter"}, {"service", "gameservice"}, {"after", "1"}});  // the first commands, after the session's start
  Control("redirect", {{"host", "localhost"}, {"port", Concat(port)}, {"service", "gameservice"}, {"after", "1"}});
  ASSERT_TRUE(Play());
  EXPECT_TRUE(server->Said("download GameConfig.gz"));
  EXPECT_TRUE(server->Said("gameservice answered as before"));
  EXPECT_TRUE(game->Said("Connecting localhost"));
  EXPECT_FALSE(server->Said("refused"));
  EXPECT_FALSE(game->Said("Error incident"));
}

TEST_F(OnlineGame, MaintenanceDuringPlayEndsTheSessionAndIsTold) {
  Control("status", {{"status", "GW_UNDER_MAINTENANCE"}, {"service", "gameservice"}, {"after", "1"}});
  EXPECT_FALSE(Play());
  EXPECT_TRUE(game->Said("Show error incident dialog:  [errorCode= 111,"));
  EXPECT_FALSE(game->Said("Sanitizer"));
}

TEST_F(OnlineGame, ARefusedCommandEndsTheSessionAndTheNextOneGoesOn) {
  Control("refuse", {{"service", "gameservice"}, {"call", "ExecuteAudit"}});
  EXPECT_FALSE(Play());
  EXPECT_TRUE(game->Said("Show error incident dialog:  [errorCode= 500, DebugMessage= Error In Service: 500"));
  EXPECT_FALSE(game->Said("Sanitizer"));
  EXPECT_TRUE(Play());
}

}  // namespace

}  // namespace lumaro::server
