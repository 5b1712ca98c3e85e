#include <gtest/gtest.h>

#include "core/text/Utf16.h"
#include "game/devtools/console/LogEntryExtensions.h"
#include "game/devtools/console/LogFilter.h"

namespace lumaro {

static LogEntry Line(LogLevel level, std::string channel, std::string message, std::uint32_t repetitions = 1) {
  setenv("TZ", "UTC", /*replace=*/1);
  tzset();
  LogEntry line;
  line.timestamp = DateTime::FromDate(2026, 3, 1, 14, 3, 7) + TimeSpan::FromMilliseconds(45);
  line.level = level;
  line.channel = std::move(channel);
  line.message = std::move(message);
  line.repetitions = repetitions;
  return line;
}

TEST(LogLines, TheFilterAsksForLevelChannelAndTerm) {
  const LogEntry plain = Line(LogLevel::Log, "", "NETWORK ÄRGER"), net = Line(LogLevel::Warn, "Net", "retry");
  const struct {
    LogFilter filter;
    bool showsPlain, showsNet;
  } cases[] = {
      {{}, true, true},
      {{.viewingLevel = LogLevel::Warn}, false, true},
      {{.viewingChannels = {" - "}}, true, false},
      {{.viewingChannels = {"Net"}}, false, true},
      {{.viewingChannels = {"net"}}, false, false},
      {{.searchTerm = "work är"}, true, false},
      {{.searchTerm = "retry again"}, false, false}};
  for (auto& c : cases) {
    EXPECT_EQ(c.filter.ShouldShow(plain), c.showsPlain) << &c - cases;
    EXPECT_EQ(c.filter.ShouldShow(net), c.showsNet) << &c - cases;
  }
}

TEST(LogLines, EachViewWritesTimeOrCountAndTheMessage) {
  using namespace LogEntryExtensions;
  const LogEntry once = Line(LogLevel::Warn, "Net", "retry"), thrice = Line(LogLevel::Warn, "Attributions", "retry", 3);
  EXPECT_EQ(GetOVConsoleMessage(once, /*includeChannel=*/true), "14:03:07.045-Net       -retry");
  EXPECT_EQ(GetOVConsoleMessage(thrice, /*includeChannel=*/true), "3 x -Attributio-retry");
  EXPECT_EQ(GetOVConsoleMessage(once, /*includeChannel=*/false), "14:03:07.045-retry");
  EXPECT_EQ(GetMessageToShowInLog(thrice, /*includeRepeats=*/true), "3x retry");
  EXPECT_EQ(GetMessageToShowInLog(thrice, /*includeRepeats=*/false), "14:03:07-retry");
}

TEST(LogLines, LongLinesAreCutBetweenCharactersAndBrokenBytesAreReplaced) {
  using namespace LogEntryExtensions;
  std::string umlauts;
  for (int i = 0; i < 20'000; ++i) umlauts += "ä";
  const LogEntry line = Line(LogLevel::Info, "", umlauts);
  EXPECT_EQ(GetEngineLimitedMessage(line), umlauts.substr(0, 32'000));
  EXPECT_EQ(Utf16Length(GetOVConsoleMessage(line, /*includeChannel=*/true)), 16'000);
  EXPECT_EQ(
      GetEngineLimitedMessage(Line(
          LogLevel::Info, "",
          "a\xFF"
          "b")),
      "a\uFFFDb");
}

}  // namespace lumaro
