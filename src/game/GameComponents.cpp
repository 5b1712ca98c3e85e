#include "game/GameComponents.h"

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "game/app/AppComponents.h"
#include "game/app/contexts/DiContext.h"
#include "game/assets/AssetComponents.h"
#include "game/rhythmgame/music/SoundComponents.h"
#include "game/ui/UIScreen.h"
#include "game/ui/theme/Widgets.h"

namespace lumaro {

// Each folder with components has its line.
void RegisterGameComponents() {
  RegisterEngineComponents();
  RegisterAppComponents();
  RegisterAssetComponents();
  RegisterSoundComponents();
  Widgets::Provide();
  ObjectTemplate::LeaveOutOfDrafts<UIScreen, DiContext>();  // they come with templates of their own
}

}  // namespace lumaro
