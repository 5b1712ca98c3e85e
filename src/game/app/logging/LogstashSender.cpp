#include "game/app/logging/LogstashSender.h"

#include <cstdio>
#include <filesystem>

#include "core/storage/Files.h"
#include "core/time/Clock.h"
#include "game/app/logging/LogstashFormatter.h"

namespace lumaro {

namespace {

const TimeSpan kConsentCheck = TimeSpan::FromMilliseconds(200);

template <class... P>
void SystemLog(const P&... pieces) {
  std::string line = Concat(SystemClock::Read().ToString(), "\tLogstashSender\t", pieces..., "\n");
  std::fwrite(line.data(), 1, line.size(), stdout);
}

std::chrono::milliseconds Milliseconds(TimeSpan span) { return std::chrono::milliseconds(span.WholeMilliseconds()); }

bool IsKey(const std::string& name) {
  return !name.empty() && name.size() < 19 && std::ranges::all_of(name, [](char c) { return c >= '0' && c <= '9'; });
}

}  // namespace

LogstashSender::LogstashSender(LogstashSenderSettings senderSettings)
    : settings(std::move(senderSettings)), nextKeyNumber(SystemClock::Read().Ticks()) {
  try {
    Startup();
  } catch (const std::exception& error) {  // the game works without a log collector
    SystemLog("Cannot read the records of earlier runs: ", error.what());
  }
  SystemLog("Starting logstash sender thread");
  sendingThread = std::thread([this] { SendThread(); });
}

LogstashSender::~LogstashSender() {
  {
    std::lock_guard guard(lock);
    ending = true;
  }
  changed.notify_all();
  sendingThread.join();
}

void LogstashSender::Startup() {
  std::filesystem::create_directories(settings.TransactionDirectory);
  std::vector<std::string> keys;
  for (auto& file : std::filesystem::directory_iterator(settings.TransactionDirectory))
    if (std::string name = file.path().filename(); IsKey(name)) keys.push_back(name);
  std::ranges::sort(keys);
  // The new number must be higher than all existing ones, even if the clock was set back.
  if (!keys.empty()) nextKeyNumber = std::max<std::int64_t>(nextKeyNumber, std::stoll(keys.back()) + 1);
  for (const std::string& key : keys) {
    // The other records stay on the disk until a later start.
    if (currentStorage > settings.MaxOfflineStorageBytes) return;
    Bytes bytes = ReadFile(FileOf(key)).value_or(Bytes());
    if (!bytes.empty()) Queue({key, std::string(bytes.begin(), bytes.end())});
  }
}

void LogstashSender::Queue(Message message) {
  {
    std::lock_guard guard(lock);
    currentStorage += static_cast<std::int64_t>(message.bytes.size());
    queue.push_back(std::move(message));
    isAsked = true;
  }
  changed.notify_all();
}

void LogstashSender::Service() {
  {
    std::lock_guard guard(lock);
    isAsked = true;
  }
  changed.notify_all();
}

void LogstashSender::Send(std::string_view message, const std::optional<LogFields>& fields) {
  Message record;
  {
    std::lock_guard guard(lock);
    if (currentStorage > settings.MaxOfflineStorageBytes) return SystemLog("Dropping message. Offline storage full");
    record.key = Concat(nextKeyNumber++);
  }
  record.bytes = FormatToJson(message, fields, settings.MaxFieldLength) + "\n";
  try {
    WriteTextFile(FileOf(record.key), record.bytes);
    SystemLog("Queuing ", record.bytes.size(), " bytes to logstash. Saved at ", FileOf(record.key));
  } catch (const Error& error) {  // the disk may be full; the record is still sent if the game runs long enough
    SystemLog(error.what());
  }
  Queue(std::move(record));
}

void LogstashSender::SendThread() {
  while (!ending && settings.MaySend && !*settings.MaySend) Sleep(kConsentCheck);
  TimeSpan delay = settings.InitialReconnectDelay;
  while (SleepUntilThereIsAMessage()) {
    try {
      SendWaiting();
    } catch (const CollectorError& error) {
      if (!ending) Report(error);
      if (error.IsTlsRefusal()) {
        if (!SleepUntilAsked()) return;
        delay = settings.InitialReconnectDelay;
        continue;
      }
    } catch (const std::exception& error) {
      if (!ending) SystemLog("Failed to send logstash stream: ", error.what());
    }
    Sleep(delay);
    auto longer = static_cast<std::int64_t>(static_cast<float>(delay.Ticks()) * settings.ReconnectDelayIncrease);
    delay = std::min(settings.MaximumReconnectDelay, TimeSpan::FromTicks(longer));
  }
}

bool LogstashSender::SleepUntilThereIsAMessage() {
  if (WaitForMessage(0, TimeSpan())) return true;
  if (ending) return false;
  SystemLog("Sleeping until something happens");
  if (!WaitForMessage(0, {})) return false;
  SystemLog("Woke up");
  return true;
}

bool LogstashSender::SleepUntilAsked() {
  std::unique_lock guard(lock);
  changed.wait(guard, [this] { return ending || isAsked; });
  return !ending;
}

void LogstashSender::Report(const CollectorError& error) {
  switch (error.cause) {
    case CollectorError::Cause::NotConnected: return SystemLog("Failed to connect");
    case CollectorError::Cause::Socket: return SystemLog("Socket error ", error.what(), " ", error.code);
    case CollectorError::Cause::NotAuthenticated: return KeepWarning("SSL not authenticated");
    case CollectorError::Cause::Handshake:
      return KeepWarning(Concat("SSL failed with exception ", error.what(), "\n", error.StackTrace().ToString()));
  }
}

// Stores the warning, because the sending thread must not log. It could be the last owner of the log ring, and would
// then destroy its own sender.
void LogstashSender::KeepWarning(std::string text) {
  std::lock_guard guard(lock);
  warning = std::move(text);
}

void LogstashSender::LogWarnings() {
  std::string text;
  {
    std::lock_guard guard(lock);
    text.swap(warning);
  }
  if (!text.empty()) Logger::Warn(text);
}

void LogstashSender::SendWaiting() {
  {
    std::lock_guard guard(lock);
    isAsked = false;
  }
  CollectorConnection collector(settings.Address, ending);
  const Message* message = WaitForMessage(0, TimeSpan());
  while (message) {
    collector.Write(message->bytes);
    Sleep(settings.LogSendInterval);
    // If the collector has closed the connection, it may not have received the record, so the record is sent again.
    collector.CheckOpen();
    const Message* next = WaitForMessage(1, settings.LogSendWaitBeforeClosing);
    // A record that may not have been read is sent again, but only once: some collectors reset every connection.
    const bool isRead = next || collector.Finish();
    if (!isRead && (ending || std::exchange(keySentAgain, message->key) != message->key)) return;
    DropFirst();
    message = next;
  }
}

const LogstashSender::Message* LogstashSender::WaitForMessage(std::size_t index, std::optional<TimeSpan> atMost) {
  std::unique_lock guard(lock);
  auto isThere = [&] { return ending || queue.size() > index; };
  if (atMost) changed.wait_for(guard, Milliseconds(*atMost), isThere);
  else changed.wait(guard, isThere);
  return ending || queue.size() <= index ? nullptr : &queue[index];
}

void LogstashSender::DropFirst() {
  std::string key;
  std::size_t size = 0;
  {
    std::lock_guard guard(lock);
    key = queue.front().key;
    size = queue.front().bytes.size();
    currentStorage -= static_cast<std::int64_t>(size);
    queue.pop_front();
  }
  std::error_code failed;
  std::filesystem::remove(FileOf(key), failed);
  if (failed) SystemLog("Cannot delete ", key, ": ", failed.message());
  else SystemLog("Sent ", size, " bytes to logstash, deleted log ", key);
}

void LogstashSender::Sleep(TimeSpan duration) {
  std::unique_lock guard(lock);
  changed.wait_for(guard, Milliseconds(duration), [this] { return ending.load(); });
}

void LogstashConsoleSender::Send(std::string_view message, const std::optional<LogFields>& fields) {
  std::puts(FormatToJson(message, fields, LogstashSenderSettings().MaxFieldLength).c_str());
}

}  // namespace lumaro
