#pragma once
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

// Defines the screens that can be opened both in the menus and in a song.
class SessionContextScreens final : public ContextScreens {
 public:
  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
