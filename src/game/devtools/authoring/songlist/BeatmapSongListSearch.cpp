#include "game/devtools/authoring/songlist/BeatmapSongListSearch.h"

#include "core/collections/ListQueries.h"
#include "core/text/StringExtensions.h"
#include "game/devtools/authoring/songlist/BeatmappingContentUtils.h"
#include "game/text/Lang.h"
#include "model/config/songs.h"

namespace lumaro {

void BeatmapSongListSearch::OnInjected() {
  SetSongsToPlay(BeatmappingContentUtils::GetAllWIPBeatmapVariants(*songConfig, *gameConfig));
}

void BeatmapSongListSearch::SetSongsToPlay(Variants variants) {
  songsToPlay = std::move(variants);
  CacheSongs();
}

BeatmapSongListSearch::Variants BeatmapSongListSearch::CreateSafeList(const Variants& originalList) {
  Variants safe;
  for (config::BeatmapVariant* variant : originalList)
    if (variant && variant->Song() && variant->Song()->SongTitleLoc()) safe.push_back(variant);
  return safe;
}

void BeatmapSongListSearch::CacheSongs() {
  artistsBeatmaps.clear();
  titlesBeatmaps.clear();
  IdLabelVariant.clear();
  for (config::BeatmapVariant* variant : songsToPlay) {
    const config::SongTemplate* song = variant ? variant->Song() : nullptr;
    if (!song) continue;
    if (song->SongArtistLoc()) artistsBeatmaps[Lang::Tran(song->SongArtistLoc())].push_back(variant);
    if (song->SongTitleLoc()) titlesBeatmaps[Lang::Tran(song->SongTitleLoc())].push_back(variant);
    if (!IdLabelVariant.contains(variant->idLabel)) IdLabelVariant[variant->idLabel] = variant;
  }
}

BeatmapSongListSearch::Variants BeatmapSongListSearch::FindSongsContainingText(
    std::string_view text, bool checkIdLabel) {
  if (artistsBeatmaps.empty() || titlesBeatmaps.empty() || IdLabelVariant.empty()) CacheSongs();
  if (text.find_first_not_of(" \t") == std::string_view::npos) return songsToPlay;
  auto matches = [text](std::string_view name) { return Contains(name, text, StringComparison::IgnoreCase); };
  Variants found;
  auto add = [&found](config::BeatmapVariant* variant) {
    if (!Exists(found, variant)) found.push_back(variant);
  };
  for (const auto* names : {&artistsBeatmaps, &titlesBeatmaps})
    for (const auto& [name, variants] : *names)
      if (matches(name)) std::ranges::for_each(variants, add);
  if (checkIdLabel)
    for (const auto& [label, variant] : IdLabelVariant)
      if (matches(label)) add(variant);
  return found;
}

}  // namespace lumaro
