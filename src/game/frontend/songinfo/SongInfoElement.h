#pragma once
#include "data/Ptr.h"
#include "engine/scene/Authored.h"
#include "engine/scene/Component.h"
#include "game/ui/UIElement.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"
#include "logic/Systems.h"

namespace lumaro {

class BaseSongEqualizerElement;
class DynamicContextImage;
class Face;
class GradientCore;
class GradientExtension;
class SmoothSwitchSongArtworkElement;
class SongArtworkElement;
class SongDifficultyElement;
class SongDownloadProgressElement;
class SongRow;
class SongTagElement;
class SongTagElements;
class SwayText;
class TotaliserEvent_SongEventInfoElement;

class SongTypeElementState final : public FlowMultiToggle {
 public:
  enum class State { IsRegular, IsDeluxe };
  using Authored = Fields<FlowMultiToggle>;

 protected:
  std::vector<std::string_view> GetFixedStates() const override { return {"IsRegular", "IsDeluxe"}; }
};

// Shows a song. All screens use it. All its parts are optional in the template. The screen itself shows whether the
// song is owned, new or locked. Templates: Managed/song/SongInfoRow and Managed/song/SongInfoCard.
class SongInfoElement final : public UIElement {
 public:
  void Setup(const config::BeatmapTemplate& beatmap, bool hideCoverArt = false);
  void Setup(config::SongTemplate& song, config::BeatmapVariant* variant, bool hideCoverArt = false);
  void PreloadImage(config::SongTemplate* song);  // loads the cover, so that Setup() for this song shows it at once
  void Cleanup();                                 // releases the cover

  static bool GenreTagsToShowPredicate(const config::SongTag* tag);

  Ptr<config::SongTemplate> DrawnSong;

 private:
  void ShowCover();
  void ShowNames(const config::SongTemplate& song);
  void ShowTags(const config::SongTemplate& song);
  void ShowColours(const config::SongTemplate& song);
  void ShowType(const config::BeatmapVariant* variant);
  bool HasFutureDeluxeVersion(const config::BeatmapTemplate& beatmap) const;

  Inject<logic::DeluxeBeatmaps> deluxeBeatmaps{optional};
  Inject<logic::FeatureFlags> featureFlags{optional};

  Ref<SmoothSwitchSongArtworkElement> SmoothSwitchSongArtwork;
  Ref<SongArtworkElement> SongArtwork;
  Ref<DynamicContextImage> SongArtworkImage;
  Ref<SwayText> SongName, ArtistName;
  Ref<Face> face;    // set if the element is a Face, which shows title and artist itself
  Ref<SongRow> row;  // set if the element is a SongRow, which shows the difficulty itself
  Ref<SongDifficultyElement> Difficulty;
  Ref<SongDownloadProgressElement> downloadProgress;
  Ref<SongTagElements> songTagElements;
  Ref<SongTagElement> songTagElement;  // shows only the first genre
  std::vector<Ref<GradientCore>> gradientCores;
  std::vector<Ref<GradientExtension>> gradientExtensions;
  std::vector<Ref<Graphic>> baseColorTintables, darkColorTintables, fxColorTintables, lastStreakGlowColorTintables;
  std::vector<Ref<BaseSongEqualizerElement>> audioEqualizerElements;
  std::vector<Ref<SceneObject>> deluxeSongElements;  // shown for a deluxe beatmap
  std::vector<Ref<SceneObject>>
      deluxeHasFutureDeluxeVersion;  // shown for a standard beatmap whose deluxe version the player can still earn
  Ref<SongTypeElementState> typeState;
  Ref<TotaliserEvent_SongEventInfoElement> totaliserEventSongEventInfoElement;  // can be null

 public:
  using Self = SongInfoElement;
  using Authored =
      Fields<Component, &Self::SmoothSwitchSongArtwork, &Self::SongArtwork, &Self::SongArtworkImage, &Self::SongName,
             &Self::ArtistName, &Self::face, &Self::row, &Self::Difficulty, &Self::downloadProgress,
             &Self::songTagElements, &Self::songTagElement, &Self::gradientCores, &Self::gradientExtensions,
             &Self::baseColorTintables, &Self::darkColorTintables, &Self::fxColorTintables,
             &Self::lastStreakGlowColorTintables, &Self::audioEqualizerElements, &Self::deluxeSongElements,
             &Self::deluxeHasFutureDeluxeVersion, &Self::typeState, &Self::totaliserEventSongEventInfoElement>;
};

}  // namespace lumaro
