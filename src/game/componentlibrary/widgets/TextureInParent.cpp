#include "game/componentlibrary/widgets/TextureInParent.h"

#include "engine/render/Texture2D.h"

namespace lumaro {

void TextureInParentElement::UpdateTransformSize() {
  const Ref<Texture> texture = image && target && parent ? image->MainTexture() : nullptr;
  if (!texture || texture->Width() < 1 || texture->Height() < 1) return;
  const Vec2 pixels{static_cast<float>(texture->Width()), static_cast<float>(texture->Height())};
  target->SetSizeDelta(pixels * Choose(parent->Rect().width / pixels.x, parent->Rect().height / pixels.y));
}

}  // namespace lumaro
