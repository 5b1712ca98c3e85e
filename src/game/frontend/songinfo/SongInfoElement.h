#pragma once
#include "data/Ptr.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config.fwd.h"

namespace lumaro {

class BaseSongEqualizerElement;
class Face;
class SongArtworkElement;
class SongDifficultyElement;
class SongDownloadProgressElement;
class SongRow;
class SongTagElements;
class SwayText;

// Shows a song, wherever one is shown: it fills whichever of its parts a template has. Whether the song is owned, new
// or locked is for the screen around it to say. Ready-made: Managed/song/SongInfoRow and Managed/song/SongInfoCard.
//   songInfo->Setup(beatmap);
class SongInfoElement final : public UIElement {
 public:
  void Setup(const config::BeatmapTemplate& beatmap, bool hideCoverArt = false);
  void Setup(config::SongTemplate& song, config::BeatmapVariant* variant, bool hideCoverArt = false);
  void Cleanup();  // lets go of the cover
  static bool GenreTagsToShowPredicate(const config::SongTag* tag);

  Ptr<config::SongTemplate> DrawnSong;

 private:
  void ShowNames(const config::SongTemplate& song);
  void ShowTags(const config::SongTemplate& song);
  void ShowColours(const config::SongTemplate& song);
  bool HasFutureDeluxeVersion(const config::BeatmapTemplate& beatmap) const;

  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps{optional};
  Inject<logic::FeatureFlags> featureFlags{optional};

  Ref<SongArtworkElement> SongArtwork;
  Ref<SwayText> SongName, ArtistName;
  Ref<Face> face;    // of a widget that says title and artist itself
  Ref<SongRow> row;  // and shows how hard the song is
  Ref<SongDifficultyElement> Difficulty;
  Ref<SongDownloadProgressElement> downloadProgress;
  Ref<SongTagElements> songTagElements;
  std::vector<Ref<Graphic>> baseColorTintables, darkColorTintables, fxColorTintables;
  std::vector<Ref<BaseSongEqualizerElement>> audioEqualizerElements;
  std::vector<Ref<SceneObject>> deluxeSongElements;            // shown for a deluxe chart
  std::vector<Ref<SceneObject>> deluxeHasFutureDeluxeVersion;  // for a usual one that has a deluxe chart to earn

 public:
  using Self = SongInfoElement;
  using Authored =
      Fields<Component, &Self::SongArtwork, &Self::SongName, &Self::ArtistName, &Self::face, &Self::row,
             &Self::Difficulty, &Self::downloadProgress, &Self::songTagElements, &Self::baseColorTintables,
             &Self::darkColorTintables, &Self::fxColorTintables, &Self::audioEqualizerElements,
             &Self::deluxeSongElements, &Self::deluxeHasFutureDeluxeVersion>;
};

}  // namespace lumaro
