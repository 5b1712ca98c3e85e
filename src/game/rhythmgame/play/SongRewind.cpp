#include "game/rhythmgame/play/SongRewind.h"

#include "core/text/Decimals.h"
#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

Task<> SongRewind::RewindToTime(float timeToRewindTo, float timeToTake) {
  Completion<> done;
  beatmapPlayer->RewindToTime(timeToRewindTo, timeToTake, {this, [done]() mutable { done.Set(); }});
  co_await done;
}

Task<> SongRewind::RewindAndResumeAtTime(float timeToResumeAt, float timeToRewindIn, bool resetVisibleNotes) {
  const std::string call = Concat(
      "GameController::RewindAndResumeAtTime(", Decimals(timeToResumeAt, 2), ", ", Decimals(timeToRewindIn, 2), ")");
  Logger::LogCh("Audio", call);
  GameController::StateType state = gameController->CurrentState();
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayMusicRewindStart()});
  co_await RewindToTime(timeToResumeAt, timeToRewindIn);
  if (gameController->CurrentState() != state) co_return;

  if (resetVisibleNotes) ResetVisibleNotesFrom(timeToResumeAt);
  Completion<> musicIsThere;
  musicPlayer->ListenForSoundCallback(
      audio::MusicSyncPoint, MusicPlayer::eStateListenerType::OneOff,
      {this, [musicIsThere](audio::Kind) mutable { musicIsThere.Set(); }});
  beatmapPlayer->SkipToTime(timeToResumeAt);
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayMusicRewindEnd()});
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayUnpause()});

  // The song continues even if the music never reports its position.
  for (float waited = 0; !musicIsThere.Done() && waited < GameController::kLongestWaitForCue;
       waited += FrameClock::Current().DeltaTime())
    co_await NextFrame();
  if (musicIsThere.Done())
    Logger::LogCh(
        "Audio", call, "Rewind complete, musicPlayer time:", musicPlayerPlaybackTime->MusicSystemPlaybackTimeMS());
  else Logger::WarnCh("Audio", "No sync point after a seek to", timeToResumeAt, "s, the song goes on");
  if (gameController->CurrentState() == state) gameController->SetState(GameController::StateType::Playing);
}

// Notes that were judged before songTime are not played again and keep their judgement.
void SongRewind::ResetVisibleNotesFrom(double songTime) {
  // A copy, because the notes remove themselves from the list.
  for (const Ref<Interaction>& note : std::vector(visibleInteractions->All()))
    if (!note->LogicComplete() || note->Info().StartExecuteTime >= songTime) note->Reset();
}

float SongRewind::TimeToRewindIn() const {
  return gameConfig->Audio->MusicRewindTime > 0 ? gameConfig->Audio->MusicRewindTime : 1;
}

}  // namespace lumaro
