#include "core/logging/remote/LogstashLogger.h"

#include <cstdlib>
#include <ctime>

#include "core/logging/ExceptionType.h"
#include "core/logging/Logger.h"
#include "core/logging/remote/MessageParameters.h"
#include "core/objects/EnumName.h"
#include "core/time/Clock.h"

namespace core {

namespace {

// "2026-03-01T12:30:00.1234567+01:00"
std::string LocalTime(DateTime moment) {
  std::time_t seconds = moment.UnixMilliseconds() / 1000;
  std::tm local{};
  localtime_r(&seconds, &local);
  long minutes = std::labs(local.tm_gmtoff) / 60;
  char offset[32];
  std::snprintf(offset, sizeof offset, "%c%02ld:%02ld", local.tm_gmtoff < 0 ? '-' : '+', minutes / 60, minutes % 60);
  std::string text = (moment + TimeSpan::FromMilliseconds(local.tm_gmtoff * 1000)).ToString();
  text.pop_back();  // removes the Z, which stands for UTC
  return text + offset;
}

}  // namespace

LogstashLogger::LogstashLogger(LogstashLoggerSettings loggerSettings, std::unique_ptr<ILogstashSender> sender)
    : settings(std::move(loggerSettings)), logstashSender(std::move(sender)) {}

std::shared_ptr<LogstashLogger> LogstashLogger::Instance() {
  for (auto& handler : Logger::Ring()->LogHandlers())
    if (auto shipper = std::dynamic_pointer_cast<LogstashLogger>(handler)) return shipper;
  return nullptr;
}

void LogstashLogger::HandleLog(int, const LogEntry& entry) {
  if (std::this_thread::get_id() == mainThread) {
    HandleQueuedLogs();  // these lines are older
    return DoHandleLog(entry);
  }
  std::lock_guard guard(queueLock);
  logEntries.push_back(entry);
}

void LogstashLogger::HandleQueuedLogs() {
  std::vector<LogEntry> entries;
  {
    std::lock_guard guard(queueLock);
    entries.swap(logEntries);
  }
  for (const LogEntry& entry : entries) DoHandleLog(entry);
  logstashSender->LogWarnings();
}

void LogstashLogger::DoHandleLog(const LogEntry& entry) {
  if (!settings.SenderStrategy->ShouldSendLog(entry) || !IsWorthRepeating(entry)) return;
  LogFields fields{
      {"channel", entry.channel.empty() ? LogValue() : entry.channel}, {"level", std::string(EnumName(entry.level))}};
  if (timesRepeated > 1) fields["repetitions"] = timesRepeated;
  if (!entry.stackTrace.IsEmpty()) fields["stackTrace"] = entry.stackTrace.ToString();
  if (entry.exception) {
    for (const auto& [key, text] : DataOf(entry.exception))
      if (!fields.contains(key)) fields["exceptionData." + key] = text;
    fields["exceptionType"] = TypeNameOf(entry.exception);
  }
  if (settings.AutoExtractExtraParameters) ExtractExtraParameters(fields, entry.message);
  bool hasCode = entry.errorCode != 0 || entry.level == LogLevel::Error;
  SendWithStandardFields(entry.message, std::move(fields), hasCode ? std::optional(entry.errorCode) : std::nullopt);
}

bool LogstashLogger::IsWorthRepeating(const LogEntry& entry) {
  if (timesRepeated > 0 && settings.SenderStrategy->IsLogMessageDuplicate(previouslySent, entry)) {
    if (++timesRepeated != resendAt) return false;
    resendAt *= 10;
    return true;
  }
  previouslySent = entry;
  timesRepeated = 1;
  resendAt = 10;
  return true;
}

void LogstashLogger::SendWithStandardFields(std::string_view message, LogFields fields, std::optional<int> errorCode) {
  PopulateFields(fields, errorCode);
  std::string history;
  if (settings.CollaterConfig) LogCollator::CollateCountedMessages(history, *settings.CollaterConfig);
  else if (settings.LogHistoryLength > 0) LogCollator::CollateLatestMessagesTo(history, settings.LogHistoryLength);
  if (!history.empty()) fields["previousLogMessages"] = std::move(history);
  logstashSender->Send(message, fields);
}

void LogstashLogger::PopulateFields(LogFields& fields, std::optional<int> errorCode) {
  DateTime now = SystemClock::Read();
  fields["clientDate"] = LocalTime(now);
  fields["clientUtcDate"] = now.ToString();
  if (errorCode) fields["errorCode"] = Concat(*errorCode);
  if (!settings.ExtraFieldsPopulator || populatingExtraFields) return;  // the callback may log an error itself
  struct Populating {
    bool& flag;
    explicit Populating(bool& underWay) : flag(underWay) { flag = true; }
    ~Populating() { flag = false; }
  } populating(populatingExtraFields);
  settings.ExtraFieldsPopulator(fields);
}

}  // namespace core
