#pragma once
#include "net/hub/CommsException.h"

namespace lumaro::net {

// Hears what the gateway has to say to the player. Whoever has no use for one of them leaves it out.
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

// Reads the gateway's status in each answer. Maintenance is told when it begins and when it ends, an optional upgrade
// once.
class GatewayHeaderHandler final : public Object {
 public:
  GatewayHeaderHandler(Weak<IMaintenanceListener> listener, Callback<> stopComms)
      : listener(std::move(listener)), stopComms(std::move(stopComms)) {}

  void PopulateClientServerHeader(ClientServerMessageHeader& header) const;
  // False for a status that it has nothing to do with.
  bool Handle(const ServerClientMessageHeader& header);
  bool IsInMaintenance() const { return inMaintenance; }

 private:
  void SetInMaintenance(bool now);

  const Weak<IMaintenanceListener> listener;  // or none
  const Callback<> stopComms;
  bool inMaintenance = false, hasSentOptionalUpgrade = false;
};

}  // namespace lumaro::net
