/*
 * Passes colours on to the parts of an effect and runs effects that consist of an animation clip.
 * Fire tints the sprites and starts the clip; OnUpdate waits for its end and then informs the
 * listeners once.
 */
#include "game/rhythmgame/surroundings/visualizer/VisualizerAction.h"

#include "engine/render/Material.h"

namespace lumaro {

void VisualizerAction2ColorGradientColorable::SetColors(Color baseColor, Color darkColor) {
  static const PropertyId kTop = Property("_TopColor"), kBottom = Property("_BottomColor");
  for (const Ref<SpriteRenderer>& sprite : colorables) {
    if (!sprite || !sprite->SharedMaterial()) continue;
    sprite->SharedMaterial()->values.Set(kTop, baseColor);
    sprite->SharedMaterial()->values.Set(kBottom, darkColor);
  }
}

void VisualizerAction::SetColors(Color baseColor, Color darkColor) {
  for (const Ref<VisualizerActionColorable>& colorable : colorables)
    if (colorable) colorable->SetColors(baseColor, darkColor);
}

void VisualizerAction::OnComplete() {
  visualizerListeners.Tell([this](iVisualizerListener& listener) { listener.OnComplete(*this); });
}

void VisualizerActionAnimation::Fire() {
  if (spriteRenderers.empty())
    for (SpriteRenderer* sprite : Owner()->GetComponentsInChildren<SpriteRenderer>(/*includeInactive=*/true))
      spriteRenderers.push_back(sprite);
  if (visualizer)
    for (const Ref<SpriteRenderer>& sprite : spriteRenderers) {
      const Color color = visualizer->CurrentImpactColor();
      // Only red, green and blue change, so the sprite keeps its own transparency.
      sprite->tint = {color.r, color.g, color.b, sprite->tint.a};
    }
  active = true;
  if (animation) animation->Play();
}

void VisualizerActionAnimation::OnUpdate() {
  if (!active || (animation && animation->IsPlaying())) return;
  // Cleared before the listeners are told, so that a listener can call Fire again without its new
  // start being lost.
  active = false;
  OnComplete();
}

}  // namespace lumaro
