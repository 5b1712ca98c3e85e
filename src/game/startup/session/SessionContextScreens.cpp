#include "game/startup/session/SessionContextScreens.h"

#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/ui/popups/WarningPopup.h"
#include "game/ui/toasts/ToasterScreen.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

void SessionContextScreens::OnInjected() {
  const config::UIConfigScreens& assets = *gameConfig->UIConfig->Screens;
  Define<ManualCalibrationNumericScreen>({.Asset = assets.ManualCalibrationNumericScreen(), .Layer = ScreenLayer::Dialog, .LayerIndex = 10,
                                          .CreationType = ScreenCreationType::CreateOnDemand});
  Define<WarningPopup>({.Asset = assets.WarningPopup(), .Layer = ScreenLayer::Dialog, .LayerIndex = 16, .CreationType = ScreenCreationType::CreateOnDemand});
  Define<ToasterScreen>({.Asset = assets.GenericToasterScreen(), .Layer = ScreenLayer::Dialog, .LayerIndex = 1000});
  ContextScreens::OnInjected();
}

}  // namespace lumaro
