#include "game/frontend/songinfo/carousel/SongCarouselMirrorBehaviour.h"

#include "game/app/events/AutoDetach.h"
#include "game/frontend/songinfo/SmoothSwitchSongElement.h"
#include "game/frontend/songinfo/SongBackgroundElement.h"
#include "game/ui/widgets/ProgressBar.h"

namespace lumaro {

void SongCarouselMirrorBehaviour::OnInjected() {
  if (!setupViewOnInitialiseBeatmap) return;
  AutoSignalDetach::Add(
      *initialiseMusic,
      {this,
       [this](const SongCarouselInitialiseMusicEvent& event) {
         if (event.Beatmap) Show(*event.Beatmap, /*instant=*/true);
       }},
      *this);
}

void SongCarouselMirrorBehaviour::Show(config::BeatmapTemplate& beatmap, bool instant) {
  tile->Setup(&beatmap, instant);
  if (songBackgroundElement)
    songBackgroundElement->ShowGradientOf(beatmap, instant ? 0 : animateBackgroundGradientDuration);
}

void SongCarouselMirrorBehaviour::OnUpdate() {
  if (!model || !model->LastBeatmapSet) return;
  const bool instant = std::exchange(isStale, false);
  if (instant || followed != model->LastBeatmapSet) {
    followed = model->LastBeatmapSet;
    Show(*followed, instant);
  }
  if (!timeProgressElement || model->LastBeatmapDurationSecs <= 0) return;
  const double passed = FrameClock::Current().Time() - model->LastBeatmapSetTimeSecs;
  timeProgressElement->SetValue(std::min(static_cast<float>(passed) / model->LastBeatmapDurationSecs, 1.0f));
}

}  // namespace lumaro
