#include "game/startup/scenes/SongLoadingScreen.h"

#include "game/frontend/songinfo/LoadingScreenSongComponent.h"
#include "game/rhythmgame/hud/RhythmGameHUDUtils.h"
#include "game/rhythmgame/play/HookCustomActions.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/loading/LoadingScreenExtras.h"

namespace lumaro {

static void ShowSongOn(LoadingScreen* screen, const Ptr<config::BeatmapTemplate>& beatmap) {
  auto* component = screen ? screen->GetComponent<LoadingScreenSongComponent>() : nullptr;
  if (component && beatmap) component->SetupForSong(*beatmap);
}

Task<> SongLoadingScreen::Show(Ptr<config::BeatmapTemplate> beatmap) {
  while (loadingScreenController->Transitioning()) co_await NextFrame();  // the last one can still be closing
  const bool leadsIntoSong =
      loadingScreenController->ActiveLoadingScreenType() == LoadingScreenType::IntroQuestionnaire;
  if (loadingScreenController->Showing() && leadsIntoSong) co_return;
  const TaskHandle showing = coroutineRunner->StartCoroutine(loadingScreenController->SwitchLoadingScreen(
      LoadingScreenType::RhythmGame, LoadingScreenDataProvider::CreateForBeatmap(beatmap)));
  while (!showing.Done() && !loadingScreenController->ActiveLoadingScreen()) co_await NextFrame();
  ShowSongOn(loadingScreenController->ActiveLoadingScreen().get(), beatmap);
  co_await showing;
}

Task<> SongLoadingScreen::MatchSong(Ref<DiContainer> song, Ptr<config::BeatmapTemplate> beatmap) {
  const Ref<LoadingScreen> screen = loadingScreenController->ActiveLoadingScreen();
  if (!screen) co_return;
  for (auto* action :
       screen->Owner()->GetComponentsInChildren<AnimatePerfectZoneCustomAction>(/*includeInactive=*/true))
    action->SetTrackAccuracyTargetView(song->Resolve<IRhythmGameAccuracyTarget>());
  ShowSongOn(screen.get(), beatmap);
  const Ref<LoadingScreenGamePositioningComponent> positioning =
      screen->GetComponent<LoadingScreenGamePositioningComponent>();
  if (!positioning) co_return;
  co_await NextFrame();
  if (positioning)
    RhythmGameHUDUtils::SetupCentralHUDArea(positioning->ElementToPositionInCentralHUD().get(), *gameConfig);
}

}  // namespace lumaro
