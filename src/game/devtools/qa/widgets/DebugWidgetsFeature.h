#pragma once

namespace lumaro {

// Registers small components for debug screens. Only stages use them.
struct DebugWidgetsFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
