#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "game/ui/widgets/TimeElement.h"

namespace lumaro {

// Lets a template show or animate anything when a TimeElement's countdown comes near its end, and when it ends.
class TimeElementState final : public TypedFlowMultiToggle<TimeElement::State> {
 public:
  using State = TimeElement::State;
  using Authored = Fields<TypedFlowMultiToggle<TimeElement::State>>;
};

}  // namespace lumaro
