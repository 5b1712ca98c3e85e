#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// Convert a loaded asset to the kind that the caller needs. A component is taken from its object. A texture becomes a
// sprite that shows all of it.
Ref<Sprite> SpriteOf(const Ref<EngineObject>& loaded);    // null when it is not a picture
Ref<Texture> TextureOf(const Ref<EngineObject>& loaded);  // for a sprite, its texture

template <class T>
Ref<T> AsKind(const Ref<EngineObject>& loaded) {
  if constexpr (std::is_same_v<T, Sprite>) {
    return SpriteOf(loaded);
  } else {
    if constexpr (std::is_base_of_v<Component, T>)
      if (auto* object = As<SceneObject>(loaded)) return object->GetComponent<T>();
    return As<T>(loaded);
  }
}

}  // namespace lumaro
