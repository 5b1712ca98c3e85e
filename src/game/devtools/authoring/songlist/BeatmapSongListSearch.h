#pragma once
#include "model/config/beatmaps.h"
#include "model/songconfig.h"

namespace lumaro {

// Finds beatmap variants by the artist or title of their song, or by their own label. Letter case does not matter.
class BeatmapSongListSearch final : public Object {
 public:
  using Variants = std::vector<config::BeatmapVariant*>;

  const Variants& SongsToPlay() const { return songsToPlay; }
  void SetSongsToPlay(Variants variants);  // what is searched; at first the beatmaps under work
  // Each variant once: those found by artist come first, then those by title. A blank text finds all.
  Variants FindSongsContainingText(std::string_view text, bool checkIdLabel);
  static Variants CreateSafeList(const Variants& originalList);  // only those whose song has a title
  void CacheSongs();                                             // after the texts of the songs have changed

  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<songconfig::SongConfig> songConfig;
  Variants songsToPlay;
  OrderedMap<std::string, Variants> artistsBeatmaps, titlesBeatmaps;
  OrderedMap<std::string, config::BeatmapVariant*> IdLabelVariant;
};

}  // namespace lumaro
