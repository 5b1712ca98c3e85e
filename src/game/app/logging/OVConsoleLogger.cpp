#include "game/app/logging/OVConsoleLogger.h"

#include "game/app/logging/IDeveloperConsole.h"

namespace lumaro {

static Static<std::shared_ptr<OVConsoleLogger>> installedConsoleLogger;

const std::shared_ptr<OVConsoleLogger>& OVConsoleLogger::Instance() { return *installedConsoleLogger; }

void OVConsoleLogger::Init() {
  const std::shared_ptr<OVConsoleLogger> replaced = std::exchange(*installedConsoleLogger, shared_from_this());
  if (!replaced || replaced.get() == this) return;
  // Another thread that still logs may be the last owner of the old handler. That thread must not destroy a Weak, so
  // the main thread clears it now.
  replaced->Destroy();
  replaced->SetLogResponder(nullptr);
  replaced->SetChannelResponder(nullptr);
}

// The log ring calls this on the thread that owned it last.
void OVConsoleLogger::Destroy() {
  if (OnMainThread() && logResponder) logResponder->HandleLogsCleared();
}

void OVConsoleLogger::HandleLog(int logIndex, const LogEntry& entry) {
  if (OnMainThread()) {
    FlushQueuedThreadLogs();  // the queued lines are older than this one
    Add(logIndex, entry);
    return;
  }
  QueuedLog queued{logIndex, entry};
  const int ringLength = Logger::Ring()->CircularLogLength();
  std::lock_guard guard(queueLock);
  queuedLogsFromThread.push_back(std::move(queued));
  // The log ring has removed this line too.
  if (std::ssize(queuedLogsFromThread) > ringLength) queuedLogsFromThread.pop_front();
}

std::optional<OVConsoleLogger::QueuedLog> OVConsoleLogger::TryDequeue() {
  std::lock_guard guard(queueLock);
  if (queuedLogsFromThread.empty()) return {};
  QueuedLog oldest = std::move(queuedLogsFromThread.front());
  queuedLogsFromThread.pop_front();
  return oldest;
}

// Adds at most one full queue of lines. Otherwise this function might not end while other threads log.
void OVConsoleLogger::FlushQueuedThreadLogs() {
  for (int count = 1; const std::optional<QueuedLog> queued = TryDequeue(); ++count) {
    Add(queued->logIndex, queued->entry);
    if (count >= Logger::Ring()->CircularLogLength()) return;
  }
}

void OVConsoleLogger::Add(int logIndex, const LogEntry& log) {
  if (log.repetitions < 2) {
    if (logResponder) logResponder->HandleLogAdded(logIndex, log);
    AddChannel(LogEntryExtensions::GetChannel(log));
    if (logResponder && logIndex >= Logger::Ring()->CircularLogLength()) logResponder->HandleLogRemoved(0);
  } else if (logResponder) {
    logResponder->HandleLogRepeated(logIndex);
  }
  Changed();
  if (log.level == LogLevel::Error) ShowError(logIndex, log);
}

void OVConsoleLogger::AddChannel(std::string_view channel) {
  if (std::ranges::find(channels, channel) != channels.end()) return;
  channels.emplace_back(channel);
  if (channelResponder) channelResponder->HandleChannelAdded(std::string(channel));
}

void OVConsoleLogger::ShowError(int logIndex, const LogEntry& error) {
  const Weak<IDeveloperConsole>& console = *IDeveloperConsole::Current;
  if (!console || (ShowConsoleOnErrorCheck && !ShowConsoleOnErrorCheck(error))) return;
  if (std::exchange(ShowConsoleOnError, false)) console->ShowInNextFrame();
  else if (ShowToastOnError) console->RaiseToast({logIndex});
}

void OVConsoleLogger::ResetChannels() { channels = {std::string(allChannelsName), std::string(defaultChannelName)}; }

void OVConsoleLogger::Clear() {
  Logger::Clear();
  {
    std::lock_guard guard(queueLock);
    queuedLogsFromThread.clear();  // their numbers would now belong to other lines
  }
  ResetChannels();
  if (logResponder) logResponder->HandleLogsCleared();
  Changed();
}

}  // namespace lumaro
