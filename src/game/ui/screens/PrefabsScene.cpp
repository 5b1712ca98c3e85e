#include "game/ui/screens/PrefabsScene.h"

#include <ranges>

#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

PrefabsScene& PrefabsScene::FindInSceneOrThrow(const Scene& scene) {
  for (SceneObject* root : scene.RootObjects())
    if (auto* found = root->GetComponent<PrefabsScene>()) return *found;
  throw Error(Concat("PrefabsScene not found on root of ", scene.Name(), " scene"));
}

Component* PrefabsScene::FindPrefabWithComponent(const ComponentType& type) const {
  for (Transform* child : std::views::reverse(PrefabsContainer->Children()))
    for (Component* component : child->Owner()->Components())
      if (type.cast(component)) return component;
  return nullptr;
}

}  // namespace lumaro
