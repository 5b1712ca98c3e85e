// Tests two players in one room of a leaderboard event. Each has a complete game, and both use the local server.
#include "game/frontend/events/EventsGameForTests.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventDataProvider.h"
#include "game/frontend/events/leaderboard/room/LiveOpsLeaderboardEventsClient.h"
#include "game/frontend/events/leaderboard/room/SongLeaderboardEvent_LeaderboardEndedDialog.h"
#include "game/frontend/seasons/SeasonEndedDialog.h"
#include "game/robot/KeepPaceWithServer.h"
#include "game/services/social/SocialPlayer.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/PopupScreen.h"
#include "logic/liveevents/LeaderboardEvent.h"
#include "logic/liveevents/ShowdownBotSimulation.h"
#include "net/testing/LocalServerProcess.h"

namespace lumaro {

namespace {

constexpr const char* kServerOfRival = "LUMARO_CONTEST_SERVER";
constexpr const char* kServerOptions = "--date 2026-12-07 --developer";

// Starts this program a second time as the rival. The rival runs the disabled test TheRival.
class OnlineContest : public EventsTest {
 protected:
  void SetUp() override {
    if (const char* address = std::getenv(kServerOfRival)) endpoint = address;
    else StartServer();
    EventsTest::SetUp();
    EnterSeason();
    Tap("Tabs/Events", 2);
    ScrollTo("Leaderboard");
  }
  void TearDown() override {
    EventsTest::TearDown();
    if (server) EXPECT_EQ(server->Stop(), 0);
    std::filesystem::remove_all(folder);
  }
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = EventsTest::Options();
    words.insert(words.end(), {"--endpoint", endpoint});
    return words;
  }
  void StartServer() {
    std::filesystem::create_directories(folder);
    server.emplace(folder, kServerOptions);
    endpoint = server->Address();
  }
  // Other players can join the room for only two minutes, and this game's time may run faster than the rival's. So this
  // function waits, while the game's time stands still, until the rival can join.
  void StartRival() {
    setenv(kServerOfRival, endpoint.c_str(), /*replace=*/1);
    // The test run gives each process a share of the tests. The rival's only test would rarely be in this one.
    for (const char* name : {"GTEST_TOTAL_SHARDS", "GTEST_SHARD_INDEX"}) unsetenv(name);
    rival.emplace("game.frontend.events.leaderboard.room.tests --gtest_also_run_disabled_tests "
                  "--gtest_filter=OnlineContest.DISABLED_TheRival",
                  folder + "/rival.log");
    unsetenv(kServerOfRival);
    ASSERT_TRUE(rival->WaitFor("The rival is ready"));
  }

  // The other game runs in real time, so each try waits a little.
  bool UntilOthersHave(const std::function<bool()>& done) {
    for (int tries = 0; tries < 12000 && !done(); ++tries) {
      Wait(0.02f);
      std::this_thread::sleep_for(std::chrono::milliseconds(4));
    }
    return done();
  }

  logic::LiveOpsLeaderboardEvent& Event() { return Running<logic::LiveOpsLeaderboardEvent>(); }
  LiveOpsLeaderboardEventDataProvider& Room() { return Ask<LiveOpsLeaderboardEventsClient>().GetDataProvider(Event()); }
  LiveOpsLeaderboardEventPlayerData* Other() {
    for (const auto& row : Room().GetLatestLeaderboardUnSynced())
      if (!row->IsUser && !logic::ShowdownBotSimulation::IsBotClide(row->Player()->Clide))
        return Room().FindPlayerData(row->Player()->Clide);
    return nullptr;
  }

  // Returns the final rank and the number of players.
  std::string Compete(int score) {
    // Refresh often: with each refresh, the game reads the server's clock.
    Ask<config::GameConfig>().LiveOpsLeaderboardEventSettings->uiRefreshTimerMsecs = 5'000;
    Tap("Join");
    EXPECT_TRUE(UntilOthersHave([&] { return Other() != nullptr; })) << "they are in one room";
    Cheat(vantor::commands::CheatType::LeaderboardEvent_SetScore, 0, score);
    Until([] { return !FindAll("Buttons/Board").empty(); });
    Tap("Buttons/Board");
    Tap("Buttons/Emote", 2);
    Tap("Grid/Emoji");
    Tap("Buttons/Send", 3);
    EXPECT_TRUE(UntilOthersHave([&] {
      const auto* other = Other();
      return other && logic::ShowdownUtils::GetTotalScore(*other->Entry) > 0 && other->Entry->status &&
             other->Entry->status->emote_id != 0;
    })) << "each sees the other's score and emoji";
    Picture(Concat("online-board-", score));
    PressBack();

    const int tickets = Owned("tickets");
    // The other game ends the room then. The room must not end before this game knows its number of tickets.
    if (!server) std::cout << "The rival has seen the other" << std::endl;
    EXPECT_TRUE(UntilOthersHave([&] {
      if (server && Event().InAnActiveLeaderboard() && rival->Output().find("has seen") != std::string::npos)
        MoveServersClock();
      return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr;
    }));
    Picture(Concat("online-ended-", score));
    const LeaderboardRows rows = Room().GetLatestLeaderboardUnSynced();
    const int userIndex = IndexOfUser(rows);
    const int shown = userIndex < 0 ? 0 : rows[std::size_t(userIndex)]->Position();
    EXPECT_EQ(shown, Event().Data().endedPosition) << "the board shows the rank that was paid";
    EXPECT_EQ(Owned("tickets") - tickets, Event().GetTicketRewardCountForPosition(shown));
    return Concat("rank ", shown, " of ", rows.size());
  }
  void MoveServersClock() {
    if (!std::exchange(hasMovedClock, true)) server->Control("clock?minutes=34");  // the room closes after 33 minutes
  }

  const std::string folder = Concat(testing::TempDir(), "/contest-test-", getpid());
  std::string endpoint;
  std::optional<net::LocalServerProcess> server;
  std::optional<net::Program> rival;
  bool hasMovedClock = false;
};

TEST_F(OnlineContest, TwoPlayersMeetInARoomAndTheServersClockEndsIt) {
  ASSERT_NO_FATAL_FAILURE(StartRival());
  const std::string mine = Compete(1'000'000);
  EXPECT_EQ(rival->Wait(), 0) << rival->Output();
  EXPECT_TRUE(mine.starts_with("rank 1 of ")) << mine;
  EXPECT_TRUE(rival->Said("The rival has rank 2 of "));
}

TEST_F(OnlineContest, AnAnswerThatNeverComesLeavesNoLock) {
  *PatienceWithServer = TimeSpan::FromMilliseconds(100);
  server->Control("cut?how=NoAnswer&service=gameservice");
  Tap("Join", 0.1f);
  SystemClock::SetNow(SystemClock::Read() + TimeSpan::FromSeconds(10));  // the time limit for an answer is over
  EXPECT_TRUE(Until([] { return !FindAll("Room").empty(); }, 120)) << "the game has asked again";
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
}

TEST_F(OnlineContest, ASilentServerAtItsEndTakesNoTickets) {
  Tap("Join");
  ASSERT_TRUE(Until([] { return !FindAll("Room").empty(); }, 120));
  Give("tickets", 30);
  const int tickets = Owned("tickets");
  Tap("Tabs/Play", 10);
  const std::string ports = server->Ports();
  server->Stop();
  Wait(1);
  SystemClock::SetNow(SystemClock::Read() + TimeSpan::FromMinutes(1));
  SkipTo(Event().EventEndTime() + TimeSpan::FromDays(2));  // the next contest would begin now
  Wait(5);
  EXPECT_EQ(Owned("tickets"), tickets);
  server.emplace(folder, Concat(kServerOptions, ports));
  EXPECT_TRUE(Until([this] { return Shown<PopupScreen>() != nullptr; }, 60)) << "it leads to the prize wheel";
  EXPECT_EQ(Owned("tickets"), tickets);
}

TEST_F(OnlineContest, ItsRoomAndTheSeasonCanEndWhileTheGameIsClosed) {
  Tap("Join");
  ASSERT_TRUE(Until([] { return !FindAll("Room").empty(); }, 120));
  Cheat(vantor::commands::CheatType::LeaderboardEvent_SetScore, 0, 1'000'000);
  const std::uint32_t season = Ask<logic::UserSeasons>().ActiveSeason()->id;
  const TimeSpan away = Ask<logic::UserSeasons>().ActiveSeason()->endTime() - Now() + TimeSpan::FromDays(1);
  Cheat(vantor::commands::CheatType::SkipTime, 0, int(away.WholeMilliseconds() / 60'000));
  Restart();
  ASSERT_TRUE(Until([this] { return Shown<SeasonEndedDialog>() != nullptr; }));
  Tap("Buttons/Claim", 0);
  EXPECT_TRUE(Until([this] { return Shown<SongLeaderboardEvent_LeaderboardEndedDialog>() != nullptr; }));
  EXPECT_FALSE(Shown<ErrorPopupScreen>());
  EXPECT_NE(Ask<logic::UserSeasons>().ActiveSeason()->id, season);
}

TEST_F(OnlineContest, DISABLED_TheRival) {
  std::cout << "The rival is ready" << std::endl;
  const std::string end = Compete(990'000);
  std::cout << "The rival has " << end << std::endl;
}

}  // namespace

}  // namespace lumaro
