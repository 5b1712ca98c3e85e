#pragma once
#include <condition_variable>
#include <deque>
#include <thread>

#include "core/logging/remote/LogFields.h"
#include "game/app/logging/CollectorConnection.h"

namespace lumaro {

struct LogstashSenderSettings {
  CollectorAddress Address;
  // The folder for waiting records; each is a file whose name is a number.
  std::string TransactionDirectory;
  std::shared_ptr<const std::atomic<bool>> MaySend{};  // while this is false, records are only stored; null: always
  std::int64_t MaxOfflineStorageBytes = 4 << 20;       // when more bytes are waiting, new records are ignored
  int MaxFieldLength = 32'500;
  TimeSpan InitialReconnectDelay = TimeSpan::FromSeconds(10);  // pause between two connections; it grows each time
  TimeSpan MaximumReconnectDelay = TimeSpan::FromMinutes(3);
  float ReconnectDelayIncrease = 1.25f;
  TimeSpan LogSendInterval = TimeSpan::FromMilliseconds(100);
  TimeSpan LogSendWaitBeforeClosing = TimeSpan::FromSeconds(3);
};

// Sends records to the log collector on its own thread. Each record is a file until the collector has received it.
// Records that were not sent when the game ended are sent after the next start. The collector may get a record twice.
// After a refused TLS connection, it connects again with the next record, or when Service is called.
// Errors of this class are printed and not logged, because that would create more records. Only a TLS failure is
// logged, as a warning.
class LogstashSender final : public ILogstashSender {
 public:
  explicit LogstashSender(LogstashSenderSettings senderSettings);  // also loads the records that earlier runs have left
  ~LogstashSender() override;
  void Send(std::string_view message, const std::optional<LogFields>& fields) override;
  void Service() override;
  void LogWarnings() override;

 private:
  struct Message {
    std::string key;  // name of the file
    std::string bytes;
  };
  std::string FileOf(const std::string& key) const { return settings.TransactionDirectory + "/" + key; }
  void Startup();
  void Queue(Message message);

  void SendThread();
  bool SleepUntilThereIsAMessage();  // returns false when the game ends
  bool SleepUntilAsked();            // returns false when the game ends
  void Report(const CollectorError& error);
  void KeepWarning(std::string text);
  void SendWaiting();
  // Waits until the queue has a record at this index. Returns null when the time is over or the game ends. The record
  // stays valid until it is dropped, because a deque does not move its elements when others are added or dropped.
  const Message* WaitForMessage(std::size_t index, std::optional<TimeSpan> atMost);
  void DropFirst();
  void Sleep(TimeSpan duration);

  const LogstashSenderSettings settings;
  std::int64_t nextKeyNumber;

  std::mutex lock;  // protects `queue`, `currentStorage`, `isAsked` and `warning`
  std::condition_variable changed;
  std::deque<Message> queue;        // only the sending thread removes records
  std::int64_t currentStorage = 0;  // bytes in the queue
  bool isAsked = false;             // by a new record or by Service, since the last connection began
  std::string warning;              // waits to be logged
  std::string keySentAgain;         // used by the sending thread
  std::atomic<bool> ending = false;
  std::thread sendingThread;
};

// Prints the records, for developers without a log collector.
class LogstashConsoleSender final : public ILogstashSender {
 public:
  void Send(std::string_view message, const std::optional<LogFields>& fields) override;
};

}  // namespace lumaro
