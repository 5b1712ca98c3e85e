#include "game/services/comms/AbstractGameService.h"

#include "data/ProtoOutput.h"
#include "model/vantor.commands/session.h"

namespace lumaro {

AbstractGameService::AbstractGameService(Ref<ISynchronizedClock> serverClock)
    : BatchingService(std::move(serverClock)) {
  Clock->OnSyncTo.Add(this, &AbstractGameService::OnReceivedServerTime);
}

// The clock lives as long as the app, and its callbacks would keep the service of every past session in memory.
void AbstractGameService::OnDiDestroyed() { Clock->OnSyncTo.Remove(this, &AbstractGameService::OnReceivedServerTime); }

const EnumInfo& AbstractGameService::RpcEnumType() const { return vantor::commands::RpcType_info; }

void AbstractGameService::OnReceivedServerTime(DateTime serverTime) {
  lastResponseTimestampMsecs = std::max(lastResponseTimestampMsecs, serverTime.UnixMilliseconds());
}

Bytes AbstractGameService::WriteBatchHeader() {
  auto header = New<vantor::commands::BatchRequestHeader>();
  header->lastResponseTimestampMsecs = lastResponseTimestampMsecs;
  PopulateBatchRequestHeader(*header);
  return ToBytes(*header);
}

}  // namespace lumaro
