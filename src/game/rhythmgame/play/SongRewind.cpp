#include "game/rhythmgame/play/SongRewind.h"

#include "core/text/Decimals.h"
#include "engine/tween/Tween.h"
#include "game/app/device/AudioInfoDataProvider.h"
#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/music/BeatmapPlayer.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/music/PlayAgainEvent.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/VisibleInteractions.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

Task<> SongRewind::RewindToTime(float timeToRewindTo, float timeToTake) {
  co_await beatmapPlayer->RewindToTime(timeToRewindTo, timeToTake).Wait();
}

Task<bool> SongRewind::GoBackTo(float songTime, float timeToTake) {
  const int stateChanges = gameController->StateChanges();
  const std::vector<Ref<Interaction>> held = visibleInteractions->Held();
  visibleInteractions->AllowHandledInteractionsToComplete();
  eventBus->Fire(PlayAgainEvent());
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayMusicRewindStart()});
  co_await RewindToTime(songTime, timeToTake);
  // A held note that has left the screen on the way back is no longer in the list of visible notes. So neither the code
  // below nor the next call would find it.
  for (const Ref<Interaction>& note : held)
    if (!note->HasVisual()) note->Reset();
  if (gameController->StateChanges() != stateChanges) co_return false;
  audioInfo->Refresh();  // during the pause, the player may have switched headphones on or off
  beatmapPlayer->SkipToTime(songTime);
  StartNotesAgainFrom(songTime);
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayMusicRewindEnd()});
  co_return true;
}

// Notes that were judged before songTime are not played again and keep their judgement.
void SongRewind::StartNotesAgainFrom(double songTime) {
  // A copy, because the notes remove themselves from the list.
  for (const Ref<Interaction>& note : std::vector(visibleInteractions->All())) {
    if (note->LogicComplete() && note->Info().StartExecuteTime < songTime) continue;
    note->Reset();
    note->TickVisual(songTime);
  }
}

Task<> SongRewind::RewindAndResumeAtTime(float timeToResumeAt, float timeToRewindIn) {
  const std::string call = Concat(
      "GameController::RewindAndResumeAtTime(", Decimals(timeToResumeAt, 2), ", ", Decimals(timeToRewindIn, 2), ")");
  Logger::LogCh("Audio", call);
  const int stateChanges = gameController->StateChanges();
  if (!co_await GoBackTo(timeToResumeAt, timeToRewindIn)) co_return;

  Completion<> musicIsThere;
  musicPlayer->ListenForSoundCallback(
      audio::MusicSyncPoint, MusicPlayer::eStateListenerType::OneOff,
      {this, [musicIsThere](audio::Kind) mutable { musicIsThere.Set(); }});
  eventBus->Fire(PostAudioTrigger{gameConfig->Audio->GameplayUnpause()});
  // The song continues even if the music never reports its position.
  for (float waited = 0; !musicIsThere.Done() && waited < GameController::kLongestWaitForCue;
       waited += FrameClock::Current().DeltaTime())
    co_await NextFrame();
  if (musicIsThere.Done())
    Logger::LogCh(
        "Audio", call, "Rewind complete, musicPlayer time:", musicPlayerPlaybackTime->MusicSystemPlaybackTimeMS());
  else Logger::WarnCh("Audio", "No sync point after a seek to", timeToResumeAt, "s, the song goes on");
  if (gameController->StateChanges() == stateChanges) gameController->SetState(GameController::StateType::Playing);
}

float SongRewind::TimeToRewindIn() const {
  return gameConfig->Audio->MusicRewindTime > 0 ? gameConfig->Audio->MusicRewindTime : 1;
}

}  // namespace lumaro
