#pragma once
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

// Defines the screens of a song, including the results.
class RhythmGameContextScreens final : public ContextScreens {
 public:
  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
