#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

// What somebody wants of a loaded asset. A component is taken from its object, and a whole picture serves as a sprite.
Ref<Sprite> SpriteOf(const Ref<EngineObject>& loaded);    // none: it is no picture
Ref<Texture> TextureOf(const Ref<EngineObject>& loaded);  // also that of a sprite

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
