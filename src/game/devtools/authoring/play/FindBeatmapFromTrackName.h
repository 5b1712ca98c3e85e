#pragma once
#include "model/config/beatmaps.h"
#include "model/songconfig.h"

namespace lumaro {

struct ShowPopupWithButtonsEvent;

// Finds the beatmap of a workstation's track. The track is called like a beatmap variant ("kites"), or by the number of
// its song, alone or before a hyphen ("1204-first try"). What the catalogue lacks is added to it until the game ends.
class FindBeatmapFromTrackName final : public Object {
 public:
  config::BeatmapTemplate* GetBeatmap(
      const std::string& trackName);  // none: there is no such song, and a popup says so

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
