#include "game/ui/loading/LoadingScreenDataProvider.h"

#include "game/config/values/SongExtensions.h"
#include "model/config/beatmaps.h"

namespace lumaro {

LoadingScreenDataProvider LoadingScreenDataProvider::CreateForBeatmap(Ptr<config::BeatmapTemplate> beatmap) {
  LoadingScreenDataProvider data;
  data.beatmap = std::move(beatmap);
  return data;
}

config::SongTemplate* LoadingScreenDataProvider::Song() const { return beatmap ? beatmap->Song() : nullptr; }

Color LoadingScreenDataProvider::GradientBaseColor() const {
  return Song() ? SongExtensions::GetColorGradient(Song()).Evaluate(0.07f) : Color();
}

Color LoadingScreenDataProvider::GradientDarkColor() const {
  return Song() ? SongExtensions::GetColorGradient(Song()).Evaluate(0.58f) : Color();
}

}  // namespace lumaro
