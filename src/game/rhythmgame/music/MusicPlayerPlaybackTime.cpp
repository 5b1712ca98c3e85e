#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"

#include "engine/app/EngineClock.h"
#include "engine/audio/AudioEngine.h"
#include "game/audio/NoxAudio.h"
#include "game/rhythmgame/music/PlaybackSpeed.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"
#include "model/config/sounds.h"

namespace lumaro {

static constexpr float kPlaybackSpeedTolerance = 0.01f;
static constexpr float kDesyncSeconds = 0.06f;
static constexpr float kDesyncEpisodeSeconds = 1;

void MusicPlayerPlaybackTime::OnInjected() {
  positionFromAudioSystemSecs = musicPlaybackTimeSecs = 0;
  lastMusicPositionFromAudioSystemMS = 0;
  updater->AddUpdatable(this);
}

int MusicPlayerPlaybackTime::MusicSystemPlaybackTimeMS() const {
  return TruncToInt(std::floor(musicPlaybackTimeSecs * 1000));
}

void MusicPlayerPlaybackTime::SetMusicPlaybackID(std::uint32_t playingId) {
  musicPlaybackID = playingId;
  SyncToAudioEngine();
}

void MusicPlayerPlaybackTime::SeekToTime(int timeMS) {
  isSeeking = true;
  positionFromAudioSystemSecs = musicPlaybackTimeSecs = static_cast<float>(timeMS) / 1000;
  lastMusicPositionFromAudioSystemMS = timeMS;
}

void MusicPlayerPlaybackTime::SeekComplete() {
  isSeeking = false;
  SyncToAudioEngine();
}

void MusicPlayerPlaybackTime::SyncToAudioEngine() {
  syncNextUpdate = true;
  playStateDirty = true;
  SyncAudioEngineTimeInternal();
}

void MusicPlayerPlaybackTime::SyncAudioEngineTimeInternal() {
  int position = lastMusicPositionFromAudioSystemMS;
  if (audio::SourcePosition(musicPlaybackID, position) != audio::Result::Success) return;
  lastMusicPositionFromAudioSystemMS = position;
  positionFromAudioSystemSecs = musicPlaybackTimeSecs = static_cast<float>(position) / 1000;
}

bool MusicPlayerPlaybackTime::IsAudioEngineMusicPlaying() const {
  const auto& sounds = gameConfig->Data().Audio;
  float playing = 0;
  return sounds && sounds->IsMusicPlayingRtpc &&
         audio->QueryRTPC(sounds->IsMusicPlayingRtpc->rtpcId, audio::Scope::Global, playing) && playing == 1;
}

void MusicPlayerPlaybackTime::CheckForPlayChange() {
  if (!playStateDirty) return;
  const bool playsNow = IsAudioEngineMusicPlaying();
  if (playsNow && !isPlaying) {
    syncNextUpdate = true;
    SyncAudioEngineTimeInternal();
  }
  playStateDirty = false;
  isPlaying = playsNow;
}

void MusicPlayerPlaybackTime::Update() {
  const FrameClock& frame = FrameClock::Current();
  RealTimeAtUpdate = static_cast<float>(frame.RealtimeSinceStartup());
  smoothDeltaTime =
      smoothDeltaTime > 0 ? smoothDeltaTime + (frame.DeltaTime() - smoothDeltaTime) * 0.2f : frame.DeltaTime();
  float diff = 0;
  if (!isSeeking && !IsPausedExternally) {
    CheckForPlayChange();
    if (syncNextUpdate) {
      SyncAudioEngineTimeInternal();
      syncNextUpdate = false;
    } else if (isPlaying) {
      diff = AdvanceAndSteer();
    }
  }
  UpdateDesyncTracking(diff);
}

float MusicPlayerPlaybackTime::AdvanceAndSteer() {
  const auto& settings = *gameConfig->Data().Gameplay;
  const EngineClock& frame = EngineClock::Current();
  float frameDelta = settings.timeSyncUseSmoothDeltaTime ? smoothDeltaTime : frame.DeltaTime();
  // the music continued during the long frame
  if (frame.FrameLength() > frame.maximumDeltaTime) frameDelta = frame.FrameLength();
  const float speed = playbackSpeed->GetPlaybackSpeed();
  const float delta = std::abs(speed - 1) > kPlaybackSpeedTolerance ? frameDelta * speed : frameDelta;
  positionFromAudioSystemSecs += delta;
  musicPlaybackTimeSecs += delta;

  int position = lastMusicPositionFromAudioSystemMS;
  if (audio::SourcePosition(musicPlaybackID, position) == audio::Result::Success &&
      position != lastMusicPositionFromAudioSystemMS) {
    positionFromAudioSystemSecs = static_cast<float>(position) / 1000;
    lastMusicPositionFromAudioSystemMS = position;
  }

  const float diff = positionFromAudioSystemSecs - musicPlaybackTimeSecs;
  if (std::abs(diff) > settings.timeSyncForceSecAtOffsetSeconds && MusicAlignmentSpeedMulti > 0) {
    musicPlaybackTimeSecs = positionFromAudioSystemSecs;
  } else {
    const float rate = diff < 0 ? settings.timeSyncAheadCatchUpSpeed : settings.timeSyncBehindCatchUpSpeed;
    musicPlaybackTimeSecs += delta * diff * rate * MusicAlignmentSpeedMulti;
  }
  return diff;
}

void MusicPlayerPlaybackTime::UpdateDesyncTracking(float diff) {
  if (std::abs(diff) <= kDesyncSeconds) return;
  if (RealTimeAtUpdate > desyncExpTime) ++DesyncedCount;
  desyncExpTime = RealTimeAtUpdate + kDesyncEpisodeSeconds;
}

}  // namespace lumaro
