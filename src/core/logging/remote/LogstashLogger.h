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
  // Adds the application's fields to each record. Called on the main thread.
  std::function<void(LogFields& fields)> ExtraFieldsPopulator{};
  // Chooses which earlier lines each record contains.
  std::optional<LogCollator::CollaterConfig> CollaterConfig = LogCollator::CollaterConfig();
  int LogHistoryLength = 0;                 // the number of earlier lines, if CollaterConfig is empty
  bool AutoExtractExtraParameters = false;  // turns "sku=gems_100" in a message into a field
};

// Sends errors to the developers' log collector, with the log lines before them and the application's fields.
// Of a repeated line, only the 1st, 10th, 100th and so on are sent.
class LogstashLogger final : public ILogHandler {
 public:
  // Call this on the main thread.
  LogstashLogger(LogstashLoggerSettings loggerSettings, std::unique_ptr<ILogstashSender> sender);
  static std::shared_ptr<LogstashLogger> Instance();  // null if no collector is configured

  ILogStrategy& SenderStrategy() const { return *settings.SenderStrategy; }

  void HandleLog(int entryIndex, const LogEntry& entry) override;
  void HandleQueuedLogs();  // sends lines from other threads; called each frame on the main thread

  // Sends a record of your own, always. Call this on the main thread.
  void SendWithStandardFields(std::string_view message, LogFields fields = {}, std::optional<int> errorCode = {});
  void SendRaw(std::string_view message, const std::optional<LogFields>& fields = {}) {
    logstashSender->Send(message, fields);
  }
  void Service() { logstashSender->Service(); }

 private:
  void DoHandleLog(const LogEntry& entry);
  bool IsWorthRepeating(const LogEntry& entry);
  void PopulateFields(LogFields& fields, std::optional<int> errorCode);

  LogstashLoggerSettings settings;
  std::unique_ptr<ILogstashSender> logstashSender;
  const std::thread::id mainThread = std::this_thread::get_id();
  std::mutex queueLock;
  std::vector<LogEntry> logEntries;  // from other threads

  LogEntry previouslySent;
  int timesRepeated = 0;
  int resendAt = 10;
  bool populatingExtraFields = false;
};

}  // namespace core
