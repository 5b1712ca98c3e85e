#pragma once
#include "net/hub/CommsException.h"

namespace lumaro::net {

// Receives messages from the gateway that concern the player. Override only those that you need.
class IMaintenanceListener {
 public:
  virtual ~IMaintenanceListener() = default;
  virtual void OnSystemInMaintenance() {}
  virtual void OnSystemOutOfMaintenance() {}
  virtual void OnForceUpgrade(const VersionInfoTO* info) {}
  virtual void OnOptionalUpgrade(const VersionInfoTO* info) {}
  virtual void OnDuplicateConnection() {}  // the player has logged in on another device
  virtual bool IgnoreMaintenance() const { return false; }
};

// Reads the gateway's status in each answer. It reports the begin and the end of maintenance, and an optional upgrade
// once.
class GatewayHeaderHandler final : public Object {
 public:
  static constexpr TimeSpan TimeToFlush = TimeSpan::FromMilliseconds(1'000);

  GatewayHeaderHandler(Weak<IMaintenanceListener> listener, Callback<TimeSpan> stopComms)
      : listener(std::move(listener)), stopComms(std::move(stopComms)) {}

  void PopulateClientServerHeader(ClientServerMessageHeader& header) const;
  // Returns false for a status that this class does not handle. `timeToFlushForOtherDevice` is the time to send the
  // remaining calls if the player has logged in on another device.
  bool Handle(const ServerClientMessageHeader& header, TimeSpan timeToFlushForOtherDevice);
  bool IsInMaintenance() const { return inMaintenance; }

 private:
  void SetInMaintenance(bool now);

  const Weak<IMaintenanceListener> listener;  // may be empty
  const Callback<TimeSpan> stopComms;         // its argument is the time to send the remaining calls
  bool inMaintenance = false, hasSentOptionalUpgrade = false;
};

}  // namespace lumaro::net
