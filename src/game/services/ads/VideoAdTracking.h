#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/services/ads/VideoAdEvents.h"
#include "model/config.fwd.h"

namespace lumaro {

class DeviceSettings;
class NoxAudio;
class VideoAdController;
struct PauseResumeOrRestartEvent;

// Between the game and the provider, for one format of ads: loads one, shows it while the game is silent, and tells
// once how that went. An answer that comes while the app is in the background waits for its return.
class VideoAdTracking final : public Object {
 public:
  void Setup(VideoAdController& controller, config::VideoAdType type);
  void Dispose();
  config::VideoAdType VideoAdTypeForTracking() const { return adType; }

  void SetAllowVideoAdLoad(bool allow) { allowAdLoad = allow; }
  void LoadAdIfNecessary();  // and again every few seconds, until there is one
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
  void OnAdReceivedRewardEvent(const std::string& unit);
  void OnPauseResumeOrRestartEvent(const PauseResumeOrRestartEvent& event);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<DeviceSettings> deviceSettings;
  Inject<NoxAudio> noxAudio;
  Inject<Signal<PauseResumeOrRestartEvent>> pauseResumeOrRestartEvent;
  Inject<Signal<VideoAdShownEvent>> videoAdShownEvent;
  Inject<Signal<VideoAdPaidRevenueEvent>> videoAdPaidRevenueEvent;
  Inject<Signal<VideoAdDepletedEvent>> videoAdDepletedEvent;

  Weak<VideoAdController> videoAdController;
  config::VideoAdType adType{};
  std::string adUnitId;
  Actions show;                     // of the ad that runs
  std::optional<bool> heldOutcome;  // until the app is back
  bool allowAdLoad = false, isLoadingAd = false, isApplicationPaused = false;
};

}  // namespace lumaro
