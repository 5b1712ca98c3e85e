#include "game/services/analytics/sending/BatchLoop.h"

#include "core/tasks/TaskRunner.h"
#include "core/tasks/Waiting.h"

namespace lumaro {

static constexpr auto CH = "BatchLoop";

BatchLoop::BatchLoop(Ref<IBatchSender> batcher, Ref<IBackoff> okBackoff, Ref<IBackoff> offlineBackoff,
                     Ref<IBackoff> errorBackoff)
    : batcher(std::move(batcher)),
      okBackoff(std::move(okBackoff)),
      offlineBackoff(std::move(offlineBackoff)),
      errorBackoff(std::move(errorBackoff)) {}

void BatchLoop::Start() {
  if (IsRunning()) throw InvalidOperationError("Loop is already running");
  StartAsync(Run(tokenSource.emplace().Token()));
}

void BatchLoop::Stop() {
  if (tokenSource) tokenSource->Cancel();
}

void BatchLoop::Flush() {
  offlineBackoff->Reset();
  errorBackoff->Reset();
  okBackoff->Reset();
}

Task<> BatchLoop::Run(CancellationToken token) {
  Logger::DebugCh(CH, "batch loop started");
  try {
    // Each awaited task allocates memory, and an idle game must not allocate any. So this awaits none while there is
    // nothing to send.
    while (!token.IsCancelled()) {
      IBatchSender::SendResult result = IBatchSender::SendResult::Success;
      if (batcher->HasSomethingToSend()) result = co_await batcher->Send(token);
      for (const CancellableDelay& pause = BeginPauseAfter(result); !pause.IsOver();) {
        co_await NextFrame();
        token.ThrowIfCancelled();
      }
    }
  } catch (const OperationCancelled&) {
    Logger::DebugCh(CH, "batch loop cancelled");
  } catch (const std::exception& failure) {
    const std::string stackTrace = StackTraceOf(std::current_exception());
    Logger::ErrorCh(
        CH, UnhandledBatchingException, "Unhandled exception in batching", failure.what(), "\n", stackTrace);
  }
  Logger::DebugCh(CH, "batch loop stopped");
  tokenSource.reset();
}

CancellableDelay& BatchLoop::BeginPauseAfter(IBatchSender::SendResult result) {
  using enum IBatchSender::SendResult;
  if (result == Success) {
    errorBackoff->Reset();
    offlineBackoff->Reset();
  }
  return (result == Success ? okBackoff : result == Offline ? offlineBackoff : errorBackoff)->Begin();
}

}  // namespace lumaro
