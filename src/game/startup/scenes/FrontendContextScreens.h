#pragma once
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

// The screens of the menus. Their templates lie in the scene of the menus.
class FrontendContextScreens final : public ContextScreens {
 public:
  void OnInjected() override;
};

}  // namespace lumaro
