#pragma once

namespace lumaro {

// Registers the components of the toolkit.
struct ToolkitFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
