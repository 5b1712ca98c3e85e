#pragma once
#include "game/ui/UIElement.h"

namespace lumaro {

class LightRays;
class PaperFlakes;

// Presents what the player has won or bought on the stage of an opening box: in rays of light, with a ring and paper
// flakes. The thing itself grows when this object becomes active. Template: Managed/rewards/Moment.
class GreatMoment final : public UIElement {
 public:
  void OnEnabled() override { Present(); }
  void Present();  // again, for the next thing on the same page

 private:
  Ref<Transform> thing;
  Ref<LightRays> rays;
  Ref<PaperFlakes> flakes;

 public:
  using Authored = Fields<Component, &GreatMoment::thing, &GreatMoment::rays, &GreatMoment::flakes>;
};

}  // namespace lumaro
