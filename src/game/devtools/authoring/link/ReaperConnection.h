#pragma once
#include "game/app/IDiUpdater.h"
#include "game/devtools/authoring/link/ReaperServiceState.h"

namespace lumaro {

class ReaperInstructionCache;
class ReaperService;

struct ReaperConnectionState {
  ReaperServiceState::StateType State{};
  std::string Info;  // a description of the state for the author
};

// Dispatched when the state of the link to the workstation changes.
class ReaperConnectionStateChangedSignal final : public Signal<ReaperConnectionState> {};

class IReaperConnection {
 public:
  virtual ~IReaperConnection() = default;
  virtual ReaperConnectionState GetReaperConnectionState() const = 0;
};

// Reads the messages and the state of ReaperService in each frame, on the main thread. When the workstation closes the
// connection, the game quits.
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
