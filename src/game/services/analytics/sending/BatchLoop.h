#pragma once
#include "core/tasks/Backoff.h"

namespace lumaro {

class IBatchSender {
 public:
  enum class SendResult { Success, Error, Offline };
  virtual ~IBatchSender() = default;
  virtual bool HasSomethingToSend() = 0;
  // Sends everything, or stops at the first failure.
  virtual Task<SendResult> Send(CancellationToken cancellationToken) = 0;
};

// Calls a sender again and again. The result of an attempt determines the pause before the next one.
class BatchLoop final : public Object {
 public:
  static constexpr int UnhandledBatchingException = 40200;

  BatchLoop(Ref<IBatchSender> batcher, Ref<IBackoff> okBackoff, Ref<IBackoff> offlineBackoff,
            Ref<IBackoff> errorBackoff);

  void Start();  // the first attempt starts at once
  void Stop();   // the loop ends at its next wait
  void Flush();  // ends the current pause
  bool IsRunning() const { return tokenSource.has_value(); }

 private:
  Task<> Run(CancellationToken token);
  CancellableDelay& BeginPauseAfter(IBatchSender::SendResult result);

  Ref<IBatchSender> batcher;
  Ref<IBackoff> okBackoff, offlineBackoff, errorBackoff;
  std::optional<CancellationSource> tokenSource;
};

}  // namespace lumaro
