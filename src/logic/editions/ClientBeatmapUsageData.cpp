/*
 * Gathers the beatmaps in use with the ids of their songs and variants, and words the report of
 * removals. Everything enters through AddBeatmap, which keeps the three sets in step. Reasons are
 * stored beside them only once usage has been enabled.
 */
#include "logic/editions/ClientBeatmapUsageData.h"

#include "model/songconfig.h"

namespace lumaro::logic {

ClientBeatmapUsageData ClientBeatmapUsageData::CreateWithUsage() {
  ClientBeatmapUsageData data;
  data.EnableUsage();
  return data;
}

void ClientBeatmapUsageData::AddBeatmap(BeatmapTemplate* beatmap) {
  if (!beatmap) return;
  beatmaps.AddBeatmap(beatmap);
  if (const auto* variant = beatmap->BeatmapVariantReference()) variantIds.insert(variant->id);
  // The insertion tells whether the id is new, so a song shared by two beatmaps is listed once, at
  // its first use.
  if (auto* song = beatmap->Song(); song && songIds.insert(song->id).second) songs.push_back(song);
}

void ClientBeatmapUsageData::AddBeatmapUsageDetails(BeatmapTemplate* beatmap, std::string details) {
  if (!usage) return;
  AddBeatmap(beatmap);
  usage->push_back({beatmap, std::move(details)});
}

ClientBeatmapUsageData& ClientBeatmapUsageData::PopulateWithAllBeatmapsInGame(
    const GameConfig& gameConfig, const SongConfig& songConfig) {
  BeatmapUsageData inGame = GetAllBeatmapsInGame(gameConfig, songConfig);
  for (BeatmapTemplate* beatmap : inGame.Beatmaps()) {
    // The choice is needed because AddBeatmapUsageDetails adds nothing, not even the beatmap,
    // while usage is off.
    if (WantsUsage()) AddBeatmapUsageDetails(beatmap, std::string(EnumName(beatmap->availability)));
    else AddBeatmap(beatmap);
  }
  return *this;
}

void SongRemovalResult::RemoveBeatmap(BeatmapTemplate* beatmap) {
  if (beatmap) BeatmapsRemoved.push_back(beatmap);
}

void SongRemovalResult::RemoveSong(config::SongTemplate* song) {
  if (song) SongsRemoved.push_back(song);
}

static std::string ListOf(const auto& rows) {
  std::string text;
  // The comma depends on the text so far, which gives "id:10 (n10),id:11 (n11)".
  for (const auto* row : rows) text += Concat(text.empty() ? "" : ",", "id:", row->id, " (", row->idLabel, ")");
  return text;
}

std::string SongRemovalResult::ToString() const {
  if (SongsRemoved.empty() && BeatmapsRemoved.empty()) return "SongRemovalResult - Nothing Removed";
  std::string text = "SongRemovalResult - ";
  if (!SongsRemoved.empty()) text += "Songs Removed:" + ListOf(SongsRemoved);
  if (!BeatmapsRemoved.empty())
    text += Concat(SongsRemoved.empty() ? "" : " ", "Beatmaps Removed:", ListOf(BeatmapsRemoved));
  return text;
}

}  // namespace lumaro::logic
