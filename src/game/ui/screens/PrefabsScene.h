#pragma once
#include "engine/scene/Component.h"

namespace lumaro {

// On the root of a scene that holds the templates of a context's screens, each to be taken out once.
class PrefabsScene final : public Component {
 public:
  static PrefabsScene& FindInSceneOrThrow(const Scene& scene);
  Component* FindPrefabWithComponent(const ComponentType& type) const;  // the last one wins

  Ref<Transform> PrefabsContainer;
  using Authored = Fields<Component, &PrefabsScene::PrefabsContainer>;
};

}  // namespace lumaro
