#pragma once

namespace lumaro {

// The rows of the developers' A/B test picker.
struct ABTestItemsFeature {
  static void RegisterTypes();
};

}  // namespace lumaro
