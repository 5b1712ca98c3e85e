#pragma once
#include <mutex>
#include <thread>

#include "core/logging/LogCollator.h"
#include "core/logging/LogRing.h"
#include "core/logging/remote/LogFields.h"
#include "core/logging/remote/SenderStrategy.h"

namespace core {

struct LogstashLoggerSettings {
  std::unique_ptr<ILogStrategy> SenderStrategy =
      std::make_unique<ThrottleStrategy>(std::make_unique<DefaultSenderStrategy>());
  // what the application says with every record; main thread
  std::function<void(LogFields& fields)> ExtraFieldsPopulator{};
  // which of the lines before go along
  std::optional<LogCollator::CollaterConfig> CollaterConfig = LogCollator::CollaterConfig();
  int LogHistoryLength = 0;                 // or simply so many of them, where there is no CollaterConfig
  bool AutoExtractExtraParameters = false;  // "sku=gems_100" in a message becomes a field
};

// Tells the developers' log collector of errors, with the lines before them and the fields of the application.
// Of a line that repeats, the 1st, 10th, 100th and so on are sent.
class LogstashLogger final : public ILogHandler {
 public:
  LogstashLogger(LogstashLoggerSettings loggerSettings, std::unique_ptr<ILogstashSender> sender);  // on the main thread
  static std::shared_ptr<LogstashLogger> Instance();  // the one that the log has; none where no collector is configured

  ILogStrategy& SenderStrategy() const { return *settings.SenderStrategy; }

  void HandleLog(int entryIndex, const LogEntry& entry) override;
  void HandleQueuedLogs();  // what other threads have logged: each frame, on the main thread

  // A record of one's own, which goes out in any case. On the main thread.
  void SendWithStandardFields(std::string_view message, LogFields fields = {}, std::optional<int> errorCode = {});
  void SendRaw(std::string_view message, const std::optional<LogFields>& fields = {}) {
    logstashSender->Send(message, fields);
  }

 private:
  void DoHandleLog(const LogEntry& entry);
  bool IsWorthRepeating(const LogEntry& entry);
  void PopulateFields(LogFields& fields, std::optional<int> errorCode);

  LogstashLoggerSettings settings;
  std::unique_ptr<ILogstashSender> logstashSender;
  const std::thread::id mainThread = std::this_thread::get_id();
  std::mutex queueLock;
  std::vector<LogEntry> logEntries;  // of other threads

  LogEntry previouslySent;
  int timesRepeated = 0;
  int resendAt = 10;
  bool populatingExtraFields = false;
};

}  // namespace core
