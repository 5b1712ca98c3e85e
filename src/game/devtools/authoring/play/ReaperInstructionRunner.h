#pragma once
#include "game/app/IDiUpdater.h"

namespace lumaro {

class IReaperDispatch;
class ReaperInstructionCache;
struct Performance_AppStateChangedEvent;

// Executes the workstation's instructions in the menus and in a song, one instruction in each frame.
class ReaperInstructionRunner final : public Object, public IUpdatableBehaviour {
 public:
  bool Running = false;

  void Update() override {
    if (Running) ProgressLoadInstructions();
  }
  void OnInjected() override;

 private:
  void ProgressLoadInstructions();
  void OnAppStateChanged(const Performance_AppStateChangedEvent& event);

  Inject<IDiUpdater> updater;
  Inject<ReaperInstructionCache> reaperInstructionCache;
  Inject<IReaperDispatch> reaperDispatch;
  Inject<Signal<Performance_AppStateChangedEvent>> stateChangedListener;
};

}  // namespace lumaro
