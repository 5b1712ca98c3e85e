#pragma once
#include "game/componentlibrary/motion/FlowButton.h"
#include "game/componentlibrary/motion/FlowToggle.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

// The same widgets under the names that some templates use.
class AnimSequencerButton final : public FlowButton {
 public:
  using Authored = Fields<FlowButton>;
};
class AnimSequencerToggle final : public FlowToggle {
 public:
  using Authored = Fields<FlowToggle>;
};
class AnimSequencerState final : public FlowMultiToggle {
 public:
  using Authored = Fields<FlowMultiToggle>;
};

}  // namespace lumaro
