// Tests what the player sees when something goes wrong, and that the game works again afterwards.
#include "game/frontend/home/PlaySongScreen.h"
#include "game/robot/KeepPaceWithServer.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/errors/ErrorHandling.h"
#include "game/ui/popups/PopupScreen.h"

namespace lumaro {

namespace {

class FailureTest : public OnlineGameTest {
 protected:
  std::string ReadMessage() {
    if (!Until([this] { return Shown<ErrorPopupScreen>() != nullptr; })) return "(no message)";
    Wait(1);
    const std::string message = Read(*Shown<ErrorPopupScreen>()->Owner());
    Picture(message.substr(0, 12));
    return message;
  }
  std::string ReadAndStartAgain() {  // then the home screen opens
    const std::string message = ReadMessage();
    Tap("A", 0);
    ComeHomeAgain();
    return message;
  }
};

// The first start on a device, right before the game logs in and downloads its databases.
class FirstStartTest : public FailureTest {
  bool MeetsIntro() const override { return true; }
};

// A device whose battery was empty for long can have such a date.
class WrongDateTest : public GameTest {
 protected:
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = GameTest::Options();
    std::ranges::replace(words, std::string(kDate), std::string("2017-01-01"));
    return words;
  }
  bool MeetsIntro() const override { return true; }
};

Task<> Break() {
  co_await NextFrame();
  throw Error("A dialog forgot its player");
}

}  // namespace

TEST_F(FailureTest, ATaskThatThrowsEndsTheSessionWithAMessage) {
  Ask<ICoroutineRunner>().StartCoroutine(Break());
  const std::string message = ReadAndStartAgain();
  EXPECT_TRUE(message.starts_with("That didn’t work | Something went wrong. Tap OK to restart the game.")) << message;
  // With the stack trace, the button would lie below a small window.
  EXPECT_NE(message.find("A dialog forgot its player (uncaught, in a task) | "), std::string::npos) << message;
  int loggedCode = 0;
  for (const LogEntry& line : Logger::Ring()->GetLatestLines(Logger::Ring()->CircularLogLength()))
    if (line.level == LogLevel::Error && line.message.starts_with("Error incident: ")) loggedCode = line.errorCode;
  EXPECT_GE(loggedCode, 900'000'000);
  EXPECT_NE(message.find(std::to_string(loggedCode)), std::string::npos) << message;
}

TEST_F(FailureTest, WhatKeepsThePlayerOutIsExplained) {
  const struct {
    const char* answer;
    const char* message;
  } cases[] = {
      {"status?status=GW_FORCED_UPGRADE_REQUIRED&service=userservice", "New version | "},
      {"status?status=GW_UNDER_MAINTENANCE&service=userservice", "Back soon | "},
      {"status?status=GW_ACCESS_DENIED&service=userservice", "That didn’t work | "},
      {"status?status=GW_ERROR&service=cmsservice", "No connection | "},
      {"login?status=ERROR", "That didn’t work | "},
      // Answers without content. The first call of the game's service still belongs to the old session.
      {"status?status=GW_OK&service=userservice", "That didn’t work | "},
      {"status?status=GW_OK&service=cmsservice", "That didn’t work | "},
      {"status?status=GW_OK&service=gameservice&after=1", "That didn’t work | "}};
  for (const auto& c : cases) {
    server->Control(c.answer);
    Ask<Signal<RestartEvent>>().Dispatch({});
    const std::string message = ReadAndStartAgain();
    EXPECT_TRUE(message.starts_with(c.message)) << c.answer << ": " << message;
  }
}

TEST_F(FailureTest, AServerThatIsAwayIsSaidSoon) {
  server->Stop();
  Ask<Signal<RestartEvent>>().Dispatch({});
  EXPECT_TRUE(Until([] { return Read("Page/Tip") == "Connecting to the server…"; }, /*patience=*/10));
  EXPECT_TRUE(Until([] { return Read("Page/Tip").starts_with("No connection yet"); }, /*patience=*/5));
  SystemClock::SetNow(SystemClock::Read() + TimeSpan::FromSeconds(40));
  EXPECT_TRUE(ReadMessage().starts_with("No connection | "));
}

TEST_F(FailureTest, ASilentServerIsSaidSoonAndTheStartGoesOnWhenItAnswers) {
  server->Control("outage?how=NoAnswer");
  *PatienceWithServer = TimeSpan::FromMilliseconds(1);  // the answer never comes
  Ask<Signal<RestartEvent>>().Dispatch({});
  EXPECT_TRUE(Until([] { return Read("Page/Tip").starts_with("No connection yet"); }, /*patience=*/15));
  server->Control("outage?how=Over");
  PatienceWithServer->reset();
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
}

TEST_F(FirstStartTest, WithoutItsDatabasesTheGameAsksToTryAgainUntilTheyArrive) {
  server->Control("databases?how=Refuse");
  EXPECT_TRUE(ReadMessage().starts_with("No connection | "));
  server->Control("databases?how=Damaged");
  Tap("A", 1);
  EXPECT_TRUE(ReadMessage().starts_with("That didn’t work | "));
  server->Control("databases?how=Whole");
  Tap("A", 0);
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
}

TEST_F(WrongDateTest, TheMessageNamesTheDate) {
  ASSERT_TRUE(Until([this] { return Shown<ErrorPopupScreen>() != nullptr; }));
  Wait(1);
  Picture("wrong-date");
  EXPECT_EQ(Read("Content/Title"), "Wrong date");
}

TEST_F(FailureTest, ALoginThatMayNotMoveAgainYetLeadsHomeWithoutAMessage) {
  server->Control("login?status=ACCOUNT_MIGRATION_COOLDOWN");
  Restart();
  EXPECT_FALSE(Shown<ErrorPopupScreen>());
  EXPECT_TRUE(CanTap("Page/Play"));
}

}  // namespace lumaro
