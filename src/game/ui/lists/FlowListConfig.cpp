#include "game/ui/lists/FlowListConfig.h"

#include "engine/assets/Resources.h"

namespace lumaro {

FlowListConfig* FlowListConfig::Load() {
  Ref<SceneObject> asset = Resources::Load<SceneObject>(ConfigName);
  return asset ? asset->GetComponent<FlowListConfig>() : nullptr;
}

}  // namespace lumaro
