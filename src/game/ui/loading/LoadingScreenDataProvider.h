#pragma once
#include "core/math/Color.h"
#include "data/Ptr.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

// Says what is being loaded: a song, or nothing in particular.
class LoadingScreenDataProvider {
 public:
  static LoadingScreenDataProvider CreateForBeatmap(Ptr<config::BeatmapTemplate> beatmap);

  const Ptr<config::BeatmapTemplate>& Beatmap() const { return beatmap; }
  config::SongTemplate* Song() const;
  bool HasGradientValues() const { return Song(); }
  Color GradientBaseColor() const;  // white without a song
  Color GradientDarkColor() const;

 private:
  Ptr<config::BeatmapTemplate> beatmap;
};

}  // namespace lumaro
