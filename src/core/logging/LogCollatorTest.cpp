#include <gtest/gtest.h>

#include "core/logging/LogCollator.h"
#include "core/logging/LogRing.h"
#include "core/logging/Secrets.h"

namespace core {

// Removes the time of each line.
static std::string Timeless(const std::string& text) {
  std::string result;
  for (std::size_t begin = 0, end; begin < text.size(); begin = end + 1) {
    end = std::min(text.find('\n', begin), text.size());
    std::string line = text.substr(begin, end - begin);
    result += (line.size() > 13 && line[2] == ':' ? line.substr(13) : line) + "|";
  }
  return result;
}

TEST(LogCollator, ShortReportsKeepTheNewestOfEachLevelAndShowGaps) {
  Logger::Init({}, 8);
  for (int i = 0; i < 7; ++i) i == 1 ? Logger::Warn(i) : i == 3 ? Logger::Info(i) : Logger::Error(1, i);
  std::string text;
  LogCollator::CollateCountedMessages(text, {.MaxError = 2});
  EXPECT_EQ(Timeless(text), "W\t\t1|...|I\t\t3|...|E\t\t5|E\t\t6|");
  text.clear();
  LogCollator::CollateLatestMessagesTo(text, 1);
  EXPECT_EQ(Timeless(text), "E\t\t5|E\t\t6|");
  Logger::Destroy();
}

TEST(LogCollator, AWholeReportRepeatsWhatMatters) {
  Logger::Init({});
  EXPECT_EQ(LogCollator::Collate(), "FULL LOG:\n\n\n\nERRORS:\n\n\n\nWARNINGS:\n\n");
  Logger::InfoCh("Net", "up");
  Logger::WarnCh("netcode", "slow");
  EXPECT_EQ(
      Timeless(LogCollator::Collate("It hangs", "net")),
      "It hangs||FULL LOG:||I\tNET\tup|W\tNETCODE\tslow|||ERRORS:||||WARNINGS:||W\tNETCODE\tslow|||net TIMELINE:||I\tNET\tup|");
  Logger::Destroy();
}

TEST(Secrets, AreBlankedOutWhereTheyAreNamed) {
  const struct {
    const char* said;
    const char* kept;
  } cases[] = {
      {R"({"clide":"7","newVorla":"a1\"b2","expiry":3})", R"({"clide":"7","newVorla":"***","expiry":3})"},
      {R"("body":"{\"sessionTicket\" : \"a b\",\"x\":1}")", R"("body":"{\"sessionTicket\" : \"***\",\"x\":1}")"},
      {"GET /me?access_token=a1b2&page=2", "GET /me?access_token=***&page=2"},
      {"password = a1b2\nnext", "password = ***\nnext"},
      {R"("lines":"token=a1b2\n14:00 next")", R"("lines":"token=***\n14:00 next")"},
      {R"(secret: "never closed)", R"(secret: "***)"},
      {"Failed to refresh ticket: no connection", "Failed to refresh ticket: no connection"},
      {"tokenid=t1 tickets=5", "tokenid=t1 tickets=5"}};
  for (auto& c : cases) {
    std::string text = c.said;
    HideSecrets(text);
    EXPECT_EQ(text, c.kept);
    HideSecrets(text);
    EXPECT_EQ(text, c.kept) << "twice is as good as once";
  }
  Logger::Init({});
  Logger::Info("Login with token=a1b2");
  EXPECT_EQ(Logger::Ring()->GetLogLine(0).message, "Login with token=***");
  Logger::Destroy();
}

}  // namespace core
