#pragma once
#include "engine/render/AnimationCurve.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class FlowMotion;
class LightTrail;

// One flying coin. It grows at the start, moves along a curve, leaves a trail of light, and shrinks at its destination.
class FlyingCurrencyElement final : public UIElement {
 public:
  struct Flight {
    float delay = 0, duration = 0;  // seconds
    float side = 0.5f;              // selects the curve; 0 and 1 are the outermost ones
    float EndTime() const { return delay + duration; }
  };
  void Show(Vec3 from, Vec3 to, float side, float share);  // in units of the parent

  void OnAuthored() override;
  void OnEnabled() override;  // the flight starts

 private:
  Vec3 PlaceAt(Vec3 from, Vec3 to, float side, float share) const;

  Ref<LightTrail> trail;
  // Optional animations of parts inside the coin. The first one plays once at the start. The other one is stretched
  // over the whole flight.
  Ref<FlowMotion> oneShotAnimation, flyAnimation;
  // Share of the way for each moment.
  AnimationCurve way{{{0, 0, 0.9f, 0.9f}, {0.35f, 0.16f, 0.4f, 0.4f}, {1, 1, 2.4f, 2.4f}}};
  // Distance to the side, as a share of the way's length.
  AnimationCurve bulge{{{0, 0, 2.6f, 2.6f}, {0.3f, 0.3f, 0, 0}, {1, 0, -0.3f, -0.3f}}};
  AnimationCurve size{{{0, 0, 12, 12}, {0.18f, 1.15f, 0, 0}, {1, 0.55f, -1, -1}}};

 public:
  using Authored =
      Fields<Component, &FlyingCurrencyElement::trail, &FlyingCurrencyElement::way, &FlyingCurrencyElement::bulge,
             &FlyingCurrencyElement::size, &FlyingCurrencyElement::oneShotAnimation,
             &FlyingCurrencyElement::flyAnimation>;
};

}  // namespace lumaro
