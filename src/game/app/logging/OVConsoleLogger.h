#pragma once
#include <deque>
#include <limits>
#include <mutex>
#include <thread>

#include "core/logging/LogRing.h"

namespace lumaro {

// A list of log lines that follows the ring.
class ILogResponder {
 public:
  virtual void HandleLogsCleared() = 0;
  virtual void HandleLogRemoved(int index) = 0;  // a position in the responder's list: always 0, the oldest line
  virtual void HandleLogAdded(int logIndex, const LogEntry& entry) = 0;
  virtual void HandleLogRepeated(int logIndex) = 0;

 protected:
  ~ILogResponder() = default;
};

class IChannelResponder {
 public:
  virtual void HandleChannelAdded(const std::string& newChannel) = 0;

 protected:
  ~IChannelResponder() = default;
};

// The log handler of the developer console. It lists the channels, counts changes and tells the console's views of each
// line. Any thread may log; everything else, the responders included, runs on the main thread only.
class OVConsoleLogger : public ILogHandler, public std::enable_shared_from_this<OVConsoleLogger> {
 public:
  static constexpr std::string_view allChannelsName = " * ";
  static constexpr std::string_view defaultChannelName = " - ";  // of lines without a channel
  static constexpr LogLevel defaultConsoleLevel = LogLevel::Debug;

  OVConsoleLogger() { ResetChannels(); }
  static const std::shared_ptr<OVConsoleLogger>& Instance();  // the one that was installed last; none before

  // What an error line does while a console exists.
  bool ShowConsoleOnError = false;  // the first such error turns it off
  bool ShowToastOnError = false;
  std::function<bool(const LogEntry&)> ShowConsoleOnErrorCheck;  // where set, only errors that pass it count

  const std::vector<std::string>& Channels() const { return channels; }  // in the order of their first lines
  int StateHash() const { return stateHash; }                            // differs after every change
  void Changed() { ++stateHash; }
  void SetLogResponder(ILogResponder* responder) { logResponder = responder; }
  void SetChannelResponder(IChannelResponder* responder) { channelResponder = responder; }

  void FlushQueuedThreadLogs();
  void Clear();  // also the ring, whose numbers begin at 0 again

  void Init() override;
  void Destroy() override;
  void HandleLog(int logIndex, const LogEntry& entry) override;

 private:
  struct QueuedLog {
    int logIndex = -1;
    LogEntry entry;
  };
  bool OnMainThread() const { return std::this_thread::get_id() == mainThread; }
  std::optional<QueuedLog> TryDequeue();
  void Add(int logIndex, const LogEntry& log);
  void AddChannel(std::string_view channel);
  void ResetChannels();
  void ShowError(int logIndex, const LogEntry& error);

  const std::thread::id mainThread = std::this_thread::get_id();
  std::mutex queueLock;
  std::deque<QueuedLog> queuedLogsFromThread;  // at most as many as the ring holds
  int stateHash = std::numeric_limits<int>::min();
  std::vector<std::string> channels;
  Weak<ILogResponder> logResponder;
  Weak<IChannelResponder> channelResponder;
};

// The game's own: the first error opens the console.
class GameOVConsoleLogger final : public OVConsoleLogger {
 public:
  void Init() override {
    OVConsoleLogger::Init();
    ShowConsoleOnError = true;
  }
};

namespace LogEntryExtensions {
// The channel as the console lists it.
inline std::string_view GetChannel(const LogEntry& entry) {
  return entry.channel.empty() ? OVConsoleLogger::defaultChannelName : entry.channel;
}
}  // namespace LogEntryExtensions

}  // namespace lumaro
