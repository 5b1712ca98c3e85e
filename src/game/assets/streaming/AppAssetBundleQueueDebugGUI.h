#pragma once
#include "core/injection/DiInjector.h"
#include "core/math/Vec.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

class AppAssetBundleQueue;

// For developers: lists the running and waiting downloads in their order.
class AppAssetBundleQueueDebugGUI final : public Component {
 public:
  static AppAssetBundleQueueDebugGUI* Create(DiInjector& injector);
  void OnGui() override;
  std::vector<std::string> Lines() const;
  using Authored = Fields<Component>;

 private:
  Inject<AppAssetBundleQueue> queue;
  Vec2 scrolled;
};

}  // namespace lumaro
