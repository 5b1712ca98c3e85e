#pragma once
#include "game/ui/screens/ContextScreens.h"

namespace lumaro {

// The screens over a song, and the one after it.
class RhythmGameContextScreens final : public ContextScreens {
 public:
  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
};

}  // namespace lumaro
