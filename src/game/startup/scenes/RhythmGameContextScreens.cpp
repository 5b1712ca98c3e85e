#include "game/startup/scenes/RhythmGameContextScreens.h"

#include "game/frontend/results/ResultsFeature.h"
#include "game/frontend/shop/ShopFeature.h"
#include "game/frontend/social/SocialFeature.h"
#include "game/rhythmgame/hud/HudFeature.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void RhythmGameContextScreens::OnInjected() {
  const config::UIConfigScreens& assets = *gameConfig->UIConfig->Screens;
  HudFeature::DefineSongScreens(*this, assets);
  ResultsFeature::DefineSongScreens(*this, assets);
  ShopFeature::DefineSongScreens(*this, assets);
  SocialFeature::DefineSongScreens(*this, assets);
  ContextScreens::OnInjected();
}

}  // namespace lumaro
