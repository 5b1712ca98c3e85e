#include "logic/campaign/boxes/BeatmapRatingEvaluators.h"

#include "logic/requirements/Requirements.h"
#include "model/config/common.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"
#include "model/vantor.model.h"
#include "model/vantor.model/shop.h"

namespace lumaro::logic {

static bool Is(const BeatmapTemplate* beatmap, const GameConfig& gameConfig,
               config::SongDifficulty* (config::CommonDefines::*difficulty)() const) {
  const config::CommonDefines* defines = gameConfig.CommonDefines.get();
  return defines && GetDifficulty(beatmap) && GetDifficulty(beatmap) == (defines->*difficulty)();
}
static bool IsExtreme(const BeatmapTemplate* beatmap, const GameConfig& gameConfig) {
  return Is(beatmap, gameConfig, &config::CommonDefines::ExtremeDifficulty);
}
static bool IsHard(const BeatmapTemplate* beatmap, const GameConfig& gameConfig) {
  return Is(beatmap, gameConfig, &config::CommonDefines::HardDifficulty);
}

int CampaignBeatmapRatingEvaluator::GetBeatmapRating(BeatmapTemplate* beatmap) {
  const config::FtueConfig* beginners = gameConfig->FtueConfig.get();
  if (!beginners) return 0;
  if (IsExtreme(beatmap, *gameConfig) &&
      requirements->IsRequirementsMet(beginners->deprioritiseExtremeSongsInWishlistBox()))
    return 2;
  return IsHard(beatmap, *gameConfig) &&
                 requirements->IsRequirementsMet(beginners->deprioritiseHardSongsInWishlistBox())
             ? 1
             : 0;
}

int FeaturedSongBeatmapRatingEvaluator::GetBeatmapRating(BeatmapTemplate* beatmap) {
  if (!profileTO->shopItems) return 0;
  const auto& featured = profileTO->shopItems->previouslyFeaturedSongs_id;  // the newest is the last
  return int(featured.end() - std::find(featured.begin(), featured.end(), beatmap->id));
}

int AdTotaliserBeatmapRatingEvaluator::GetBeatmapRating(BeatmapTemplate* beatmap) {
  return IsExtreme(beatmap, *gameConfig) ? 2 : IsHard(beatmap, *gameConfig) ? 1 : 0;
}

}  // namespace lumaro::logic
