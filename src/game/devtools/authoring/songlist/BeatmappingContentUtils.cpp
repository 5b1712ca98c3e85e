#include "game/devtools/authoring/songlist/BeatmappingContentUtils.h"

#include "core/text/Ascii.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "model/assets.h"
#include "model/config/game.h"

namespace lumaro {

template <class Row, class Test>
static std::vector<Row*> RowsWith(const Table<Row>& table, Test test) {
  std::vector<Row*> found;
  for (Row& row : table)
    if (test(row)) found.push_back(&row);
  return found;
}

bool BeatmappingContentUtils::IsSongNameForBeatmapping(std::string_view name) {
  const std::string_view prefix = name.substr(0, 3);
  return EqualButForCase(prefix, "TST") || EqualButForCase(prefix, "MST");
}

bool BeatmappingContentUtils::IsSongWIP(const config::SongTemplate* songTemplate) {
  return songTemplate && songTemplate->audioAsset() && IsSongNameForBeatmapping(songTemplate->BibleId);
}

std::vector<config::SongTemplate*> BeatmappingContentUtils::GetAllWIPSongs(const SongConfig& songConfig) {
  return RowsWith(songConfig.Songs, [](const config::SongTemplate& song) { return IsSongWIP(&song); });
}

std::vector<config::BeatmapTemplate*> BeatmappingContentUtils::GetAllWIPBeatmaps(const SongConfig& songConfig) {
  return RowsWith(
      songConfig.Beatmaps, [](const config::BeatmapTemplate& beatmap) { return IsSongWIP(beatmap.Song()); });
}

std::vector<config::BeatmapVariant*> BeatmappingContentUtils::GetAllWIPBeatmapVariants(
    const SongConfig& songConfig, const GameConfig& gameConfig) {
  if (gameConfig.BeatmapConfig && !gameConfig.BeatmapConfig->BeatmapDebugList_id.empty())
    return gameConfig.BeatmapConfig->BeatmapDebugList();
  return RowsWith(songConfig.BeatmapVariants, [](const config::BeatmapVariant& variant) {
    return IsSongWIP(logic::GetSongForSpecialBeatmappingMode(&variant));
  });
}

std::vector<config::BeatmapTemplate*> BeatmappingContentUtils::GetAllBeatmapperCompletedBeatmaps(
    const SongConfig& songConfig) {
  return RowsWith(
      songConfig.Beatmaps, [](const config::BeatmapTemplate& beatmap) { return logic::GetIsComplete(&beatmap); });
}

std::vector<config::SongTemplate*> BeatmappingContentUtils::GetAllBeatmapperCompletedBeatmapSongs(
    const SongConfig& songConfig) {
  std::vector<config::SongTemplate*> songs;
  for (const config::BeatmapTemplate* beatmap : GetAllBeatmapperCompletedBeatmaps(songConfig))
    if (config::SongTemplate* song = beatmap->Song()) songs.push_back(song);
  return songs;
}

std::vector<config::BeatmapVariant*> BeatmappingContentUtils::GetAllBeatmapperCompletedVariants(
    const SongConfig& songConfig) {
  return RowsWith(songConfig.BeatmapVariants, [](const config::BeatmapVariant& variant) { return variant.IsComplete; });
}

}  // namespace lumaro
