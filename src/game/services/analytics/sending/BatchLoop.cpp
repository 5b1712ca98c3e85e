#include "game/services/analytics/sending/BatchLoop.h"

#include "core/tasks/TaskRunner.h"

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
    while (!token.IsCancelled()) co_await SendAndWait(token);
  } catch (const OperationCancelled&) {
    Logger::DebugCh(CH, "batch loop cancelled");
  } catch (const std::exception& failure) {
    Logger::ErrorCh(CH, UnhandledBatchingException, "Unhandled exception in batching", failure.what());
  }
  Logger::DebugCh(CH, "batch loop stopped");
  tokenSource.reset();
}

Task<> BatchLoop::SendAndWait(CancellationToken token) {
  using enum IBatchSender::SendResult;
  const IBatchSender::SendResult result = co_await batcher->Send(token);
  if (result == Success) {
    errorBackoff->Reset();
    offlineBackoff->Reset();
  }
  co_await (result == Success ? okBackoff : result == Offline ? offlineBackoff : errorBackoff)->Wait(token);
}

}  // namespace lumaro
