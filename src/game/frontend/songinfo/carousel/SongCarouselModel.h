#pragma once
#include "core/time/FrameClock.h"
#include "data/Ptr.h"
#include "model/config/beatmaps.h"

namespace lumaro {

struct SongCarouselSetMusicEvent {
  Ptr<config::BeatmapTemplate> Beatmap;
  float DurationOnSongSecs = 0;  // 0: no time limit
};
// Null if the carousel has no songs.
struct SongCarouselInitialiseMusicEvent {
  Ptr<config::BeatmapTemplate> Beatmap;
};

// Remembers the song that a carousel played last, for a SongCarouselMirrorBehaviour that is shown later.
class SongCarouselModel final : public Object {
 public:
  Ptr<config::BeatmapTemplate> LastBeatmapSet;
  double LastBeatmapSetTimeSecs = 0;
  float LastBeatmapDurationSecs = 0;

  void OnInjected() override { setMusic->Add(this, &SongCarouselModel::OnSongChanged); }

 private:
  void OnSongChanged(const SongCarouselSetMusicEvent& event) {
    LastBeatmapSet = event.Beatmap;
    if (event.DurationOnSongSecs <= 0) return;
    LastBeatmapSetTimeSecs = FrameClock::Current().Time();
    LastBeatmapDurationSecs = event.DurationOnSongSecs;
  }

  Inject<Signal<SongCarouselSetMusicEvent>> setMusic;
};

}  // namespace lumaro
