#pragma once
#include "engine/render/SpriteRenderer.h"

namespace lumaro {

// Copies the colour of one sprite to others. It disables them while the colour is fully transparent.
class SpriteRendererColorLink final : public Component {
 public:
  void OnLateUpdate() override {
    if (!src || lastColor == src->tint) return;
    lastColor = src->tint;
    for (const Ref<SpriteRenderer>& target : targets) {
      if (!target) continue;
      target->SetEnabled(lastColor->a > 0);
      if (lastColor->a > 0) target->tint = *lastColor;
    }
  }

 private:
  Ref<SpriteRenderer> src;
  std::vector<Ref<SpriteRenderer>> targets;
  std::optional<Color> lastColor;

 public:
  using Authored = Fields<Component, &SpriteRendererColorLink::src, &SpriteRendererColorLink::targets>;
};

}  // namespace lumaro
