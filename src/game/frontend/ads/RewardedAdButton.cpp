#include "game/frontend/ads/RewardedAdButton.h"

#include "engine/scene/SceneObject.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

static std::string_view NameInLog(VideoAdInProgressType place) {
  if (place == VideoAdInProgressType::SongLeaderboardEventBuyPrizeTokens) return "prize token";
  if (place == VideoAdInProgressType::SongLeaderboardEventAttempt) return "extra attempt";
  return EnumName(place);
}

void RewardedAdButton::OnInjected() {
  button->AddListener({this, [this] { runner->StartCoroutine(Watch()); }});
}

void RewardedAdButton::Offer(AdOffer newOffer) {
  offer = std::move(newOffer);
  offer.CanWatch &= bool(ads);
  Owner()->SetActive(offer.CanWatch);
  if (!offer.CanWatch) return;
  DynamicEvent report = ads->Offer(offer.Place);
  if (!offer.Reward.empty()) report.Add("ad_reward", offer.Reward);
  ads->ReportOffer(report);
}

Task<> RewardedAdButton::Watch() {
  if (isWatching || !offer.CanWatch) co_return;
  isWatching = true;
  const AdOffer watched = offer;  // a copy, because the button may get another offer while the ad is shown
  const VideoAdOutcome outcome = co_await watched.ShowAd();
  isWatching = false;
  Logger::LogCh("VideoAds", outcome ? "Watched ad for " : "Cancelled ad watch for ", NameInLog(watched.Place));
  if (outcome) watched.OnWatched(outcome.Transaction);
}

}  // namespace lumaro
