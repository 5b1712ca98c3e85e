#pragma once
#include <map>

#include "core/storage/PrefsStorage.h"

namespace lumaro {

namespace logic {
class FeatureFlags;
}
class FirebaseAnalyticsController;
struct VideoAdShownEvent;

enum class AppEventDestination { None = 0, AppsFlyer = 2, GA4F = 4 };  // flags

// Sends a few important events to external services, such as the first purchase. The device stores how often each event
// was sent. So a first purchase counts only once for a device, even with several players.
class ExternalAppEventDispatcher final : public Object {
 public:
  using Values = std::map<std::string, std::string>;
  static constexpr AppEventDestination FullDispatch{6};

  void DispatchEvent(const std::string& eventName, bool eventCanOnlyFireOnce);  // for events that the content defines
  // The arguments are texts such as "EUR" and "2.99".
  void PurchaseComplete(const std::string& purchaseId, const std::string& currencyCode, const std::string& price);
  void SongCompleted(int uniqueSongsPlayedCount);
  // Sends any other event, but at most `maxNumEventSends` times from this device. -1 means no limit.
  void SendEvent(const std::string& eventName, const Values& eventValues, int maxNumEventSends,
                 AppEventDestination destination);
  void OnVideoAdShownEvent();
  void OnInjected() override;

  int GetEventFireCount(const std::string& eventName) const { return prefs->GetInt(GetPlayerPrefKey(eventName), 0); }

 private:
  static std::string GetPlayerPrefKey(const std::string& eventName) { return "AppsFlyer-EventFired-" + eventName; }
  void MarkEventFired(const std::string& eventName) {
    prefs->SetInt(GetPlayerPrefKey(eventName), GetEventFireCount(eventName) + 1);
  }

  Inject<FirebaseAnalyticsController> firebaseAnalyticsController;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<IPrefsStorage> prefs;
  Inject<Signal<VideoAdShownEvent>> videoAdShown;
};

}  // namespace lumaro
