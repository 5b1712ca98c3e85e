#pragma once
#include "model/config/beatmaps.h"
#include "model/songconfig.h"

namespace lumaro {

// Finds beatmap variants by the artist or the title of their song, or by their own label. Upper and lower case are
// equal.
class BeatmapSongListSearch final : public Object {
 public:
  using Variants = std::vector<config::BeatmapVariant*>;

  const Variants& SongsToPlay() const { return songsToPlay; }
  void SetSongsToPlay(Variants variants);  // the variants to search; at first those that authors are writing
  // Returns each variant only once: first those found by artist, then those found by title. A blank text finds all.
  Variants FindSongsContainingText(std::string_view text, bool checkIdLabel);
  static Variants CreateSafeList(const Variants& originalList);  // removes variants whose song has no title
  void CacheSongs();                                             // call this after the texts of the songs have changed

  void OnInjected() override;

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<songconfig::SongConfig> songConfig;
  Variants songsToPlay;
  OrderedMap<std::string, Variants> artistsBeatmaps, titlesBeatmaps;
  OrderedMap<std::string, config::BeatmapVariant*> IdLabelVariant;
};

}  // namespace lumaro
