#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/services/attribution/VideoAdEvents.h"
#include "model/config/ads.fwd.h"

namespace lumaro {

class DeveloperSettings;
class NoxAudio;
class VideoAdController;
struct PauseResumeOrRestartEvent;

// Handles one format of ads: it loads an ad, mutes the game while the ad is shown, and reports the result once. A
// result that arrives while the app is in the background is reported when the app returns.
class VideoAdTracking final : public Object {
 public:
  void Setup(VideoAdController& controller, config::VideoAdType type);
  void Dispose();
  config::VideoAdType VideoAdTypeForTracking() const { return adType; }

  void SetAllowVideoAdLoad(bool allow) { allowAdLoad = allow; }
  void LoadAdIfNecessary();  // tries again every few seconds, until an ad is loaded
  bool IsLoadingAd() const { return isLoadingAd; }
  bool IsAdReady() const;

  struct Actions {
    Callback<> onSuccess, onFail, onClicked;
  };
  void ShowAd(Actions actions, const std::string& placementId);
  void ResetForRestart() { show = {}; }

  std::string DebugAdTracking() const;

 private:
  AdFormat Format() const;
  const std::string& AdUnitId() const;
  bool NeedsVideoAdLoad() const;
  Task<> DelayLoadAdAfterFail();
  void Conclude(bool succeeded);
  template <class... P> void Log(const P&... pieces) const;

  void OnAdLoadedEvent(const std::string& unit);
  void OnAdLoadFailedEvent(const std::string& unit, int errorCode);
  void OnAdFailedToDisplayEvent(const std::string& unit, int errorCode);
  void OnAdClickedEvent(const std::string& unit);
  void OnAdDismissedEvent(const std::string& unit);
  void OnAdReceivedRewardEvent(const std::string& unit, bool isValid);
  void OnPauseResumeOrRestartEvent(const PauseResumeOrRestartEvent& event);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<DeveloperSettings> developerSettings;
  Inject<NoxAudio> noxAudio;
  Inject<Signal<PauseResumeOrRestartEvent>> pauseResumeOrRestartEvent;
  Inject<Signal<VideoAdShownEvent>> videoAdShownEvent;
  Inject<Signal<VideoAdPaidRevenueEvent>> videoAdPaidRevenueEvent;
  Inject<Signal<VideoAdDepletedEvent>> videoAdDepletedEvent;

  Weak<VideoAdController> videoAdController;
  config::VideoAdType adType{};
  std::string adUnitId;
  Actions show;                     // the callbacks of the current ad
  std::optional<bool> heldOutcome;  // the result that waits for the app's return
  bool allowAdLoad = false, isLoadingAd = false, isApplicationPaused = false;
};

}  // namespace lumaro
