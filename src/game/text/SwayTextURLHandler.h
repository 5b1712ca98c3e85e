#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvents.h"

namespace lumaro {

class SwayURLHandler;

// Opens a link when the player taps on <link="…"> in a text. Add it to the object of a SwayText that receives touches.
class SwayTextURLHandler final : public Component, public IPointerClick {
 public:
  void OnPointerClick(PointerEvent& event) override;
  using Authored = Fields<Component>;

 private:
  Inject<SwayURLHandler> swayURLHandler{optional};
};

}  // namespace lumaro
