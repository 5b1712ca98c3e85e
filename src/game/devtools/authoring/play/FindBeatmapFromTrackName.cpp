/*
 * Turns a track name into a beatmap, and fills gaps in the song database on the way. The name is
 * looked up as a variant's label first and as a song number second. A missing variant is created,
 * and then a beatmap of the song is found, repointed or created for it. New rows go into the same
 * tables that are searched, so a later call with the same name finds them.
 */
#include "game/devtools/authoring/play/FindBeatmapFromTrackName.h"

#include "core/text/Ascii.h"
#include "core/text/CharUtils.h"
#include "core/text/ParseNumber.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "model/beatmapsconfig.h"
#include "model/config/game.h"
#include "model/config/interface.h"

namespace lumaro {

// Counts up from first until no row has the id: with 123 and 124 taken, a search from 123 returns
// 125.
template <class Row>
static std::uint32_t FreeId(const Table<Row>& table, std::uint32_t first) {
  while (table.ById(first)) ++first;
  return first;
}

config::BeatmapTemplate* FindBeatmapFromTrackName::GetBeatmap(const std::string& trackName) {
  config::BeatmapVariant* variant = GetBeatmapVariant(trackName);
  config::SongTemplate* song = variant && variant->Song() ? variant->Song() : GetSong(trackName);
  if (!song) {
    ShowPopupWithButtonsEvent popup;
    popup.PrefabAsset = gameConfig->UIConfig->Screens->PopupScreen();
    popup.Title = "Song ID not valid";
    popup.Description = "Not a valid SongId, restart game and try a different id.";
    popup.ButtonA.Text = "Ok";
    popupSignal->Dispatch(popup);
    return nullptr;
  }
  if (!variant) variant = CreateVariant(trackName, *song);
  return GetBeatmapFromVariant(*variant);
}

config::SongTemplate* FindBeatmapFromTrackName::GetSong(const std::string& trackName) const {
  // "1204-first try" is cut to "1204". Without a hyphen, find returns npos and substr keeps the
  // whole name.
  const std::string_view id = TrimWhitespace(std::string_view(trackName).substr(0, trackName.find('-')));
  const std::optional<std::uint32_t> number = ParseNumber<std::uint32_t>(id);
  return number ? songConfig->GetSongById(*number) : nullptr;
}

// Compares the whole name with the label, ignoring case; the first match wins.
config::BeatmapVariant* FindBeatmapFromTrackName::GetBeatmapVariant(const std::string& trackName) const {
  for (config::BeatmapVariant& variant : songConfig->BeatmapVariants)
    if (EqualButForCase(variant.idLabel, trackName)) return &variant;
  return nullptr;
}

config::BeatmapVariant* FindBeatmapFromTrackName::CreateVariant(
    const std::string& trackName, config::SongTemplate& song) {
  auto variant = New<config::BeatmapVariant>(songConfig->Root());
  variant->id = FreeId(songConfig->BeatmapVariants, 1);
  variant->idLabel = trackName;
  variant->set_Song(&song);
  // A new variant takes the first difficulty of the table, or none when the table is empty.
  if (!songConfig->SongDifficulties.empty()) variant->set_Difficulty(&songConfig->SongDifficulties[0]);
  variant->set_InteractionsReference(New<beatmapsconfig::BeatmapInteractionsTemplate>(songConfig->Root()).get());
  songConfig->BeatmapVariants.Add(variant);
  return variant.get();
}

config::BeatmapTemplate* FindBeatmapFromTrackName::GetBeatmapFromVariant(config::BeatmapVariant& variant) {
  config::BeatmapTemplate* first = nullptr;
  for (config::BeatmapTemplate& beatmap : songConfig->Beatmaps) {
    if (beatmap.Song_id != variant.Song_id) continue;
    // A beatmap that already uses this variant wins over an earlier one of the same song, so the
    // search must go on after first is set.
    if (beatmap.BeatmapVariantReference() == &variant) return &beatmap;
    if (!first) first = &beatmap;
  }
  if (!first) return CreateBeatmap(variant);
  // This changes the existing beatmap, which leaves its former variant. If it is the song's only
  // beatmap, asking for the other variant's label points it back.
  first->set_BeatmapVariantReference(&variant);
  return first;
}

config::BeatmapTemplate* FindBeatmapFromTrackName::CreateBeatmap(config::BeatmapVariant& variant) {
  auto beatmap = New<config::BeatmapTemplate>(songConfig->Root());
  // The label is the same for each beatmap made here, so only the id tells them apart.
  beatmap->id = FreeId(songConfig->Beatmaps, 123);
  beatmap->idLabel = "123-test";
  beatmap->set_Song(variant.Song());
  beatmap->set_BeatmapVariantReference(&variant);
  songConfig->Beatmaps.Add(beatmap);
  return beatmap.get();
}

}  // namespace lumaro
