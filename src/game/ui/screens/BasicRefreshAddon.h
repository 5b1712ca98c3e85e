#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// A feature's widget on a screen that knows nothing of the feature: it draws itself anew when the screen is set up.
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
