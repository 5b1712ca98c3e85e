#pragma once
#include "game/frontend/tutorials/gates/FtueRequirementDisplayUi.h"

namespace lumaro {

// Shows the required medal score.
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

}  // namespace lumaro
