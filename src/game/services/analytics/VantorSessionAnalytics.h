#pragma once
#include "data/ConfigHandle.h"
#include "model/config.fwd.h"

namespace lumaro {

namespace logic {
class VexorPlayerData;
}
class AnalyticContext;
class AnalyticsLoggerManager;
class CommsBootstrap;
class RpcProxyAnalyticsLogger;
class ThirdPartyLoginRegistrar;
class VantorAppAnalytics;
struct PauseResumeOrRestartEvent;
struct TrackAppViewSessionEvent;

// For as long as a session lasts, events name its player and are sent to its server. Every page that is seen is one of
// them.
class VantorSessionAnalytics final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  void StartSending();
  void StartSession();
  void SendSocialPlatformEvents();
  void OnAppPauseResume(const PauseResumeOrRestartEvent& event);
  void OnTrackAppViewSessionEvent(const TrackAppViewSessionEvent& event);

  Inject<VantorAppAnalytics> appAnalytics;
  Inject<AnalyticContext> context;
  Inject<AnalyticsLoggerManager> loggerManager;
  Inject<CommsBootstrap> commsBootstrap;
  Inject<ThirdPartyLoginRegistrar> thirdPartyLogins;
  Inject<ConfigHandle<config::GameConfig>> gameConfig;
  Inject<logic::VexorPlayerData> playerData;
  Inject<Signal<PauseResumeOrRestartEvent>> pauseResumeOrRestart;
  Inject<Signal<TrackAppViewSessionEvent>> trackAppView;
  Ref<RpcProxyAnalyticsLogger> analyticsLogger;
};

}  // namespace lumaro
