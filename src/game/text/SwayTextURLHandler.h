#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvents.h"

namespace lumaro {

class SwayURLHandler;

// Beside a SwayText: a tap on <link="…"> in its text follows that link. The text must be one that fingers can hit.
class SwayTextURLHandler final : public Component, public IPointerClick {
 public:
  void OnPointerClick(PointerEvent& event) override;
  using Authored = Fields<Component>;

 private:
  Inject<SwayURLHandler> swayURLHandler{optional};
};

}  // namespace lumaro
