#include "game/rhythmgame/calibration/CalibrationFeature.h"

#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/rhythmgame/calibration/ManualCalibrationRestartSongEvent.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void CalibrationFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<ManualCalibrationRestartSongEvent>>();
}

void CalibrationFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<ManualCalibrationNumericScreen>(
      ScreenLayer::Dialog, 10, assets.ManualCalibrationNumericScreen());
}

}  // namespace lumaro
