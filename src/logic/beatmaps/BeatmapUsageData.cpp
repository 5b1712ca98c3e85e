/*
 * Collects the beatmaps that belong to this edition of the game. Both public collectors run
 * FindApproved, which keeps approved songs of the configured edition, and differ only in the
 * availability they ask for.
 */
#include "logic/beatmaps/BeatmapUsageData.h"

#include "model/config/game.h"
#include "model/songconfig.h"

namespace lumaro::logic {

bool IsApproved(const config::SongTemplate* song) { return song && song->LegalState == config::LegalState::Approved; }

bool Matches(const config::GameSKU* gameSku, std::optional<std::uint32_t> skuIdOfItem) {
  // Without an edition everything matches. With one, a song that has no edition id is refused,
  // since an empty optional never equals a value.
  return !gameSku || skuIdOfItem == gameSku->id;
}

static BeatmapUsageData FindApproved(const GameConfig& gameConfig, const SongConfig& songConfig, auto isWanted) {
  const config::GameSKU* edition = gameConfig.SongConfigSettings ? gameConfig.SongConfigSettings->gameSku() : nullptr;
  BeatmapUsageData found;
  for (BeatmapTemplate& beatmap : songConfig.Beatmaps) {
    const config::SongTemplate* song = isWanted(beatmap.availability) ? beatmap.Song() : nullptr;
    // IsApproved rejects a null song first, so sku_id is read only from a real one.
    if (IsApproved(song) && Matches(edition, song->sku_id)) found.AddBeatmap(&beatmap);
  }
  return found;
}

BeatmapUsageData GetAllBeatmapsInGame(const GameConfig& gameConfig, const SongConfig& songConfig) {
  using enum config::BeatmapAvailability;
  return FindApproved(gameConfig, songConfig, [](auto availability) {
    // Tutorial and ComingSoon beatmaps are therefore included.
    return availability != NotAvailable && availability != Calibration;
  });
}

BeatmapUsageData GetAllCalibrationBeatmaps(const GameConfig& gameConfig, const SongConfig& songConfig) {
  return FindApproved(gameConfig, songConfig, [](auto availability) {
    return availability == config::BeatmapAvailability::Calibration;
  });
}

}  // namespace lumaro::logic
