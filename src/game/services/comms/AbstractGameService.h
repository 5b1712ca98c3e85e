#pragma once
#include "model/vantor.commands/session.fwd.h"
#include "net/batching/BatchingService.h"

namespace lumaro {

// The common part of the two services of the game server. Each batch contains the latest server time that this device
// knows.
class AbstractGameService : public net::BatchingService, public IDiDestroyedHandler {
 public:
  const EnumInfo& RpcEnumType() const override;
  void OnDiDestroyed() override;

 protected:
  explicit AbstractGameService(Ref<ISynchronizedClock> serverClock);
  virtual void PopulateBatchRequestHeader(vantor::commands::BatchRequestHeader& header) = 0;

 private:
  void OnReceivedServerTime(DateTime serverTime);
  Bytes WriteBatchHeader() final;

  std::int64_t lastResponseTimestampMsecs = 0;
};

}  // namespace lumaro
