#pragma once
#include <deque>
#include <limits>
#include <mutex>
#include <thread>

#include "core/logging/LogRing.h"

namespace lumaro {

// The base of a list that shows the lines of the log ring.
class ILogResponder {
 public:
  virtual void HandleLogsCleared() = 0;
  virtual void HandleLogRemoved(int index) = 0;  // an index in the responder's list; always 0, the oldest line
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

// The log handler of the developer console. It collects the channels, counts changes, and passes each line to the
// console's views. Any thread may log. Everything else, including the responders, runs only on the main thread.
class OVConsoleLogger : public ILogHandler, public std::enable_shared_from_this<OVConsoleLogger> {
 public:
  static constexpr std::string_view allChannelsName = " * ";
  static constexpr std::string_view defaultChannelName = " - ";  // for lines without a channel
  static constexpr LogLevel defaultConsoleLevel = LogLevel::Debug;

  OVConsoleLogger() { ResetChannels(); }
  static const std::shared_ptr<OVConsoleLogger>& Instance();  // the handler that was installed last, or null

  // What happens when an error is logged while the console exists.
  bool ShowConsoleOnError = false;  // set to false after the first such error
  bool ShowToastOnError = false;
  // optional; only errors for which it returns true are shown.
  std::function<bool(const LogEntry&)> ShowConsoleOnErrorCheck;

  const std::vector<std::string>& Channels() const { return channels; }  // in the order in which they first appeared
  int StateHash() const { return stateHash; }                            // changes whenever the log changes
  void Changed() { ++stateHash; }
  void SetLogResponder(ILogResponder* responder) { logResponder = responder; }
  void SetChannelResponder(IChannelResponder* responder) { channelResponder = responder; }

  void FlushQueuedThreadLogs();
  void Clear();  // also clears the log ring, whose numbers then start at 0 again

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
  std::deque<QueuedLog> queuedLogsFromThread;  // at most as many as the log ring can store
  int stateHash = std::numeric_limits<int>::min();
  std::vector<std::string> channels;
  Weak<ILogResponder> logResponder;
  Weak<IChannelResponder> channelResponder;
};

// The game's handler. The first error opens the console.
class GameOVConsoleLogger final : public OVConsoleLogger {
 public:
  void Init() override {
    OVConsoleLogger::Init();
    ShowConsoleOnError = true;
  }
};

namespace LogEntryExtensions {
// Returns the channel's name in the console.
inline std::string_view GetChannel(const LogEntry& entry) {
  return entry.channel.empty() ? OVConsoleLogger::defaultChannelName : entry.channel;
}
}  // namespace LogEntryExtensions

}  // namespace lumaro
