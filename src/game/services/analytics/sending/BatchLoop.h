#pragma once
#include "core/tasks/Backoff.h"

namespace lumaro {

class IBatchSender {
 public:
  enum class SendResult { Success, Error, Offline };
  virtual ~IBatchSender() = default;
  // all that it has, or until something goes wrong
  virtual Task<SendResult> Send(CancellationToken cancellationToken) = 0;
};

// Has a sender send again and again. How an attempt went decides the pause before the next.
class BatchLoop final : public Object {
 public:
  static constexpr int UnhandledBatchingException = 40200;

  BatchLoop(Ref<IBatchSender> batcher, Ref<IBackoff> okBackoff, Ref<IBackoff> offlineBackoff,
            Ref<IBackoff> errorBackoff);

  void Start();  // the first attempt is made at once
  void Stop();   // it runs on until its next wait
  void Flush();  // ends the pause
  bool IsRunning() const { return tokenSource.has_value(); }

 private:
  Task<> Run(CancellationToken token);
  Task<> SendAndWait(CancellationToken token);

  Ref<IBatchSender> batcher;
  Ref<IBackoff> okBackoff, offlineBackoff, errorBackoff;
  std::optional<CancellationSource> tokenSource;
};

}  // namespace lumaro
