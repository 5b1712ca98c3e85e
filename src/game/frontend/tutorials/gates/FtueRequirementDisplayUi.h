#pragma once
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"

namespace lumaro {

class FtueUiElement;
class FtueUiElements;
class SwayText;

// A label with the number that opens a gated element. The number stands in the element's show requirement, or else in
// the requirement of the trigger that sets the flag which the element waits for.
class FtueRequirementDisplayUi : public Component {
 public:
  using Authored = Fields<Component>;

 protected:
  template <class TItem> void ShowNumber(const FtueUiElement& element, SwayText& label) const;

 private:
  Inject<FtueUiElements> ftueUiElements;
  Inject<config::GameConfig> gameConfig;
};

// The medal score that opens the element.
class FtueMedalRequirementDisplayUi final : public FtueRequirementDisplayUi {
 public:
  void OnStarted() override;

 private:
  Ref<FtueUiElement> ftueUiElement;
  Ref<SwayText> medalCountLbl;

 public:
  using Self = FtueMedalRequirementDisplayUi;
  using Authored = Fields<FtueRequirementDisplayUi, &Self::ftueUiElement, &Self::medalCountLbl>;
};

// The stars that open the element.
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
