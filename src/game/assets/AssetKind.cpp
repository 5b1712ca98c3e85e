/*
 * Turns a loaded object into a sprite or a texture. Each function tries the other kind first and
 * then a plain cast, which gives null for anything else.
 */
#include "game/assets/AssetKind.h"

#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"

namespace lumaro {

Ref<Sprite> SpriteOf(const Ref<EngineObject>& loaded) {
  auto* picture = As<Texture>(loaded);
  return picture ? Sprite::Create(
                       picture, {0, 0, static_cast<float>(picture->Width()), static_cast<float>(picture->Height())})
                 : Ref<Sprite>(As<Sprite>(loaded));
}

Ref<Texture> TextureOf(const Ref<EngineObject>& loaded) {
  auto* sprite = As<Sprite>(loaded);
  return sprite ? sprite->picture : Ref<Texture>(As<Texture>(loaded));
}

}  // namespace lumaro
