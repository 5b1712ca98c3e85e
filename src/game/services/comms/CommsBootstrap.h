#pragma once
#include "engine/scene/SceneObject.h"
#include "net/hub/RpcServices.h"

namespace lumaro {

class AppPauseResumeRestartDetection;
class AppStateMonitor;
class ErrorHandling;

// Owns the session's connection to the server. It pauses the connection with the app, sends the remaining commands when
// the session ends, and reports connection errors to the player.
class CommsBootstrap final : public Component, public net::IMaintenanceListener {
 public:
  static constexpr int kDisconnected = 110, kMaintenance = 111, kForcedUpgrade = 112, kPlayedElsewhere = 113;

  // Creates it on its own scene object.
  static Ref<CommsBootstrap> Create(Ptr<rpc::RpcServicesConfig> config, DiContainer& app);
  static std::string GetGenericDisconnectedMessage();

  net::RpcServices& Services() const { return *services; }
  void RegisterService(Ref<net::IRpcService> service);  // does nothing if a service of this class is registered
  // Sends all waiting requests. GetNumberOfRequestsInQueue() reaches 0 when they are answered.
  void FlushServicesAndComms();
  // Call this before a planned restart, which would lose what the server has not received. Sends all waiting requests
  // and waits for the answers. Returns false if the server stays silent for several seconds: do not restart then.
  Task<bool> SendAll();
  void Flush();  // passes the queued calls to the connection, without waiting for answers
  int GetNumberOfRequestsInQueue() const;
  // A new player's first steps come before the menus. Call this when they begin, and again if the menus follow. If a
  // song follows, its session is kept anyway.
  void TellFirstSteps(bool areShown) { areFirstStepsShown = areShown; }
  bool KeepsSession() const;       // while the server is silent
  void RestartForDisconnection();  // ends the session, and tells the player that the connection is lost
  bool GetOptionalUpgradeToDisplayAndClear() { return std::exchange(optionalUpgradeToDisplay, false); }

  // Returns what the player should also know if the session ends because the connection is lost, or an empty text.
  Func<std::string> AddToDisconnectedMessage;
  Signal<> OnFlush;  // dispatched to classes that collect their own requests

  void OnSystemInMaintenance() override;
  void OnForceUpgrade(const net::VersionInfoTO* info) override;
  void OnOptionalUpgrade(const net::VersionInfoTO* info) override;
  void OnDuplicateConnection() override { isPlayedElsewhere = true; }  // the hub then closes the connection
  void OnAppPause(bool paused) override;
  void OnDestroyed() override;

 private:
  void HandleOnError(const net::CommsException& error);
  void LogCommsHistory() const;

  Inject<AppPauseResumeRestartDetection> pauseDetection;
  Inject<AppStateMonitor> appState;
  Inject<ErrorHandling> errors;
  Ref<net::RpcServices> services;
  bool areFirstStepsShown = false;
  bool optionalUpgradeToDisplay = false;
  bool isPlayedElsewhere = false;  // the account was opened on another device

 public:
  using Authored = Fields<Component>;
};

}  // namespace lumaro
