#include "game/frontend/results/ResultsFeature.h"

#include "game/frontend/boxslots/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/results/AttemptsLeft.h"
#include "game/frontend/results/FriendsOfPlay.h"
#include "game/frontend/results/LumaroRhythmGameFlowListener.h"
#include "game/frontend/results/MedalCountAchievedScreen.h"
#include "game/frontend/results/ResultsCardsRewardWidgetElement.h"
#include "game/frontend/results/ResultsElements.h"
#include "game/frontend/results/ResultsScoreSequenceElement.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SkipSongsOverride.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/results/events/SongLeaderboardEvent_ResultElement.h"
#include "game/frontend/results/events/TotaliserEvent_ContinueScreenAddon.h"
#include "game/frontend/results/events/TotaliserEvent_ResultsAddon.h"
#include "game/frontend/results/nextsong/PlayNextSongModel.h"
#include "game/frontend/results/nextsong/PlayNextSongScreen.h"
#include "game/frontend/results/nextsong/PlayNextSongScreenReasonToReturnHomeElement.h"
#include "game/frontend/results/nextsong/ResultsFlowPlayNextSongElement.h"
#include "game/frontend/songinfo/grades/GradeDisplayElement.h"
#include "game/frontend/songinfo/grades/GradeSummaryElement.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/ui/Widgets.h"
#include "game/ui/badges/StarElements.h"
#include "game/ui/screens/ContextScreens.h"
#include "model/config/interface.h"

namespace lumaro {

void ResultsFeature::BindSession(DiContainer& session) { session.Bind<PlayNextSongModel>(); }

void ResultsFeature::BindSong(DiContainer& song, Type flowType) {
  song.Bind<FriendsOfPlay>();
  song.Bind<IRhythmGameFlowListener>().From(flowType ? flowType : TypeOf<LumaroRhythmGameFlowListener>());
  song.Bind<Signal<AddCashResultAmount>>();
}

void ResultsFeature::RegisterTypes() {
  Widgets::Provide();
  RegisterComponents<GradeElement, GradeDisplayElement, GradeSummaryElement, GradeSummaryEntry, StarElement,
                     StarElements>();
  RegisterComponents<ResultsScoreRadialElement, ResultsScoreRadialNotchElement, ResultsScoreRadialGradeElement,
                     ResultsScoreRadialCurrencyGroupElement, ResultsBestScoreMarkerElement,
                     ResultsNextScoreRequiredElement>();
  RegisterComponents<GradeAchievedResultElement, ResultsScoreTypeCountersElement, ResultsNewBestElement,
                     CurrencyGainedResultElement, ResultsCashRewardElement>();
  RegisterComponents<ResultsScoreRadialCurrencyElement, ResultsPlayerMarkerElement, ResultsScoreRadialOpponentElement,
                     SongLeaderboardEvent_ResultElement>();
  RegisterComponents<MedalCountAchievedScreen, MedalCountAchievedScreenState, MedalCountAchievedSongElement>();
  RegisterComponents<PlayNextSongScreenState, PlayNextSongScreenReasonToReturnHomeElement,
                     CampaignBoxesFullHardGateDialogRhythmGame>();
  RegisterComponents<ResultsScoreSequenceElement, SkipSongsOverride, SongResultsScreen>();
  RegisterComponents<ResultsCardsRewardWidgetElement, ResultsCardsRewardWidgetCountElement>();
  RegisterComponents<PlayNextSongScreen, PlayNextSongScreenSongElement, ResultsFlowPlayNextSongElement>();
  RegisterComponents<TotaliserEvent_ContinueScreenAddon, SubtitleShower_ContinueScreenAddon,
                     TotaliserEvent_ResultsAddon>();
  RegisterComponents<RhythmGameContinueScreen, RhythmGameContinueScreen_AttemptsLeftElement,
                     RhythmGameContinueScreen_AttemptLeftElement>();
  RegisterAssets<ResultsBaseAddonElement>();  // templates refer to objects by this base class
}

void ResultsFeature::DefineSongScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.Define<SongResultsScreen>(
      {.Asset = assets.RhythmGameResultsScreen(), .Layer = ScreenLayer::HUD, .LayerIndex = 2});
  screens.DefineOnDemand<RhythmGameContinueScreen>(ScreenLayer::Top, 1, assets.RhythmGameContinueScreen());
  screens.DefineOnDemand<CampaignBoxesFullHardGateDialogRhythmGame>(
      ScreenLayer::Dialog, 19, assets.HardGateRhythmGameDlg());
}

void ResultsFeature::DefineFrontendScreens(ContextScreens& screens, const config::UIConfigScreens& assets) {
  screens.DefineOnDemand<MedalCountAchievedScreen>(ScreenLayer::Dialog, 12, assets.MedalCountAchievedScreen());
}

}  // namespace lumaro
