#pragma once
#include "model/config/beatmaps.h"
#include "model/songconfig.h"

namespace lumaro {

struct ShowPopupWithButtonsEvent;

// Finds the beatmap for a track of the workstation. The track's name is the label of a beatmap variant ("kites"), or
// the number of a song, optionally with a hyphen and more text ("1204-first try"). A beatmap that does not exist yet is
// added to the song database until the game ends.
class FindBeatmapFromTrackName final : public Object {
 public:
  // Returns null when there is no such song; then a popup tells the author.
  config::BeatmapTemplate* GetBeatmap(const std::string& trackName);

 private:
  config::SongTemplate* GetSong(const std::string& trackName) const;
  config::BeatmapVariant* GetBeatmapVariant(const std::string& trackName) const;
  config::BeatmapVariant* CreateVariant(const std::string& trackName, config::SongTemplate& song);
  config::BeatmapTemplate* GetBeatmapFromVariant(config::BeatmapVariant& variant);
  config::BeatmapTemplate* CreateBeatmap(config::BeatmapVariant& variant);

  Inject<config::GameConfig> gameConfig;
  Inject<songconfig::SongConfig> songConfig;
  Inject<Signal<ShowPopupWithButtonsEvent>> popupSignal;
};

}  // namespace lumaro
