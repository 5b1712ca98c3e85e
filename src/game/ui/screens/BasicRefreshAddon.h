#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// The base class for a feature's widget on a screen of another feature. It refreshes when the screen is set up.
class BasicRefreshAddon : public Component {
 public:
  virtual void Refresh() = 0;

  static void RefreshAll(const std::vector<Ref<BasicRefreshAddon>>& addons) {
    for (const Ref<BasicRefreshAddon>& addon : addons)
      if (addon) addon->Refresh();
  }

  using Authored = Fields<Component>;
};

}  // namespace lumaro
