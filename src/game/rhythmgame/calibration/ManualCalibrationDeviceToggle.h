#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

struct ManualCalibrationDeviceStates {
  enum class State { Bluetooth, Wired, Speaker };
};

// Shows the audio output that is being calibrated.
class ManualCalibrationDeviceToggle final
    : public TypedFlowMultiToggle<ManualCalibrationDeviceStates::State>,
      public ManualCalibrationDeviceStates {
 public:
  using Authored = Fields<FlowMultiToggle>;
};

}  // namespace lumaro
