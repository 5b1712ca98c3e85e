#include "game/services/attribution/ExternalAppEventDispatcher.h"

#include "game/services/attribution/AppsFlyerSetup.h"
#include "game/services/attribution/FirebaseController.h"
#include "game/services/attribution/VideoAdEvents.h"
#include "logic/features/FeatureFlags.h"

namespace lumaro {

static constexpr int kOnce = 1, kNoLimit = -1;
static constexpr int kSongsOfRegularPlayer = 20;

void ExternalAppEventDispatcher::OnInjected() {
  videoAdShown->Add({this, [this](const VideoAdShownEvent&) { OnVideoAdShownEvent(); }});
}

void ExternalAppEventDispatcher::DispatchEvent(const std::string& eventName, bool eventCanOnlyFireOnce) {
  if (!eventName.empty()) SendEvent(eventName, {}, eventCanOnlyFireOnce ? kOnce : kNoLimit, FullDispatch);
}

void ExternalAppEventDispatcher::PurchaseComplete(
    const std::string& purchaseId, const std::string& currencyCode, const std::string& price) {
  if (featureFlags->SendServerSidePaymentAttributionEvents()) return;  // otherwise the purchase would be counted twice
  const Values values{
      {"purchase_id", purchaseId}, {"af_quantity", "1"}, {"af_currency", currencyCode}, {"af_revenue", price}};
  SendEvent("af_purchase", values, kNoLimit, AppEventDestination::AppsFlyer);
  SendEvent("purchase_first", {}, kOnce, FullDispatch);
}

void ExternalAppEventDispatcher::SongCompleted(int uniqueSongsPlayedCount) {
  if (uniqueSongsPlayedCount >= kSongsOfRegularPlayer) SendEvent("achievement_unlocked", {}, kOnce, FullDispatch);
}

void ExternalAppEventDispatcher::OnVideoAdShownEvent() {
  MarkEventFired("ad_shown_video");
  if (GetEventFireCount("ad_shown_video") == 5) SendEvent("ad_shown_video_5", {}, kNoLimit, FullDispatch);
}

void ExternalAppEventDispatcher::SendEvent(
    const std::string& eventName, const Values& eventValues, int maxNumEventSends, AppEventDestination destination) {
  if (maxNumEventSends != kNoLimit && GetEventFireCount(eventName) >= maxNumEventSends) return;
  auto goesTo = [destination](AppEventDestination service) {
    return static_cast<int>(destination) & static_cast<int>(service);
  };
  if (goesTo(AppEventDestination::AppsFlyer)) AppsFlyerEvents::SendEvent(eventName, eventValues);
  if (goesTo(AppEventDestination::GA4F)) firebaseAnalyticsController->SendEvent(eventName, eventValues);
  Logger::InfoCh("ExternalAppEvents", "Event:", eventName);
  MarkEventFired(eventName);
}

}  // namespace lumaro
