/*
 * Connects the calibration dialog to the game: it binds the signals in the session's container,
 * registers the component types and defines the screen. The types must be registered before a
 * layout that contains them is created, and the signals must be bound before a component that
 * injects them.
 */
#include "game/rhythmgame/calibration/CalibrationFeature.h"

#include "game/rhythmgame/calibration/HistogramElement.h"
#include "game/rhythmgame/calibration/ManualCalibrationDebugElements.h"
#include "game/rhythmgame/calibration/ManualCalibrationDeviceToggle.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericControls.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericTapArea.h"
#include "game/rhythmgame/calibration/ManualCalibrationTestingStep.h"
#include "game/rhythmgame/play/ManualCalibrationEvents.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void CalibrationFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<ManualCalibrationRestartSongEvent>>();
  session.Bind<Signal<ManualCalibrationToggleSongEvent>>();
  // The debug panel sends this signal and the next one from its buttons. It listens to the last
  // one, so other code can show or hide it.
  session.Bind<Signal<ManualCalibrationNextStepEvent>>();
  session.Bind<Signal<ManualCalibrationSetCalibrationEvent>>();
  session.Bind<Signal<ManualCalibrationToggleDebugEvent>>();
}

void CalibrationFeature::RegisterTypes() {
  RegisterComponents<ManualCalibrationNumericScreen, ManualCalibrationButton, ManualCalibrationDeviceToggle>();
  RegisterComponents<ManualCalibrationNumericControls, ManualCalibrationTestingStep, ManualCalibrationNumericTapArea>();
  RegisterComponents<ManualCalibrationDebugElements, HistogramElement>();
}

void CalibrationFeature::DefineSessionScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  // The screen belongs to the dialog layer and is defined on demand, so a session can run without
  // opening it.
  screens.DefineOnDemand<ManualCalibrationNumericScreen>(
      ScreenLayer::Dialog, 10, assets.ManualCalibrationNumericScreen());
}

}  // namespace lumaro
