#pragma once
#include "data/ConfigHandle.h"
#include "engine/audio/AudioEngine.h"
#include "game/rhythmgame/music/MusicPlayerData.h"

namespace lumaro {

class MusicPlayerPlaybackTime;
class PlaybackSpeed;

// Plays songs in the menus and in the game. A single event in the audio engine runs for the whole session. The player
// changes its song and its part (the state). The event reports beats, new parts and the end of each seek.
//   musicPlayer->ListenForMusicPlayerStateChange(
//       MusicPlayer::eMusicState::Game, MusicPlayer::eStateListenerType::OneOff, {this, &Song::OnStart});
class MusicPlayer final : public Object {
 public:
  enum class eMusicState { Unknown, Game, Gacha, Preview, Results, Glue };
  enum class eStateListenerType { OneOff, Repeated };  // OneOff: removed after its first call

  template <class T>
  struct StateChangeListener {
    T StateToListenFor{};
    eStateListenerType ListenerType = eStateListenerType::OneOff;
    core::Callback<T> Callback;
    bool Matches(T state, eStateListenerType listenerType, const core::Callback<T>& callback) const {
      return StateToListenFor == state && ListenerType == listenerType && Callback == callback;
    }
  };

  void StartMusicSystem();  // called once per session
  void StopMusicSystem();

  // Loads the next song while the current one plays. With playImmediately, the song starts when it is loaded, unless
  // another one was requested since then.
  void PrepareNextMusic(Ptr<config::SongTemplate> songTemplate, bool playImmediately,
                        Callback<MusicPlayerDataLoadResult> onComplete);
  Task<> PrepareNextMusicCoroutine(Ptr<config::SongTemplate> songTemplate, bool playImmediately,
                                   Callback<MusicPlayerDataLoadResult> onComplete);
  void PlayNextMusic();  // replaces the current song with the prepared one
  void StopCurrentMusic();
  void ForgetNextMusic() { ++forgotten; }  // the song that would play as soon as it has loaded

  void SetMusicToTime(int time);  // milliseconds; MusicSyncPoint is sent when the music has reached this time
  void CheckForMusicPlaybackStateChange();

  // A listener is only called for the given state or kind. The Stop functions remove the last listener with the same
  // arguments.
  void ListenForMusicPlayerStateChange(eMusicState state, eStateListenerType listenerType,
                                       const Callback<eMusicState>& callback);
  void StopListeningForMusicPlayerStateChange(
      eMusicState state, eStateListenerType listenerType, const Callback<eMusicState>& callback);
  void ListenForSoundCallback(audio::Kind kind, eStateListenerType listenerType, const Callback<audio::Kind>& callback);
  void StopListeningForSoundCallback(audio::Kind kind, eStateListenerType listenerType,
                                     const Callback<audio::Kind>& callback);
  void ListenForBeat(const Callback<>& callback) { beatListeners.push_back(callback); }
  void StopListeningForBeat(const Callback<>& callback);
  void ClearAllListeners();  // except the listeners for beats

  bool IsMusicPlaying(const config::SongTemplate* songTemplate) const;
  config::SongTemplate* CurrentPlayingSongTemplate() const;
  eMusicState MusicState() const { return musicState; }
  void SetMusicPreviewEnabled(bool enabled);
  float GetPlaybackSpeed() const;
  void IncreasePlaybackSpeed();
  void DecreasePlaybackSpeed();

 private:
  void MusicSystemCallback(const audio::CallbackInfo& info);
  void OnUserCue(std::string_view cue);
  const config::AudioTemplate* Sounds() const;  // null if the configuration has no sounds

  Inject<NoxAudio> audio;
  Inject<DiContainer> container;
  Inject<ICoroutineRunner> runner;
  Inject<PlaybackSpeed> playbackSpeed;
  Inject<MusicPlayerPlaybackTime> playbackTime;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;

  Ref<MusicPlayerData> currentPlayingMusic;
  Ref<MusicPlayerData> nextPlayingMusic;
  int forgotten = 0;  // the number of calls of ForgetNextMusic
  audio::PlayingId musicSystemPlayingId = 0;
  eMusicState musicState = eMusicState::Unknown;
  std::vector<StateChangeListener<eMusicState>> musicPlayerStateChangeListeners;
  std::vector<StateChangeListener<audio::Kind>> soundMusicCallbackListeners;
  std::vector<Callback<>> beatListeners;
  bool started = false;
};

}  // namespace lumaro
