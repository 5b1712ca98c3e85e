#pragma once
#include "engine/app/SystemInfo.h"
#include "game/app/IDiUpdater.h"

namespace lumaro {

// Logs a warning when the device is so hot that the system slows it down.
class DebugThermalStateReporter final : public Object, public IUpdatableBehaviour {
 public:
  void OnInjected() override;
  void Update() override { Compare(ThermalStateInfo::GetThermalState()); }
  void Compare(ThermalState now);

 private:
  Inject<IDiUpdater> updater;
  ThermalState stateBefore = ThermalState::Unknown;
};

}  // namespace lumaro
