#include "game/frontend/songinfo/SongInfoElement.h"

#include "game/config/values/Colours.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/songinfo/SmoothSwitchSongArtworkElement.h"
#include "game/frontend/songinfo/SongDifficultyElement.h"
#include "game/frontend/songinfo/SongDownloadProgressElement.h"
#include "game/frontend/songinfo/SongTagElements.h"
#include "game/frontend/songinfo/TotaliserEvent_SongEventInfoElement.h"
#include "game/rhythmgame/music/BaseSongEqualizerElement.h"
#include "game/text/SwayText.h"
#include "game/ui/images/ContextImages.h"
#include "game/ui/images/GradientExtension.h"
#include "game/ui/images/SongArtworkElement.h"
#include "game/ui/shapes/GradientCore.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/SongRow.h"
#include "logic/campaign/songs/DeluxeBeatmaps.h"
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
  if (totaliserEventSongEventInfoElement) totaliserEventSongEventInfoElement->Setup(beatmap);
}

void SongInfoElement::Setup(config::SongTemplate& song, config::BeatmapVariant* variant, bool hideCoverArt) {
  DrawnSong = &song;
  if (!hideCoverArt) ShowCover();
  ShowNames(song);
  ShowTags(song);
  ShowColours(song);
  if (Difficulty) Difficulty->Setup(variant);
  if (row) row->SetLevel(variant && variant->Difficulty() ? variant->Difficulty()->difficulty : 0);
  if (downloadProgress) downloadProgress->Setup(DrawnSong, variant);
  for (const Ref<BaseSongEqualizerElement>& equaliser : audioEqualizerElements) equaliser->Setup(DrawnSong);
  ShowType(variant);
}

void SongInfoElement::PreloadImage(config::SongTemplate* song) {
  if (!SmoothSwitchSongArtwork)
    return Logger::ErrorCh("UI", 0, "SongInfoElement cannot preload image without a SmoothSwitchSongArtwork");
  SmoothSwitchSongArtwork->Preload(song);
}

void SongInfoElement::Cleanup() {
  if (SongArtwork) SongArtwork->CleanupArtwork();
}

void SongInfoElement::ShowCover() {
  if (SmoothSwitchSongArtwork) SmoothSwitchSongArtwork->Setup(DrawnSong);
  if (SongArtwork) SongArtwork->Setup(DrawnSong);
  if (SongArtworkImage) SongArtworkImage->SetImage({.songTemplate = DrawnSong});
}

void SongInfoElement::ShowType(const config::BeatmapVariant* variant) {
  const bool isDeluxe = variant && variant->BeatmapType == config::BeatmapVariantType::Promode;
  Show(deluxeSongElements, isDeluxe);
  Show(deluxeHasFutureDeluxeVersion, false);
  if (!typeState) return;
  typeState->SetStateActive(SongTypeElementState::State::IsRegular, !isDeluxe);
  typeState->SetStateActive(SongTypeElementState::State::IsDeluxe, isDeluxe);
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
  if (!songTagElements && !songTagElement) return;
  std::vector<config::SongTag*> tags;
  for (config::SongTag* tag : song.GenreTags())
    if (GenreTagsToShowPredicate(tag)) tags.push_back(tag);
  if (songTagElements) songTagElements->Setup(tags);
  if (songTagElement && !tags.empty()) songTagElement->Setup(tags.front());
}

void SongInfoElement::ShowColours(const config::SongTemplate& song) {
  Tint(baseColorTintables, SongExtensions::GetBaseColor(&song));
  Tint(darkColorTintables, SongExtensions::GetDarkColor(&song));
  Tint(fxColorTintables, SongExtensions::GetVFXColor(&song));
  if (const auto* streak = SongExtensions::GetLastStreakConfig(&song); streak && !lastStreakGlowColorTintables.empty())
    Tint(lastStreakGlowColorTintables, GetColorFromHexString(streak->GlowColor));

  if (gradientCores.empty() && gradientExtensions.empty()) return;
  const Gradient gradient = SongExtensions::GetColorGradient(&song);
  const Color top = gradient.Evaluate(0);
  const Color bottom = gradient.Evaluate(1);
  for (const Ref<GradientCore>& core : gradientCores) core->SetGradient(gradient);
  for (const Ref<GradientExtension>& corners : gradientExtensions) corners->SetColours(top, top, bottom, bottom);
}

bool SongInfoElement::HasFutureDeluxeVersion(const config::BeatmapTemplate& beatmap) const {
  if (!deluxeBeatmaps || logic::GetBeatmapType(&beatmap) != config::BeatmapVariantType::Regular) return false;
  return featureFlags->DeluxeModeEnabled() && deluxeBeatmaps->IsDeluxeFeatureUnlocked() &&
         deluxeBeatmaps->GetDeluxeVersion(&beatmap);
}

}  // namespace lumaro
