#include "game/rhythmgame/music/MusicPlayer.h"

#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "game/rhythmgame/music/PlaybackSpeed.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

static constexpr auto kMusicChannel = "Audio";

namespace {

// Checks the list again after each call, because a listener can add and remove others.
template <class T>
void Announce(std::vector<MusicPlayer::StateChangeListener<T>>& listeners, T state) {
  for (std::size_t i = 0; i < listeners.size(); ++i) {
    const MusicPlayer::StateChangeListener<T> listener = listeners[i];
    if (listener.StateToListenFor != state) continue;
    if (listener.ListenerType == MusicPlayer::eStateListenerType::OneOff)
      listeners.erase(listeners.begin() + static_cast<std::ptrdiff_t>(i--));
    if (listener.Callback) listener.Callback(state);
  }
}

template <class T>
void RemoveLast(std::vector<MusicPlayer::StateChangeListener<T>>& listeners, T state,
                MusicPlayer::eStateListenerType type, const Callback<T>& callback) {
  auto last = std::find_if(
      listeners.rbegin(), listeners.rend(), [&](const auto& each) { return each.Matches(state, type, callback); });
  if (last != listeners.rend()) listeners.erase(std::next(last).base());
}

}  // namespace

const config::AudioTemplate* MusicPlayer::Sounds() const { return gameConfig->Data().Audio.get(); }

void MusicPlayer::StartMusicSystem() {
  if (started) return;
  started = true;
  musicSystemPlayingId = audio->PostEvent(
      Sounds() ? Sounds()->MusicSystemStart() : nullptr, audio::Everything, {this, &MusicPlayer::MusicSystemCallback});
  playbackTime->SetMusicPlaybackID(musicSystemPlayingId);
}

void MusicPlayer::StopMusicSystem() {
  if (!started) return;
  started = false;
  for (Ref<MusicPlayerData>* song : {&currentPlayingMusic, &nextPlayingMusic})
    if (*song) std::exchange(*song, nullptr)->Unload();
  if (Sounds() && Sounds()->ResetMusicSwitch) audio->PostSwitch(Sounds()->ResetMusicSwitch.get());
  audio->PostEvent("GLOBAL_SYSTEM_KILL");
}

void MusicPlayer::PrepareNextMusic(Ptr<config::SongTemplate> songTemplate, bool playImmediately,
                                   Callback<MusicPlayerDataLoadResult> onComplete) {
  if (!songTemplate) return;
  Logger::LogCh(kMusicChannel, Concat("MusicPlayer::PrepareNextMusic songTemplate:", songTemplate->idLabel,
                                      " playImmediately:", playImmediately));
  runner->StartCoroutine(PrepareNextMusicCoroutine(songTemplate, playImmediately, std::move(onComplete)));
}

Task<> MusicPlayer::PrepareNextMusicCoroutine(
    Ptr<config::SongTemplate> songTemplate, bool playImmediately, Callback<MusicPlayerDataLoadResult> onComplete) {
  Logger::LogCh(kMusicChannel, Concat("MusicPlayer::PrepareNextMusicCoroutine songTemplate:", songTemplate->idLabel,
                                      " playImmediately:", playImmediately));
  using Behaviour = MusicPlayerData::AfterLoadBehaviour;
  Ref<MusicPlayerData> mine = container->Create<MusicPlayerData>(songTemplate);
  const Ref<MusicPlayerData> replaced = std::exchange(nextPlayingMusic, mine);
  if (replaced) replaced->SetAfterLoadBehaviour(Behaviour::NOTHING);
  const int forgottenBefore = forgotten;

  Completion<MusicPlayerDataLoadResult> loaded;
  mine->Load(playImmediately ? Behaviour::PLAY : Behaviour::NOTHING,
             {this, [loaded](MusicPlayerDataLoadResult how) mutable { loaded.Set(std::move(how)); }});
  const MusicPlayerDataLoadResult result = co_await loaded;
  if (replaced) replaced->Unload();  // not earlier, because both may have the same sound bank

  if (playImmediately) {
    if (!result.Success) {
      Logger::WarnCh(kMusicChannel, Concat("PrepareNextMusicCoroutine not playingImmediately because of load error:",
                                           result.Error.empty() ? "UNKNOWN" : result.Error));
    } else if (nextPlayingMusic != mine) {
      Logger::WarnCh(
          kMusicChannel,
          Concat("PrepareNextMusicCoroutine not playing because another song has been requested to play. Unloading:",
                 songTemplate->idLabel));
    } else if (forgotten != forgottenBefore) {
      nextPlayingMusic = nullptr;
    } else if (!IsMusicPlaying(songTemplate.get())) {
      PlayNextMusic();
    } else {
      Logger::WarnCh(
          kMusicChannel, "PrepareNextMusicCoroutine not playingImmediately because we're already playing this song");
      // It rests if a song that is not on the device was chosen in between.
      if (Sounds()) audio->PostEvent(Sounds()->AudioIsDownloadedStateTrigger());
    }
  }
  if (mine != nextPlayingMusic && mine != currentPlayingMusic) mine->Unload();
  if (onComplete) onComplete(result);
}

void MusicPlayer::PlayNextMusic() {
  Logger::LogCh(
      kMusicChannel,
      Concat("MusicPlayer::PlayNextMusic",
             currentPlayingMusic ? Concat(" Stopping Song ", currentPlayingMusic->SongTemplate().idLabel)
                                 : " No currentPlayingMusic",
             nextPlayingMusic ? Concat(" Starting Song ", nextPlayingMusic->SongTemplate().idLabel)
                              : " No nextPlayingMusic"));
  if (currentPlayingMusic) currentPlayingMusic->Unload();
  currentPlayingMusic = std::exchange(nextPlayingMusic, nullptr);
  if (!currentPlayingMusic) return;
  currentPlayingMusic->Play();
  playbackTime->CurrentPlayingMusicFileSourceID = currentPlayingMusic->SongTemplate().MusicFileSourceID;
}

void MusicPlayer::StopCurrentMusic() {
  ForgetNextMusic();
  if (Sounds()) {
    audio->PostEvent(Sounds()->MainMenuSongChangeSilence());
    if (Sounds()->ResetMusicSwitch) audio->PostSwitch(Sounds()->ResetMusicSwitch.get());
  }
  if (currentPlayingMusic) currentPlayingMusic->Unload();
  currentPlayingMusic = nullptr;
}

void MusicPlayer::SetMusicToTime(int time) {
  Logger::LogCh(kMusicChannel, Concat("SetMusicToTime: ", time));
  const noxaudio::AudioTrigger* start = Sounds() ? Sounds()->MusicSystemStart() : nullptr;
  const noxaudio::AudioEvent* event = start ? start->audioEvent() : nullptr;
  if (!event || !event->soundEvent) return;
  if (audio::Seek(event->soundEvent->eventId, NoxAudio::EngineId(*audio->Emitter()), time, /*snapToMarker=*/false,
                  musicSystemPlayingId) != audio::Result::Success)
    return;
  playbackTime->SeekToTime(time);
}

void MusicPlayer::CheckForMusicPlaybackStateChange() { playbackTime->MarkPlayStateDirty(); }

void MusicPlayer::ListenForMusicPlayerStateChange(
    eMusicState state, eStateListenerType listenerType, const Callback<eMusicState>& callback) {
  musicPlayerStateChangeListeners.push_back({state, listenerType, callback});
}

void MusicPlayer::StopListeningForMusicPlayerStateChange(
    eMusicState state, eStateListenerType listenerType, const Callback<eMusicState>& callback) {
  RemoveLast(musicPlayerStateChangeListeners, state, listenerType, callback);
}

void MusicPlayer::ListenForSoundCallback(
    audio::Kind kind, eStateListenerType listenerType, const Callback<audio::Kind>& callback) {
  soundMusicCallbackListeners.push_back({kind, listenerType, callback});
}

void MusicPlayer::StopListeningForSoundCallback(
    audio::Kind kind, eStateListenerType listenerType, const Callback<audio::Kind>& callback) {
  RemoveLast(soundMusicCallbackListeners, kind, listenerType, callback);
}

void MusicPlayer::StopListeningForBeat(const Callback<>& callback) {
  auto first = std::find(beatListeners.begin(), beatListeners.end(), callback);
  if (first != beatListeners.end()) beatListeners.erase(first);
}

void MusicPlayer::ClearAllListeners() {
  musicPlayerStateChangeListeners.clear();
  soundMusicCallbackListeners.clear();
}

void MusicPlayer::MusicSystemCallback(const audio::CallbackInfo& info) {
  Announce(soundMusicCallbackListeners, info.kind);
  if (info.kind == audio::MusicBeat) {
    for (std::size_t i = 0; i < beatListeners.size(); ++i)
      if (const Callback<> listener = beatListeners[i]) listener();
  } else if (info.kind == audio::MusicUserCue) {
    OnUserCue(info.cue);
  } else if (info.kind == audio::MusicSyncPoint && playbackTime->IsSeeking()) {
    playbackTime->SeekComplete();
  }
}

void MusicPlayer::OnUserCue(std::string_view cue) {
  static constexpr std::pair<std::string_view, eMusicState> kParts[] = {
      {"GAME_START", eMusicState::Game},
      {"GACH_START", eMusicState::Gacha},
      {"PREV_START", eMusicState::Preview},
      {"RESU_START", eMusicState::Results},
      {"GLUE_START", eMusicState::Glue}};
  playbackTime->SyncToAudioEngine();
  for (const auto& [name, part] : kParts)
    if (name == cue) musicState = part;
  Announce(musicPlayerStateChangeListeners, musicState);
}

bool MusicPlayer::IsMusicPlaying(const config::SongTemplate* songTemplate) const {
  return currentPlayingMusic && songTemplate && currentPlayingMusic->SongTemplate().id == songTemplate->id;
}

config::SongTemplate* MusicPlayer::CurrentPlayingSongTemplate() const {
  return currentPlayingMusic ? &currentPlayingMusic->SongTemplate() : nullptr;
}

void MusicPlayer::SetMusicPreviewEnabled(bool enabled) {
  if (Sounds()) audio->PostEvent(enabled ? Sounds()->MusicPreviewEnabled() : Sounds()->MusicPreviewDisabled());
}

float MusicPlayer::GetPlaybackSpeed() const { return playbackSpeed->GetPlaybackSpeed(); }
void MusicPlayer::IncreasePlaybackSpeed() {
  if (Sounds()) audio->PostEvent(Sounds()->PlaybackSpeedIncrease());
}
void MusicPlayer::DecreasePlaybackSpeed() {
  if (Sounds()) audio->PostEvent(Sounds()->PlaybackSpeedDecrease());
}

}  // namespace lumaro
