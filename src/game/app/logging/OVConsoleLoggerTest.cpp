/*
 * Checks what the console's log handler tells its views. One listener plays both responders and
 * the console and appends each notification to a single string, so the tests compare the order of
 * calls too. Told() returns this text and empties it, so each check sees only what is new. The
 * thread that constructs the fixture is the handler's main thread.
 */
#include "game/app/logging/OVConsoleLogger.h"

#include <gtest/gtest.h>

#include "game/app/logging/IDeveloperConsole.h"

namespace lumaro {

namespace {

// Records all calls of the handler.
struct Listener final : Object, ILogResponder, IChannelResponder, IDeveloperConsole {
  void HandleLogsCleared() override { told += "cleared "; }
  void HandleLogRemoved(int index) override { told += Concat("removed", index, " "); }
  void HandleLogAdded(int logIndex, const LogEntry& entry) override { told += Concat(logIndex, entry.message, " "); }
  void HandleLogRepeated(int logIndex) override { told += Concat("again", logIndex, " "); }
  void HandleChannelAdded(const std::string& newChannel) override { told += Concat("#", newChannel, " "); }
  bool Visible() const override { return false; }
  // The handler opens the console through ShowInNextFrame, so no test expects this text.
  void SetVisible(bool) override { told += "shown-at-once "; }
  void ShowInNextFrame() override { told += "show "; }
  void RaiseToast(LogEntryReference error) override { told += Concat("toast", error.LogIndex, " "); }
  std::string told;
};

class OVConsoleLoggerTest : public testing::Test {
 protected:
  OVConsoleLoggerTest() {
    // With three lines in the ring, the fourth already pushes one out.
    Logger::Init({logger}, /*logRingSize=*/3);
    logger->SetLogResponder(listener.get());
    logger->SetChannelResponder(listener.get());
  }
  std::string Told() { return std::exchange(listener->told, {}); }

  // Needs a shared owner before Init, which calls shared_from_this.
  std::shared_ptr<OVConsoleLogger> logger = std::make_shared<GameOVConsoleLogger>();
  Ref<Listener> listener = New<Listener>();
};

}  // namespace

TEST_F(OVConsoleLoggerTest, TellsNewLinesRepeatsChannelsAndWhatLeftTheRing) {
  const int before = logger->StateHash();
  Logger::Info("a");
  Logger::Info("a");
  Logger::InfoCh("Net", "b");
  Logger::InfoCh("Net", "c");
  EXPECT_EQ(Told(), "0a again0 1b #Net 2c ");
  Logger::Info("d");
  Logger::Info("d");
  EXPECT_EQ(Told(), "3d removed0 again3 ");
  // Six calls, two of them repeats, count one each; the new channel adds nothing.
  EXPECT_EQ(logger->StateHash() - before, 6);
  EXPECT_EQ(logger->Channels(), (std::vector<std::string>{" * ", " - ", "Net"}));
  Logger::Destroy();
  EXPECT_EQ(Told(), "cleared ");
}

TEST_F(OVConsoleLoggerTest, LinesOfOtherThreadsWaitForTheMainThreadAndOnlyAsManyAsTheRingHolds) {
  std::thread([] { Logger::Info("a"); }).join();
  EXPECT_EQ(Told(), "");
  Logger::Info("b");
  EXPECT_EQ(Told(), "0a 1b ");
  // These lines get the numbers 2 to 6. The queue keeps the last three, so the views never hear of
  // 2 and 3.
  std::thread([] {
    for (const char* text : {"c", "d", "e", "f", "g"}) Logger::Info(text);
  }).join();
  logger->FlushQueuedThreadLogs();
  EXPECT_EQ(Told(), "4e removed0 5f removed0 6g removed0 ");
}

TEST_F(OVConsoleLoggerTest, ClearingDropsChannelsAndQueuedLines) {
  Logger::InfoCh("Net", "a");
  // Still queued when Clear runs. If it stayed, it would appear before "c" with its old number 1.
  std::thread([] { Logger::Info("b"); }).join();
  Told();
  logger->Clear();
  Logger::Info("c");
  EXPECT_EQ(Told(), "cleared 0c ");
  EXPECT_EQ(logger->Channels(), (std::vector<std::string>{" * ", " - "}));
}

TEST_F(OVConsoleLoggerTest, TheFirstErrorOpensTheConsoleAndLaterOnesRaiseAToast) {
  // Leaves only the calls to the console in the text.
  logger->SetLogResponder(nullptr);
  // Without a console the handler returns before it resets ShowConsoleOnError, so this does not
  // use up the first error. The same holds for an error that the check rejects.
  Logger::Error(1, "before there is a console");
  *IDeveloperConsole::Current = listener;
  logger->ShowConsoleOnErrorCheck = [](const LogEntry& error) { return error.errorCode != 2; };
  Logger::Error(2, "harmless");
  Logger::Warn("no error");
  EXPECT_EQ(Told(), "");
  Logger::Error(3, "first");
  // The console has been opened once and toasts are still off, so nothing happens.
  Logger::Error(4, "second");
  EXPECT_EQ(Told(), "show ");
  logger->ShowToastOnError = true;
  // The sixth line since the start, hence number 5.
  Logger::Error(5, "third");
  EXPECT_EQ(Told(), "toast5 ");
}

}  // namespace lumaro
