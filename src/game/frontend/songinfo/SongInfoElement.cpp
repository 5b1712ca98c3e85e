#include "game/frontend/songinfo/SongInfoElement.h"

#include "game/config/values/SongExtensions.h"
#include "game/frontend/songinfo/SongDifficultyElement.h"
#include "game/frontend/songinfo/SongDownloadProgressElement.h"
#include "game/frontend/songinfo/SongTagElements.h"
#include "game/rhythmgame/equaliser/BaseSongEqualizerElement.h"
#include "game/text/SwayText.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/SongRow.h"
#include "logic/campaign/DeluxeBeatmaps.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

static void Show(const std::vector<Ref<SceneObject>>& objects, bool shown) {
  for (const Ref<SceneObject>& object : objects)
    if (object) object->SetActive(shown);
}

static void Tint(const std::vector<Ref<Graphic>>& graphics, Color colour) {
  for (const Ref<Graphic>& graphic : graphics)
    if (graphic) graphic->SetTint(colour);
}

void SongInfoElement::Setup(const config::BeatmapTemplate& beatmap, bool hideCoverArt) {
  if (!beatmap.Song()) return;
  Setup(*beatmap.Song(), logic::GetBeatmapVariant(&beatmap), hideCoverArt);
  if (!deluxeHasFutureDeluxeVersion.empty()) Show(deluxeHasFutureDeluxeVersion, HasFutureDeluxeVersion(beatmap));
}

void SongInfoElement::Setup(config::SongTemplate& song, config::BeatmapVariant* variant, bool hideCoverArt) {
  DrawnSong = &song;
  if (SongArtwork && !hideCoverArt) SongArtwork->Setup(DrawnSong);
  ShowNames(song);
  ShowTags(song);
  ShowColours(song);
  if (Difficulty) Difficulty->Setup(variant);
  if (row) row->SetLevel(variant && variant->Difficulty() ? variant->Difficulty()->difficulty : 0);
  if (downloadProgress) downloadProgress->Setup(DrawnSong, variant);
  for (const Ref<BaseSongEqualizerElement>& equaliser : audioEqualizerElements) equaliser->Setup(DrawnSong);
  Show(deluxeSongElements, variant && variant->BeatmapType == config::BeatmapVariantType::Promode);
  Show(deluxeHasFutureDeluxeVersion, false);
}

void SongInfoElement::Cleanup() {
  if (SongArtwork) SongArtwork->CleanupArtwork();
}

void SongInfoElement::ShowNames(const config::SongTemplate& song) {
  if (SongName) SongName->SetLoc(song.SongTitleLoc());
  if (ArtistName) ArtistName->SetLoc(song.SongArtistLoc());
  if (!face) return;
  face->SetText(Lang::Tran(song.SongTitleLoc()));
  face->SetDetail(Lang::Tran(song.SongArtistLoc()));
}

bool SongInfoElement::GenreTagsToShowPredicate(const config::SongTag* tag) {
  const config::SongGenreTemplate* genre = logic::GetGenreTemplate(tag);
  return genre && genre->showInSongCollectionList;
}

void SongInfoElement::ShowTags(const config::SongTemplate& song) {
  if (!songTagElements) return;
  std::vector<config::SongTag*> tags;
  for (config::SongTag* tag : song.GenreTags())
    if (GenreTagsToShowPredicate(tag)) tags.push_back(tag);
  songTagElements->Setup(tags);
}

void SongInfoElement::ShowColours(const config::SongTemplate& song) {
  Tint(baseColorTintables, SongExtensions::GetBaseColor(&song));
  Tint(darkColorTintables, SongExtensions::GetDarkColor(&song));
  Tint(fxColorTintables, SongExtensions::GetVFXColor(&song));
}

bool SongInfoElement::HasFutureDeluxeVersion(const config::BeatmapTemplate& beatmap) const {
  if (!deluxeBeatmaps || logic::GetBeatmapType(&beatmap) != config::BeatmapVariantType::Regular) return false;
  return featureFlags->DeluxeModeEnabled() && deluxeBeatmaps->IsDeluxeFeatureUnlocked() &&
         deluxeBeatmaps->GetDeluxeVersion(&beatmap);
}

}  // namespace lumaro
