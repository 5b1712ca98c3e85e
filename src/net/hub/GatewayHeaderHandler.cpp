#include "net/hub/GatewayHeaderHandler.h"

namespace lumaro::net {

void GatewayHeaderHandler::PopulateClientServerHeader(ClientServerMessageHeader& header) const {
  if (listener && listener->IgnoreMaintenance()) header.ignoreMaintenance = true;
}

bool GatewayHeaderHandler::Handle(const ServerClientMessageHeader& header, TimeSpan timeToFlushForOtherDevice) {
  switch (header.status) {
    case GatewayStatus::GW_OK:
      SetInMaintenance(false);
      if (header.newversion && !std::exchange(hasSentOptionalUpgrade, true) && listener)
        listener->OnOptionalUpgrade(header.newversion.get());
      return true;
    case GatewayStatus::GW_UNDER_MAINTENANCE:
    case GatewayStatus::GW_UNDER_MAINTENANCE_ALLOW_OFFLINE: SetInMaintenance(true); return true;
    case GatewayStatus::GW_FORCED_UPGRADE_REQUIRED:
      if (listener) listener->OnForceUpgrade(header.newversion.get());
      stopComms(TimeToFlush);
      return true;
    case GatewayStatus::GW_DUPLICATE_CONNECTION_FOUND:
      if (listener) listener->OnDuplicateConnection();
      stopComms(timeToFlushForOtherDevice);
      return true;
    default: return false;
  }
}

void GatewayHeaderHandler::SetInMaintenance(bool now) {
  if (std::exchange(inMaintenance, now) == now || !listener) return;
  if (now) listener->OnSystemInMaintenance();
  else listener->OnSystemOutOfMaintenance();
}

}  // namespace lumaro::net
