#pragma once
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

// Defines the screens of the menus. Their templates are in the scene of the menus.
class FrontendContextScreens final : public ContextScreens {
 public:
  void OnInjected() override;
};

}  // namespace lumaro
