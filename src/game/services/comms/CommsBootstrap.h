#pragma once
#include "engine/scene/SceneObject.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

class ErrorHandling;

// Owns the session's way to the server. It follows the app into the background, sends what is left when the session
// ends, and turns whatever breaks the connection into an incident that the player is told of.
class CommsBootstrap final : public Component, public net::IMaintenanceListener {
 public:
  static constexpr int kDisconnected = 110, kMaintenance = 111, kForcedUpgrade = 112;

  // on a scene object of its own
  static Ref<CommsBootstrap> Create(Ptr<rpc::RpcServicesConfig> config, DiContainer& app);
  static std::string GetGenericDisconnectedMessage();

  net::RpcServices& Services() const { return *services; }
  void RegisterService(Ref<net::IRpcService> service);  // nothing when one of its class is there
  // Before a restart that is planned: sends all that waits, and GetNumberOfRequestsInQueue() falls to 0 as it is
  // answered.
  void FlushServicesAndComms();
  void Flush();  // hands the queued calls to the connection now, and waits for no answer
  int GetNumberOfRequestsInQueue() const;
  bool GetOptionalUpgradeToDisplayAndClear() { return std::exchange(optionalUpgradeToDisplay, false); }

  Signal<> OnFlush;  // for others who collect what they send

  void OnSystemInMaintenance() override;
  void OnForceUpgrade(const net::VersionInfoTO* info) override;
  void OnOptionalUpgrade(const net::VersionInfoTO* info) override;
  void OnAppPause(bool paused) override;
  void OnDestroyed() override;

 private:
  void HandleOnError(const net::CommsException& error);
  void RestartForDisconnection();
  void LogCommsHistory() const;

  Inject<ErrorHandling> errors;
  Ref<net::RpcServices> services;
  bool optionalUpgradeToDisplay = false;

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
