#pragma once

namespace lumaro {

// The toolkit's own root, and what lies on it.
struct ToolkitFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
