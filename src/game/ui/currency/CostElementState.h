#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

enum class CostElementLook { CanAfford, CantAfford };

// Lets a template show or animate anything when the player cannot pay a CostElement's price. Without a price, both
// states are off.
class CostElementState final : public TypedFlowMultiToggle<CostElementLook> {
 public:
  using State = CostElementLook;
  using Authored = Fields<TypedFlowMultiToggle<CostElementLook>>;
};

}  // namespace lumaro
