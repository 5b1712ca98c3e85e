#include "game/devtools/performance/DebugThermalStateReporter.h"

namespace lumaro {

void DebugThermalStateReporter::OnInjected() {
  stateBefore = ThermalStateInfo::GetThermalState();
  updater->AddUpdatable(this);
}

void DebugThermalStateReporter::Compare(ThermalState now) {
  const ThermalState before = std::exchange(stateBefore, now);
  if (now == before || (now != ThermalState::Serious && now != ThermalState::Critical)) return;
  Logger::WarnCh("Performance", Concat("Thermal state changed to `", EnumName(now), "`. was ", EnumName(before)));
}

}  // namespace lumaro
