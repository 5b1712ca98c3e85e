#pragma once

namespace lumaro {

// Small widgets for debug screens. Their stages show them.
struct DebugWidgetsFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
