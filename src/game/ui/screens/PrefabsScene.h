#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

// Belongs on the root of a scene with the templates of a context's screens. Each template can be used once.
class PrefabsScene final : public Component {
 public:
  static PrefabsScene& FindInSceneOrThrow(const Scene& scene);
  Component* FindPrefabWithComponent(const ComponentType& type) const;  // returns the last match

  Ref<Transform> PrefabsContainer;
  using Authored = Fields<Component, &PrefabsScene::PrefabsContainer>;
};

}  // namespace lumaro
