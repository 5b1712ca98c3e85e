#include "game/startup/session/SessionContextScreens.h"

#include "game/frontend/options/OptionsFeature.h"
#include "game/frontend/options/account/AccountFeature.h"
#include "game/frontend/social/SocialFeature.h"
#include "game/rhythmgame/calibration/CalibrationFeature.h"
#include "game/ui/UiFeature.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void SessionContextScreens::OnInjected() {
  const config::UIConfigScreens& assets = *gameConfig->UIConfig->Screens;
  AccountFeature::DefineSessionScreens(*this, assets);
  CalibrationFeature::DefineSessionScreens(*this, assets);
  SocialFeature::DefineSessionScreens(*this, assets);
  OptionsFeature::DefineSessionScreens(*this, assets);
  UiFeature::DefineSessionScreens(*this, assets);
  ContextScreens::OnInjected();
}

}  // namespace lumaro
