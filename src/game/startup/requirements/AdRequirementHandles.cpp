#include "game/startup/requirements/AdRequirementHandles.h"

#include "game/services/ads/LumaroVideoAdController.h"
#include "game/services/ads/VideoAdController.h"
#include "logic/features/ShopFlags.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/requirements/ComparisonUtils.h"
#include "model/config/game.h"

namespace lumaro {

using config::YesNoAny;

bool RequireVideoAdsInitialisationHandle::IsMet(const config::RequireVideoAdsInitialisation& item) {
  using enum config::VideoAdsConsentRequirementType;
  const auto excluded = videoAdController->InitialisationWillBeSilent() ? ConsentPopup : NoConsentPopup;
  return logic::ShopFlags(*featureFlags).VideoAdsEnabled() && videoAdController->NeedsInitialising() &&
         item.trackingConsent != excluded;
}

void RequireVideoAdsHandle::ProcessRequirement(logic::RequirementContext& context, config::RequireVideoAds& item) {
  if (const std::string reason = WhyNot(item); !reason.empty()) context.MarkFailed(item, reason);
}

// Only checks the fields that the item sets. Otherwise this could call itself for ever, because the requirement of an
// ad's place may contain such an item.
std::string RequireVideoAdsHandle::WhyNot(const config::RequireVideoAds& item) const {
  constexpr auto Matches = &logic::ComparisonUtils::Matches;
  if (!Matches(item.videoAdsFeatureEnabled, logic::ShopFlags(*featureFlags).VideoAdsEnabled()))
    return "Video Ads Not Enabled";
  if (!Matches(item.videoAdsInitialised, videoAdController->IsInitialised())) return "Video Ads Not Initialised";

  using enum VideoAdInProgressType;
  const struct {
    const char* name;
    VideoAdInProgressType place;
    YesNoAny enabled, available;
  } asked[] = {
      {"Results", Results, item.resultsAdEnabled, item.resultsAdAvailableToShow},
      {"Start Song", StartSong, item.startSongAdEnabled, item.startSongAdAvailableToShow},
      {"Continue Gameplay", ContinueGameplay, item.continueGameplayAdEnabled, item.continueGameplayAdAvailableToShow},
      {"Campaign Box Speedup", SpeedupBoxUnlock, item.campaignBoxSpeedupAdEnabled,
       item.campaignBoxSpeedupAdAvailableToShow},
      {"Song Choice Event", SongChoiceEvent, item.songChoiceEventAdEnabled, item.songChoiceEventAdAvailableToShow}};
  for (const auto& [name, place, enabled, available] : asked) {
    if (!Matches(enabled, VideoAdPlace::Of(place, *userVideoAds).Enabled)) return Concat(name, " Not Enabled");
    if (available == YesNoAny::Any) continue;
    const bool isAllowed = places->IsAllowedNow(place);
    if (Matches(available, isAllowed && places->IsAdAvailableFor(place))) continue;
    return Concat(
        name, isAllowed ? " Not able to show - Video ad type not ready" : " Not able to show because of profile state");
  }
  if (item.videoAdsUnlockedInGame == YesNoAny::Any || Matches(item.videoAdsUnlockedInGame, AreAdsUnlocked())) return {};
  return "VideoAds Unlocked doesn't match videoAdsUnlockedInGame";
}

bool RequireVideoAdsHandle::AreAdsUnlocked() const {
  const config::VideoAdsProfileTemplate* profile = userVideoAds->ActiveVideoAdsProfile();
  if (profile && profile->videoAdsUnlockedRequirement)
    return userVideoAds->IsRequirementsMet(profile->videoAdsUnlockedRequirement.get());
  const auto& settings = gameConfig->VideoAdsSettings;
  return !settings || userVideoAds->IsRequirementsMet(settings->fallbackVideoAdsUnlockedRequirement.get());
}

}  // namespace lumaro
