#pragma once
#include "game/ui/layout/LayerLayout.h"

namespace lumaro {

class GameCanvas;

// Extends an object inside the safe region to the edge of the screen, such as a background.
class UISafeRegionClampableElement final : public Component, public IUIScreenConfigComponent {
 public:
  using Needs = RectTransform;
  bool ClampToTop = false, ClampToLeft = false, ClampToRight = false, ClampToBottom = false;

  void ApplySafeRegion();
  void ApplyScreenConfig(const QVUIScreenConfig& config) override;

  void OnCreated() override;
  void OnStarted() override { ApplySafeRegion(); }
  void OnEnabled() override { ApplySafeRegion(); }

 private:
  Inject<GameCanvas> gameCanvas{optional};
  Vec2 originalOffsetMin, originalOffsetMax;

 public:
  using Self = UISafeRegionClampableElement;
  using Authored = Fields<Component, &Self::ClampToTop, &Self::ClampToLeft, &Self::ClampToRight, &Self::ClampToBottom>;
};

}  // namespace lumaro
