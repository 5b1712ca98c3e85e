#include "game/rhythmgame/music/BeatmapPlayer.h"

#include "engine/tween/Tweens.h"
#include "game/app/device/DeviceProfile.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/beatmap/BeatmapInstance.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/rhythmgame/music/MusicPlayerPlaybackTime.h"
#include "logic/beatmaps/InteractionDataExtensions.h"

namespace lumaro {

void BeatmapPlayer::OnInjected() {
  visualImpactWatcher = container->Create<BeatVisualImpactWatcher>();
  updater->AddUpdatable(this);
}

void BeatmapPlayer::Setup(const Ref<BeatmapInstance>& beatmap) {
  beatmapInstance = beatmap;
  Reset();
  InitialiseInteractionTimes();
  visualImpactWatcher->Setup(beatmap);
}

void BeatmapPlayer::Reset() {
  SetPlaying(false);
  songTime = 0;
  BeatIndex = -1;
  BeatIndexFloat = -1;
  visualImpactWatcher->Reset();
}

void BeatmapPlayer::SetPlaying(bool playing) {
  Playing = playing;
  rewind.Kill();
}

void BeatmapPlayer::InitialiseInteractionTimes() {
  InteractionsStartTime = 0;
  InteractionsEndTime = DEFAULT_SONG_TIME;
  if (!beatmapInstance || beatmapInstance->InteractionData().empty()) return;
  double first = std::numeric_limits<double>::max(), last = 0;
  for (const auto& interaction : beatmapInstance->InteractionData()) {
    first = std::min(first, logic::GetStartBeatIndex(*interaction));
    last = std::max(last, logic::GetEndBeatIndex(*interaction));
  }
  InteractionsStartTime = first * BeatIndexToSeconds();
  if (!developerSettings->DebugSettings_BeatmappingMode.Value()) InteractionsEndTime = last * BeatIndexToSeconds();
}

void BeatmapPlayer::Update() {
  if (!Playing) return;
  const int previousBeat = BeatIndex;
  UnadjustedSongTime = musicPlaybackTime->MusicSystemPlaybackTimeSeconds();
  songTime = UnadjustedSongTime + deviceProfile->AudioCalibration();
  BeatIndex = GetBeatSetIndex(songTime, 1);
  BeatIndexFloat = TimeAsFraction(songTime);
  eventBus->Fire(BeatManagerSongUpdateEvent{BeatIndexFloat, songTime});
  if (previousBeat < BeatIndex) {
    const float untilNext = (std::floor(BeatIndexFloat) - BeatIndexFloat + 1) * BeatIndexToSeconds();
    const float tempo = SongTemplate() ? SongTemplate()->BPM : 0;
    eventBus->Fire(BeatEvent{BeatIndex, BeatIndexFloat, untilNext, tempo});
    onBeatEvent.Dispatch(BeatIndex, BeatIndexFloat, untilNext, tempo);
  }
  visualImpactWatcher->Update(BeatIndexFloat);
}

// The music is ahead of the notes or behind them by the calibration.
void BeatmapPlayer::SeekMusic(double seconds) {
  const double musicSeconds = std::max(0.0, seconds - deviceProfile->AudioCalibration());
  musicPlayer->SetMusicToTime(TruncToInt(musicSeconds * 1000));
}

void BeatmapPlayer::SkipToTime(float timeInSeconds) {
  SeekMusic(timeInSeconds);
  if (!Playing) songTime = timeInSeconds;  // otherwise Update takes it from the music
  visualImpactWatcher->SkipTo(static_cast<float>(GetBeatSetIndex(timeInSeconds, 1)));
}

double BeatmapPlayer::SkipToEnd(double offsetSeconds) {
  const double time = InteractionsEndTime + offsetSeconds;
  SkipToTime(static_cast<float>(time));
  return time;
}

double BeatmapPlayer::SkipAhead(float amountInSeconds) {
  const double time = songTime + amountInSeconds;
  SkipToTime(static_cast<float>(time));
  return time;
}

Tween BeatmapPlayer::RewindToTime(float newTime, float timeToRewindIn) {
  const float target = std::max(0.f, std::min(static_cast<float>(songTime), newTime));
  rewind = ValueTo({this, [this] { return static_cast<float>(songTime); }},
                   {this, [this](float time) { songTime = time; }}, target, timeToRewindIn);
  return rewind.Ease(EaseKind::InOutBack).Target(this);
}

float BeatmapPlayer::TimeAsFraction(double time) const {
  const float secondsPerBeat = BeatIndexToSeconds();
  return secondsPerBeat > 0 ? static_cast<float>(time / secondsPerBeat) : 0;
}

int BeatmapPlayer::GetBeatSetIndex(double time, int BeatsPerSet) const {
  if (time < 0 || BeatsPerSet == 0) return -1;
  return Div(TruncToInt(std::floor(TimeAsFraction(time))), BeatsPerSet);
}

double BeatmapPlayer::TimeToUpcomingBeat(double time) const {
  return std::ceil(TimeAsFraction(time)) * BeatIndexToSeconds();
}

double BeatmapPlayer::SongTimeInBeats() const {
  const config::SongTemplate* song = SongTemplate();
  return song && song->BPM > 0 ? songTime / (60.0 / song->BPM) : 0;
}

double BeatmapPlayer::FractionThroughBeat(double time) const {
  const float beats = TimeAsFraction(time);
  return beats - std::trunc(beats);
}

float BeatmapPlayer::BeatIndexToSeconds() const { return beatmapInstance ? beatmapInstance->BeatIndexToSeconds() : 0; }
float BeatmapPlayer::SecondsToBeatIndex() const { return beatmapInstance ? beatmapInstance->SecondsToBeatIndex() : 0; }

config::BeatmapTemplate* BeatmapPlayer::BeatmapTemplate() const {
  return beatmapInstance ? beatmapInstance->BeatmapTemplate().get() : nullptr;
}
config::SongTemplate* BeatmapPlayer::SongTemplate() const {
  return beatmapInstance ? beatmapInstance->SongTemplate().get() : nullptr;
}

}  // namespace lumaro
