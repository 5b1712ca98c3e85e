#pragma once
#include <condition_variable>
#include <deque>
#include <thread>

#include "core/logging/remote/LogFields.h"
#include "game/app/logging/CollectorConnection.h"

namespace lumaro {

struct LogstashSenderSettings {
  CollectorAddress Address;
  std::string TransactionDirectory;               // where records wait; one file each, named by its number
  std::int64_t MaxOfflineStorageBytes = 4 << 20;  // once more than that is waiting, new records are dropped
  int MaxFieldLength = 32'500;
  TimeSpan InitialReconnectDelay = TimeSpan::FromSeconds(10);  // between two connections, and growing with each
  TimeSpan MaximumReconnectDelay = TimeSpan::FromMinutes(3);
  float ReconnectDelayIncrease = 1.25f;
  TimeSpan LogSendInterval = TimeSpan::FromMilliseconds(100);
  TimeSpan LogSendWaitBeforeClosing = TimeSpan::FromSeconds(3);
};

// Sends records to the log collector, on a thread of its own. A record is a file first, and stays one until the
// collector has had it: what has not gone out when the game ends does so after the next start. The collector may get
// one twice. What goes wrong here is printed, so that it makes no more records; only a failure of TLS is a warning in
// the log.
class LogstashSender final : public ILogstashSender {
 public:
  explicit LogstashSender(LogstashSenderSettings senderSettings);  // takes up what earlier runs have left
  ~LogstashSender() override;
  void Send(std::string_view message, const std::optional<LogFields>& fields) override;
  void LogWarnings() override;

 private:
  struct Message {
    std::string key;  // the file's name
    std::string bytes;
  };
  std::string FileOf(const std::string& key) const { return settings.TransactionDirectory + "/" + key; }
  void Startup();
  void Queue(Message message);

  void SendThread();
  bool SleepUntilThereIsAMessage();  // false at the end
  void Report(const CollectorError& error);
  void KeepWarning(std::string text);
  void SendWaiting();
  const Message* WaitForMessage(std::optional<TimeSpan> atMost);  // none when there is still none, or at the end
  void DropFirst();
  void Sleep(TimeSpan duration);

  const LogstashSenderSettings settings;
  std::int64_t nextKeyNumber;

  std::mutex lock;  // of the queue, its size and the warning
  std::condition_variable changed;
  std::deque<Message> queue;        // only the sending thread removes from it
  std::int64_t currentStorage = 0;  // bytes in the queue
  std::string warning;              // not yet logged
  std::atomic<bool> ending = false;
  std::thread sendingThread;
};

// For developers without a collector: prints the records.
class LogstashConsoleSender final : public ILogstashSender {
 public:
  void Send(std::string_view message, const std::optional<LogFields>& fields) override;
};

}  // namespace lumaro
