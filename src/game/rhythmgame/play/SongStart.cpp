#include "game/rhythmgame/play/SongStart.h"

#include "game/rhythmgame/beatmap/BeatmapInstanceSetupCreator.h"
#include "game/rhythmgame/feedback/StreakVisuals.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/ChangeBeatmap_Command.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/notes/ScoringData.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/MutatorController.h"
#include "game/rhythmgame/play/SongBreaks.h"
#include "game/rhythmgame/play/SongTouches.h"
#include "game/rhythmgame/track/GenerateTrack_Command.h"
#include "game/rhythmgame/track/ITrackCreator.h"

namespace lumaro {

Task<> SongStart::Load() {
  BeatmapInstanceSetup simplified = beatmapInstanceSetupCreator->CreateBeatmapInstanceSetup(gameSetup->BeatMap.get());
  co_await RhythmGameShared::LoadAndSetupBeatmap(
      beatmapInstance.get(), beatmapPlayer.get(), gameSetup->BeatMap, gameSetup->BeatmapOverrideTemplate,
      musicPlayer.get(), simplified);
}

void SongStart::SetUp(const Ref<ITrackCreator>& trackCreator) {
  scoringData->Initialise();
  gameScoring->Initialise();
  gameController->Initialise();
  touches->Initialise();
  mutatorController->Setup(gameSetup->GameMutators);
  generateTrack->Dispatch({trackCreator, beatmapInstance.get()});
  songBreaks->RebuildInteractions();
  updateVisuals->Dispatch({StreakMilestoneChangeType::Init, 0});
}

void SongStart::Begin() {
  musicPlayer->PlayNextMusic();
  gameController->StartGame();
}

}  // namespace lumaro
