#include "game/devtools/performance/PerformanceRun.h"

#include "game/app/lifecycle/AppState.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/config/AppConfig.h"
#include "game/devtools/performance/PerformanceRecording.h"
#include "game/devtools/performance/PerformanceRunnerScreens.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/robot/careless/Surroundings.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

static constexpr float kLongestSongOfARun = 600, kLongestWayToMenu = 180, kLongestWayToSong = 60;  // seconds

PerformanceRun::States PerformanceRun::MakeStates() const {
  States states;
  for (const auto& song : Resolve<logic::UserBeatmaps>()->Songs()) {
    if (!song.template_() || static_cast<int>(states.size()) == MostSongs) continue;
    const auto state = New<PerformanceRunnerStateSetup>();
    states.push_back(state);
    state->TestRunIndex = static_cast<int>(states.size()) - 1;
    state->RunRhythmGame.Title = song.template_()->idLabel;
    state->RunRhythmGame.GameSetup =
        logic::GameSetup::CreateSimple(song.template_(), /*beatmapOverride=*/nullptr, Resolve<logic::FeatureFlags>());
    state->RunRhythmGame.GameSetup->Behaviour = logic::GameSetup::GameBehaviour::AutoStart;
    state->RunRhythmGame.GameSetup->ActiveRenderSettings = {
        .RenderInteractions = true, .RenderCharacters = true, .RenderBackground = true};
  }
  for (const auto& state : states) state->TestTotalRuns = static_cast<int>(states.size());
  return states;
}

static bool OpensNoMenu() { return AppConfig::AppStartup() == AppConfig::AppStartupType::Performance; }

bool PerformanceRun::IsBetweenSongs() {
  if (!OpensNoMenu()) return IsHome();
  return SessionContext::Exists() && Resolve<AppStateMonitor>()->AppState() == AppStateType::Frontend &&
         !Resolve<LoadingScreenController>()->Showing();
}

Task<> PerformanceRun::Run() {
  if (OpensNoMenu()) co_await GoOnUntil(&IsBetweenSongs, "the start of the run", kLongestWayToMenu);
  for (const auto& state : MakeStates()) co_await RunSong(state);
  co_await Complete();
}

void PerformanceRun::Stop() {
  if (!recordedEvent.empty()) recording->Stop(std::exchange(recordedEvent, {}));
  GachaAutoRunner::Stop();
}

Task<> PerformanceRun::RunSong(Ref<PerformanceRunnerStateSetup> state) {
  Completion<> started;
  const Ref<PerformanceRunnerIntroScreen> intro =
      co_await Resolve<ScreenManager>()->GetScreen<PerformanceRunnerIntroScreen>();
  if (!intro) throw Error("the intro of the test cannot be loaded");
  intro->Setup(state->TestRunIndex, state->TestTotalRuns, state->RunRhythmGame,
               {this, [started](const auto& data) mutable {
                  Resolve<Signal<GotoRhythmGame_Event>>()->Dispatch({.GameSetup = data.GameSetup});
                  started.Set();
                }});
  intro->Enter();
  co_await started;

  // A new player's first song waits until the lessons before it are closed.
  const auto isPlaying = [] {
    const Ref<GameController> song = Surroundings::Song();
    return song && song->CurrentState() == GameController::StateType::Playing;
  };
  co_await GoOnUntil(isPlaying, "the song", kLongestWayToSong);
  const Ref<GameController> game = Surroundings::Song();
  recordedEvent = Concat("Song-", state->RunRhythmGame.Title);
  recording->Start(recordedEvent);
  ResolveFromRhythmGameContext<GameInteractionData>()->OverrideInteractionGradingType(
      GameInteractionData::InteractionGradingType::AllFlawless);  // the song then plays automatically
  for (float waited = 0; game && game->CurrentState() != GameController::StateType::Results;
       waited += FrameClock::Current().DeltaTime()) {
    if (waited > kLongestSongOfARun) throw Error("the song does not end");
    co_await NextFrame();
  }
  recording->Stop(std::exchange(recordedEvent, {}));
  co_await WaitUntilScreenActive<SongResultsScreen>();
  co_await GoOnUntil(&IsBetweenSongs, "the home screen", kLongestWayToMenu);
}

Task<> PerformanceRun::Complete() {
  const Ref<PerformanceRunnerCompleteScreen> complete =
      co_await Resolve<ScreenManager>()->GetScreen<PerformanceRunnerCompleteScreen>();
  if (!complete) throw Error("the end of the run cannot be loaded");
  complete->Quit = Quit;
  complete->Setup();
  complete->Enter();
}

}  // namespace lumaro
