#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class FtueUiElement;
class FtueUiElements;
class SwayText;

// Base class of labels that show what the player needs to unlock an element, such as a number of stars. The number
// comes from the element's show requirement. If that only waits for a flag, the number comes from the requirement of
// the trigger that sets this flag.
class FtueRequirementDisplayUi : public Component {
 public:
  using Authored = Fields<Component>;

 protected:
  // TItem: RequireStarMilestone or RequireTotalMedalScoreMilestone
  template <class TItem> void ShowNumber(const FtueUiElement& element, SwayText& label) const;

 private:
  Inject<FtueUiElements> ftueUiElements;
  Inject<config::GameConfig> gameConfig;
};

// Shows the required number of stars.
class FtueStarRequirementDisplayUi final : public FtueRequirementDisplayUi {
 public:
  void OnStarted() override;

 private:
  Ref<FtueUiElement> ftueUiElement;
  Ref<SwayText> starCountLbl;

 public:
  using Self = FtueStarRequirementDisplayUi;
  using Authored = Fields<FtueRequirementDisplayUi, &Self::ftueUiElement, &Self::starCountLbl>;
};

}  // namespace lumaro
