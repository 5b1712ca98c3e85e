#include "game/rhythmgame/results/ResultsComponents.h"

#include "game/rhythmgame/calibration/ManualCalibrationNumericControls.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/rhythmgame/calibration/ManualCalibrationTestingStep.h"
#include "game/rhythmgame/results/AttemptsLeft.h"
#include "game/rhythmgame/results/ResultsCardsRewardWidgetElement.h"
#include "game/rhythmgame/results/ResultsElements.h"
#include "game/rhythmgame/results/ResultsScoreSequenceElement.h"
#include "game/rhythmgame/results/RhythmGameContinueScreen.h"
#include "game/rhythmgame/results/SongResultsScreen.h"
#include "game/rhythmgame/results/grades/GradeDisplayElement.h"
#include "game/rhythmgame/results/grades/GradeSummaryElement.h"
#include "game/rhythmgame/results/grades/HistogramElement.h"
#include "game/rhythmgame/results/grades/StarElements.h"
#include "game/rhythmgame/results/nextsong/PlayNextSongScreen.h"
#include "game/ui/theme/Widgets.h"

namespace lumaro {

void RegisterResultsComponents() {
  Widgets::Provide();
  RegisterComponents<GradeElement, GradeDisplayElement, GradeSummaryElement, GradeSummaryEntry, StarElement, StarElements, HistogramElement>();
  RegisterComponents<ResultsScoreRadialElement, ResultsScoreRadialNotchElement, ResultsScoreRadialGradeElement, ResultsScoreRadialCurrencyGroupElement,
                     ResultsBestScoreMarkerElement, ResultsNextScoreRequiredElement>();
  RegisterComponents<GradeAchievedResultElement, ResultsScoreTypeCountersElement, ResultsNewBestElement, CurrencyGainedResultElement, ResultsCashRewardElement>();
  RegisterComponents<ResultsScoreSequenceElement, SongResultsScreen>();
  RegisterComponents<ResultsCardsRewardWidgetElement, ResultsCardsRewardWidgetCountElement>();
  RegisterComponents<ManualCalibrationNumericScreen, ManualCalibrationNumericControls, ManualCalibrationTestingStep, ManualCalibrationButton>();
  RegisterComponents<PlayNextSongScreen, PlayNextSongScreenSongElement>();
  RegisterComponents<RhythmGameContinueScreen, RhythmGameContinueScreen_AttemptsLeftElement, RhythmGameContinueScreen_AttemptLeftElement>();
  RegisterAssets<ResultsBaseAddonElement>();  // a base that references name
}

}  // namespace lumaro
