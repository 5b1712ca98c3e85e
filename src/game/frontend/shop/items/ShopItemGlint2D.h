#pragma once
#include "engine/scene/Component.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class AnimSequencer;

// Makes a shop item sparkle: plays its animations in random order, with a pause after each one.
class ShopItemGlint2D final : public UIElement {
 public:
  void OnEnabled() override { StartCoroutine(PlayGlint()); }

 private:
  Task<> PlayGlint();
  float RandomPeriod() const;  // seconds

  std::vector<Ref<AnimSequencer>> animations;
  float minWaitTime = 0.5f, maxWaitTime = 2;  // seconds

 public:
  using Authored =
      Fields<Component, &ShopItemGlint2D::animations, &ShopItemGlint2D::minWaitTime, &ShopItemGlint2D::maxWaitTime>;
};

}  // namespace lumaro
