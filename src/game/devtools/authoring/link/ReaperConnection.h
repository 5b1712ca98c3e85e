#pragma once
#include "game/app/IDiUpdater.h"
#include "game/devtools/authoring/link/ReaperServiceState.h"

namespace lumaro {

class ReaperInstructionCache;
class ReaperService;

struct ReaperConnectionState {
  ReaperServiceState::StateType State{};
  std::string Info;  // the same for the author to read
};

// The link to the workstation has changed.
class ReaperConnectionStateChangedSignal final : public Signal<ReaperConnectionState> {};

class IReaperConnection {
 public:
  virtual ~IReaperConnection() = default;
  virtual ReaperConnectionState GetReaperConnectionState() const = 0;
};

// The link as the main thread sees it. In each frame it takes over what the service has received and what has become
// of the connection. When the workstation closes the connection, the game quits.
class ReaperConnection final
    : public Object,
      public IReaperConnection,
      public IUpdatableBehaviour,
      public IDiDestroyedHandler {
 public:
  ReaperConnectionState GetReaperConnectionState() const override;

  void Update() override;
  void OnInjected() override { updater->AddUpdatable(this); }
  void OnDiDestroyed() override;

 private:
  void ReaperConnectionStateChange(ReaperServiceState::StateType newState);

  Inject<IDiUpdater> updater;
  Inject<ReaperConnectionStateChangedSignal> connectionStateChangedSignal;
  Inject<ReaperInstructionCache> reaperInstructionCache;
  Inject<ReaperService> reaperService;
  ReaperServiceState::StateType state = ReaperServiceState::StateType::NotConnected;
};

}  // namespace lumaro
