#include "game/rhythmgame/play/SongStart.h"

#include "game/app/device/AudioInfoDataProvider.h"
#include "game/rhythmgame/beatmap/BeatmapInstanceSetupCreator.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/ChangeBeatmap_Command.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/notes/ScoringData.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/MutatorController.h"
#include "game/rhythmgame/play/SongIntro.h"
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
  RebuildInteractions();
  if (postCalibrationRestartEvent) postCalibrationRestartEvent->Add(this, &SongStart::PostCalibrationRestartSong);
}

void SongStart::Begin() {
  musicPlayer->PlayNextMusic();
  gameController->StartGame();
}

Task<> SongStart::BeginAgain(bool showSongIntro) {
  audioInfo->Refresh();  // since the last attempt, the player may have switched headphones on or off
  songIntro->SetIntroEnabled(showSongIntro);
  beatmapPlayer->Reset();
  beatmapInstance->SetupWithBeatmap(
      gameSetup->BeatMap.get(), gameSetup->BeatmapOverrideTemplate.get(),
      beatmapInstanceSetupCreator->CreateBeatmapInstanceSetup(gameSetup->BeatMap.get()));
  RebuildInteractions();
  co_await rhythmGameHUD->Reset(showSongIntro);
  rhythmGameHUD->Hide();
  gameSetup->GenerateNewPlayId();
  gameController->StartGame();
  rhythmGameHUD->SetShowCentralHUD(true);
  rhythmGameHUD->SetShowPauseButton(true);
  rhythmGameHUD->SetEnableRestartButton(!showSongIntro);
}

void SongStart::RebuildInteractions() {
  beatmapInstance->Refresh();
  mutatorController->RebuildMutators();
  gameInteractionController->CreateInteractions();
  interactionVisualFactory->UpdateVisualChangesForInteractions(gameInteractionController->Interactions());
  gameScoring->InteractionsChanged(gameInteractionController->Interactions());
  gameScoring->ResetScore();
  rhythmGameHUD->MarkScoreDirtyForNextFrame();
  gameController->ResetCompletedInteractions();
  eventBus->Fire(PlayAgainEvent{.HasNewNotes = true});
}

// ---- The calibration has played other music

void SongStart::PostCalibrationRestartSong(const ManualCalibrationRestartSongEvent&) {
  coroutineRunner->StartCoroutine(RestartGameSetupSongTask());
}

Task<> SongStart::RestartGameSetupSongTask() {
  co_await Load();
  beatmapPlayer->SetPlaying(false);
  musicPlayer->PlayNextMusic();
}

}  // namespace lumaro
