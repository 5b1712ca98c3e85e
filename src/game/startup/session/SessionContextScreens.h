#pragma once
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

// Screens that can be opened wherever the player is.
class SessionContextScreens final : public ContextScreens {
 public:
  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
