/*
 * Looks up whether a place in the game has ads, of which type and under which requirement. Of
 * picks the profile field that belongs to the place, and Read brings the differently shaped
 * settings into one form. Requirement is a plain pointer into the settings and does not keep them
 * alive.
 */
#include "game/services/ads/VideoAdPlace.h"

#include "logic/profile/UserVideoAds.h"
#include "model/config/events.h"

namespace lumaro {

using Profile = config::VideoAdsProfileTemplate;

// The settings of each place have different field names.
template <class Settings>
static VideoAdPlace Read(const Settings* settings) {
  if (!settings) return {};
  VideoAdPlace place{settings->enabled};
  // The first field name that exists wins, decided at compile time. The last branch has no test,
  // so settings with none of these names do not compile.
  if constexpr (requires { settings->adType; }) place.AdType = settings->adType;
  else if constexpr (requires { settings->freeGemAdType; }) place.AdType = settings->freeGemAdType;
  else place.AdType = settings->videoAdType;
  if constexpr (requires { settings->requirement; }) place.Requirement = settings->requirement.get();
  else place.Requirement = settings->canShowRequirement.get();
  return place;
}

VideoAdPlace VideoAdPlace::Of(VideoAdInProgressType place, const logic::UserVideoAds& ads) {
  using enum VideoAdInProgressType;
  switch (place) {
    case DailyFreeGems: return Read(ads.Settings(&Profile::shopSettings));
    case SpeedupBoxUnlock: return Read(ads.Settings(&Profile::boxSpeedupSettings));
    case BonusCards: return Read(ads.Settings(&Profile::bonusCardSettings));
    case HardGateUnblock: return Read(ads.Settings(&Profile::hardGateSettings));
    case Results: return Read(ads.Settings(&Profile::resultsSettings));
    case ContinueGameplay: return Read(ads.Settings(&Profile::continueGameplaySettings));
    case SongChoiceEvent: return Read(ads.Settings(&Profile::songChoiceEventSettings));
    case StartSong: return Read(ads.Settings(&Profile::startSongSettings));
    case AdTotaliser: return Read(ads.Settings(&Profile::AdTotaliserSettings));
    case SongLeaderboardEventAttempt: return Read(ads.Settings(&Profile::liveOpsLeaderboardExtraTurnSettings));
    case SongLeaderboardEventBuyPrizeTokens:
      return Read(ads.Settings(&Profile::liveOpsLeaderboardBuyPrizeTokenSettings));
    // Both places share one group of settings, so they are switched on and off together.
    case TotaliserEventSongReroll:
    case TotaliserEventSongPtsBoost: return Read(ads.Settings(&Profile::liveOpsTotaliserEventSettings));
    // Place None ends here too. ShowVideoAdGeneric starts from it and sets the ad type itself.
    default: return {};
  }
}

}  // namespace lumaro
