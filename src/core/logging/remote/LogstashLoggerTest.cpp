#include <gtest/gtest.h>

#include "core/logging/LoggerFactories.h"
#include "core/logging/remote/LogstashLogger.h"
#include "core/logging/remote/MessageParameters.h"

namespace core {

namespace {

// Stores the records that would be sent.
struct Notebook final : ILogstashSender {
  struct Record {
    std::string message;
    LogFields fields;
  };
  std::vector<Record>& records;
  explicit Notebook(std::vector<Record>& seen) : records(seen) {}
  void Send(std::string_view message, const std::optional<LogFields>& fields) override {
    records.push_back({std::string(message), fields.value_or(LogFields())});
  }
};

class LogstashLoggerTest : public testing::Test {
 protected:
  ~LogstashLoggerTest() override { Logger::Destroy(); }
  void Install(LogstashLoggerSettings settings = {}) {
    Logger::Init({std::make_shared<LogstashLogger>(std::move(settings), std::make_unique<Notebook>(records))});
  }
  std::string Text(const char* field) { return std::get<std::string>(records.back().fields.at(field)); }
  std::vector<Notebook::Record> records;
};

}  // namespace

TEST_F(LogstashLoggerTest, SendsErrorsAndWhatHasACode) {
  Install();
  Logger::WarnCh("Audio", "quiet");
  EXPECT_TRUE(records.empty());
  Logging::EngineLogger::Init();
  const ChannelLogger log = Log::From("comms");
  InvalidOperationError closed("closed");
  closed.Data = {{"channel", "is a field already"}, {"userId", "42"}};
  log.Warn(ErrorCode{7, "NoAnswer"}, std::make_exception_ptr(closed), "no answer");
  ASSERT_EQ(records.size(), 1u);
  EXPECT_EQ(records[0].message, "no answer");
  EXPECT_EQ(Text("channel"), "comms");
  EXPECT_EQ(Text("level"), "Warn");
  EXPECT_EQ(Text("errorCode"), "7");
  EXPECT_EQ(Text("exceptionType"), "core::InvalidOperationError");
  EXPECT_EQ(Text("exceptionData.userId"), "42");
  EXPECT_FALSE(records[0].fields.contains("exceptionData.channel"));
  EXPECT_NE(Text("previousLogMessages").find("AUDIO\tquiet\n"), std::string::npos);
  Logger::Error(0, "broken");
  EXPECT_EQ(records.size(), 2u);
  EXPECT_NE(Text("stackTrace").find("+0x"), std::string::npos);
}

TEST_F(LogstashLoggerTest, OfARepeatedLineEveryTenfoldIsSent) {
  LogstashLoggerSettings settings;
  settings.SenderStrategy = std::make_unique<DefaultSenderStrategy>();
  Install(std::move(settings));
  std::string sent;
  for (int i = 1; i <= 1000; ++i) {
    std::size_t before = records.size();
    Logger::Error(5, "again");
    if (records.size() > before) sent += Concat(i, " ");
  }
  EXPECT_EQ(sent, "1 10 100 1000 ");
  EXPECT_EQ(std::get<std::int64_t>(records.back().fields.at("repetitions")), 1000);
  Logger::Error(5, "another");
  Logger::Error(5, "again");
  EXPECT_EQ(records.size(), 6u);
}

TEST_F(LogstashLoggerTest, AGameDecidesWhatIsARepetition) {
  struct ByCode final : ILogStrategy {
    bool ShouldSendLog(const LogEntry&) override { return true; }
    bool IsLogMessageDuplicate(const LogEntry& previous, const LogEntry& incoming) override {
      return previous.errorCode == incoming.errorCode;
    }
  };
  LogstashLoggerSettings settings;
  settings.SenderStrategy = std::make_unique<ThrottleStrategy>(std::make_unique<ByCode>());
  Install(std::move(settings));
  for (int code : {5, 5, 6}) Logger::Error(code, "line ", records.size());
  EXPECT_EQ(records.size(), 2u);
}

TEST_F(LogstashLoggerTest, AMinuteHasItsLimit) {
  DateTime now = DateTime::FromDate(2026, 1, 1);
  LogEntry error;
  error.level = LogLevel::Error;
  ThrottleStrategy strategy(std::make_unique<DefaultSenderStrategy>(), [&] { return now; });
  auto sendSeventy = [&] {
    int sent = 0;
    for (int i = 0; i < 70; ++i) sent += strategy.ShouldSendLog(error);
    return sent;
  };
  EXPECT_EQ(sendSeventy(), 60);
  now += TimeSpan::FromSeconds(60);
  EXPECT_EQ(sendSeventy(), 0);
  for (const TimeSpan change : {TimeSpan::FromMilliseconds(1), TimeSpan::FromHours(-3)}) {
    now += change;
    EXPECT_EQ(sendSeventy(), 60) << change.TotalSeconds();
  }
}

TEST_F(LogstashLoggerTest, TheApplicationAddsItsFieldsOnTheMainThreadOnly) {
  LogstashLoggerSettings settings;
  settings.ExtraFieldsPopulator = [](LogFields& fields) {
    fields["game"] = "Rondel";
    Logger::Error(1, "asked too early");  // the callback is not called again
  };
  Install(std::move(settings));
  std::thread([] { Logger::Error(3, "elsewhere"); }).join();
  EXPECT_TRUE(records.empty());
  LogstashLogger::Instance()->HandleQueuedLogs();
  ASSERT_EQ(records.size(), 2u);
  EXPECT_FALSE(records[0].fields.contains("game"));
  EXPECT_EQ(records[1].message, "elsewhere");
  EXPECT_EQ(Text("game"), "Rondel");
}

TEST(MessageParameters, AreFoundInAMessage) {
  const struct {
    const char* message;
    const char* fields;
  } cases[] = {
      {"purchase failed sku=gems_100 price={1.99 USD} user_id = 7", "sku:gems_100 price:{1.99 USD} user_id:7 "},
      {"a=  b", "a:b "},
      {"a=", ""},
      {"{x=1}y z=2", "z:2 "},
      {"= 5", ""},
      {"level=3 open=(half", "open:(half "}};
  for (auto& c : cases) {
    LogFields fields{{"level", "Error"}};
    ExtractExtraParameters(fields, c.message);
    std::string found;
    for (auto& [name, value] : fields)
      if (name != "level") found += Concat(name, ":", std::get<std::string>(value), " ");
    EXPECT_EQ(found, c.fields) << c.message;
  }
}

}  // namespace core
