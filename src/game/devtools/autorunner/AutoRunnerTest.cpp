#include <arpa/inet.h>
#include <gtest/gtest.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "core/logging/LogRing.h"
#include "core/storage/Files.h"
#include "engine/app/EngineClock.h"
#include "engine/app/EnginePlayerPrefsStorage.h"
#include "game/app/contexts/AppContext.h"
#include "game/devtools/autorunner/MarketingGachaAutoRunner.h"
#include "game/devtools/autorunner/MarketingGachaSelectDialog.h"
#include "game/devtools/autorunner/MarketingLanguageSelectDialog.h"
#include "game/devtools/autorunner/ObjectFinderUtils.h"
#include "game/devtools/autorunner/RemoteControl.h"
#include "game/devtools/autorunner/VantorAutoRunner.h"
#include "game/devtools/autorunner/remote/PacketStream.h"
#include "game/devtools/autorunner/remote/RemoteControlPacket.h"
#include "game/devtools/qa/cheats/CheatUtils.h"
#include "game/robot/GameForTests.h"
#include "game/services/actions/ActionsSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/FrontendStateData.h"
#include "model/assets.h"
#include "model/config/boxes.h"
#include "model/config/onboarding.h"

namespace lumaro {

namespace {

class AutoRunnerTest : public GameTest {
 protected:
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = GameTest::Options();
    words.insert(words.end(), {"--remote-control", "127.0.0.1:0"});
    return words;
  }
  // Returns the index of the box "song". The box now gets its song when it is created; other boxes in the content get
  // theirs when they are opened.
  std::size_t BoxThatIsFilledBefore() {
    std::size_t place = 0;
    for (config::GachaBoxTemplate& box : Ask<config::GameConfig>().GachaBoxTemplates) {
      if (box.idLabel == "song") {
        box.PopulationSetting = config::GachaBoxPopulationSettingType::WhenCreated;
        break;
      }
      ++place;
    }
    return place;
  }
};

// A tool that connects to the game's remote control.
class RemoteTool {
 public:
  explicit RemoteTool(int port) {
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    address.sin_port = htons(static_cast<std::uint16_t>(port));
    EXPECT_EQ(connect(handle, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
  }
  ~RemoteTool() { close(handle); }
  void Send(const Bytes& packet) const {
    PacketWriter framed;
    framed.Write(packet);
    const Bytes bytes = framed.Take();
    EXPECT_EQ(write(handle, bytes.data(), bytes.size()), static_cast<ssize_t>(bytes.size()));
  }
  // Returns nullopt when no answer has arrived yet, or when the game has closed the connection.
  std::optional<RemoteControlResponsePacket> Receive() {
    std::uint8_t bytes[4096];
    const ssize_t size = recv(handle, bytes, sizeof bytes, MSG_DONTWAIT);
    isClosed |= size == 0;
    if (size <= 4) return {};
    return RemoteControlResponsePacket::Desserialize(std::span(bytes + 4, static_cast<std::size_t>(size) - 4));
  }
  bool isClosed = false;

 private:
  const int handle = socket(AF_INET, SOCK_STREAM, 0);
};

}  // namespace

TEST_F(AutoRunnerTest, ARemoteToolStartsAndStopsIt) {
  RemoteTool tool(Ask<RemoteControl>().Port());
  std::optional<RemoteControlResponsePacket> answer;
  auto ask = [&](RemoteControlPacket command) {
    answer.reset();
    tool.Send(command.Serialize());
    EXPECT_TRUE(Until([&] {
      usleep(1000);  // the socket runs on its own thread
      if (!answer) answer = tool.Receive();
      return answer.has_value();
    }));
    return answer.value_or(RemoteControlResponsePacket());
  };
  EXPECT_FALSE(ask({.CommandType = RemoteControlCommandTypes::Ping}).AutoPlaying);
  const VantorAutoRunnerSetup setup{.SpeedMultiplier = 0, .TargetTotalStars = 1000};
  const auto playing = ask({.CommandType = RemoteControlCommandTypes::Autoplay, .AutorunnerSetup = setup});
  EXPECT_TRUE(playing.AutoPlaying);
  EXPECT_EQ(playing.AutoRunnerSetup, setup);
  EXPECT_GT(EngineClock::Current().timeScale, 0) << "the game would stand still for ever";
  EXPECT_NE(playing.Clide, "");
  EXPECT_FALSE(ask({.CommandType = RemoteControlCommandTypes::StopAutoplay}).AutoPlaying);
  tool.Send({1, 0, 0});  // a truncated packet
  EXPECT_TRUE(Until([&] {
    usleep(1000);
    tool.Receive();
    return tool.isClosed;
  }));
}

TEST_F(AutoRunnerTest, ANewProfileHasNothingOfTheOldOne) {
  Reach("kites", 5);
  ASSERT_GT(VantorAutoRunner::TotalStars(), 0);
  auto& runner = Ask<VantorAutoRunner>();
  std::string failure = "it has not ended";
  runner.Ended.Add({&runner, [&failure](std::string reason) { failure = reason; }});
  runner.Setup({.CreateNewProfile = true, .SpeedMultiplier = 2});
  runner.Start();
  EXPECT_TRUE(Until([&] { return !runner.Running(); }, 300));
  EXPECT_EQ(failure, "");
  EXPECT_EQ(VantorAutoRunner::TotalStars(), 0);
  EXPECT_EQ(EngineClock::Current().timeScale, 1);
}

TEST_F(AutoRunnerTest, ARequestForAReviewDoesNotHoldItUp) {
  auto show = New<config::ShowDialogAction>(Ask<config::GameConfig>().Root());
  show->set_Dialog(Ask<assets::AssetsConfig>().GetAssetById("options/Review"));
  Ask<ActionsSystem>().Run(ActionRequest::FromActions({show}));
  auto& runner = Ask<VantorAutoRunner>();
  std::string failure = "it has not ended";
  runner.Ended.Add({&runner, [&failure](std::string reason) { failure = reason; }});
  runner.Start();
  EXPECT_TRUE(Until([&] { return !runner.Running(); }, 60));
  EXPECT_EQ(failure, "");
}

// Otherwise the songs of the next start would play themselves.
TEST_F(AutoRunnerTest, ATesterWhoQuitsDuringARunPlaysTheNextSongAlone) {
  const auto playsItself = [] {
    return New<EnginePlayerPrefsStorage>()->GetInt("DebugSettings_RhythmGameAllFlawless", /*defaultValue=*/0);
  };
  PressEntry("Auto/Play");
  ASSERT_TRUE(Until([&] { return playsItself() == 1; }));
  FrameLoop::Quit();
  EXPECT_EQ(playsItself(), 0);
}

TEST_F(AutoRunnerTest, AFilmedBoxGivesTheSongThatIsChosenAtHome) {
  config::BeatmapTemplate* song = Ask<logic::CampaignSongsSystem>().GetUnownedBeatmapsInUserRank().at(0);
  auto& runner = Ask<MarketingGachaAutoRunner>();
  std::string failure = "it has not ended";
  runner.Ended.Add({&runner, [&failure](std::string reason) { failure = reason; }});
  Ask<logic::FrontendStateData>().SetSelectedBeatmap(song);
  const std::size_t box = BoxThatIsFilledBefore();
  PressEntry("Marketing/Open a box");
  Tap(*FindComponents<MarketingGachaSelectDialogElement>().at(box)->Owner());
  EXPECT_TRUE(Until([&] { return !runner.Running(); }, 300));
  EXPECT_EQ(failure, "");
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(song));
}

TEST_F(AutoRunnerTest, ABoxWithoutANewSongStaysClosed) {
  auto& runner = Ask<MarketingGachaAutoRunner>();
  std::string failure = "it has not ended";
  runner.Ended.Add({&runner, [&failure](std::string reason) { failure = reason; }});
  Ask<CheatUtils>().UnlockAllSongs(/*exclusions=*/false);
  const config::GachaBoxTemplate& box = *Ask<config::GameConfig>().GachaBoxTemplates.begin();
  runner.StartTest({.GachaBoxId = static_cast<int>(box.id)});
  EXPECT_TRUE(Until([&] { return !runner.Running(); }, 300));
  EXPECT_EQ(failure, "");
}

TEST_F(AutoRunnerTest, ARunThatGetsStuckTellsWhichScreenItWaitedFor) {
  class StuckRunner final : public GameAutoRunner {
    Task<> Run() override { co_await WaitUntilScreenActive<MarketingLanguageSelectDialog>(/*timeout=*/1); }
  };
  const Ref<StuckRunner> runner = AppContext::Instance().Container()->Create<StuckRunner>();
  runner->Start();
  ASSERT_TRUE(Until([&] { return !runner->Running(); }));
  EXPECT_TRUE(std::ranges::any_of(Logger::Ring()->GetLatestLines(100), [](const LogEntry& line) {
    return line.message.find("MarketingLanguageSelectDialog") != std::string::npos;
  }));
}

TEST_F(AutoRunnerTest, MarketingChoosesABoxAndLanguages) {
  PressEntry("Marketing/Open a box");
  Picture("marketing-boxes");
  EXPECT_TRUE(Shown<MarketingGachaSelectDialog>());
  Tap("Buttons/Close");
  PressEntry("Marketing/Languages");
  EXPECT_TRUE(Shown<MarketingLanguageSelectDialog>());
}

TEST_F(AutoRunnerTest, ObjectsAreFoundByTheirPath) {
  SceneObject* panel = SceneObject::Create("Desk");
  SceneObject* row = SceneObject::Create("Row_3", panel->Transform());
  SceneObject* label = SceneObject::Create("Label", row->Transform());
  label->SetActive(false);
  const struct {
    const char* path;
    std::vector<SceneObject*> found, searchObjects{};
  } cases[] = {
      {"desk", {panel}},
      {"Desk/row.*", {row}},
      {"Desk/Row", {}},
      {"Desk/.../Label", {label}},
      {"Desk/...", {panel, row, label}},
      {"Desk/Label", {}},
      {"Desk//Label", {}},
      {"Desk/.../...", {}},
      {"Desk/Row(", {}},
      {"Label", {label}, {row}},
      {"Label", {}, {panel}},
      {"...", {row, label}, {row}}};
  for (auto& c : cases) {
    std::vector<SceneObject*> found;
    for (Transform* place : ObjectFinderUtils::GetComponents<Transform>(c.path, c.searchObjects))
      found.push_back(place->Owner().get());
    EXPECT_EQ(found, c.found) << c.path;
  }
  EXPECT_EQ(ObjectFinderUtils::FindObjectsInChildren<Transform>(*panel, "l.*"), std::vector{label->Transform()});
  EXPECT_FALSE(RegexHelper::RegexExactMatch("a|ab", "ab")) << "the first match is not all of it";
  EXPECT_TRUE(RegexHelper::RegexMatch("B", "abc"));
}

TEST(AutoRunner, OpensBoxesWhenSlotsAreFullOrNowAndThen) {
  const struct {
    VantorAutoRunner::Slots slots;
    int everySoMany;
    bool opens;
  } cases[] = {{{3, 0, 9, true}, 3, false}, {{3, 3, 7, true}, 3, true}, {{3, 1, 7, false}, 3, true},
               {{3, 2, 7, true}, 3, false}, {{3, 2, 9, true}, 3, true}, {{3, 2, 9, true}, 0, false}};
  for (auto& c : cases)
    EXPECT_EQ(VantorAutoRunner::ShouldOpenBoxes(c.slots, c.everySoMany), c.opens)
        << c.slots.withBox << " boxes, " << c.slots.boxesAllocated << " so far";
}

// Runs the whole program for a new player until they have some stars. The exit code is 0 if the run succeeded.
TEST(AutoPlayProgram, TakesANewPlayerThroughTheTutorialToStarsAndABox) {
  const std::string program = std::filesystem::canonical("/proc/self/exe").parent_path() / "play";
  const std::string data = Concat(testing::TempDir(), "/auto-play-", getpid());
  std::filesystem::remove_all(data);
  FILE* output = popen(
      Concat("timeout --foreground -s KILL 900 \"", program, "\" --data ", data,
             " --developer --start AutoPlay --headless --date 2026-12-26 2>&1")
          .c_str(),
      "r");
  std::string text;
  for (char some[4096]; std::size_t size = std::fread(some, 1, sizeof some, output);) text.append(some, size);
  const int status = pclose(output);
  EXPECT_EQ(WIFEXITED(status) ? WEXITSTATUS(status) : -1, 0) << text;
  EXPECT_NE(text.find("Opened a box"), text.npos) << text;
  std::filesystem::remove_all(data);
}

}  // namespace lumaro
