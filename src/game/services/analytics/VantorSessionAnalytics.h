#pragma once
#include "data/ConfigHandle.h"
#include "model/config/game.fwd.h"

namespace lumaro {

namespace logic {
class VexorPlayerData;
}
class AnalyticContext;
class AnalyticsLoggerManager;
class CommsBootstrap;
template <class Model> class RpcProxyAnalyticsLogger;
class ThirdPartyLoginRegistrar;
class VantorAppAnalytics;
struct PauseResumeOrRestartEvent;
struct ProxyModelV2;
struct TrackAppViewSessionEvent;

// The analytics of one session. It adds the player to the events and sends them to the session's server. It also tracks
// "app.view" for every screen that opens.
class VantorSessionAnalytics final : public Object, public IDiDestroyedHandler {
 public:
  void FlushAnalytics();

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
  Ref<RpcProxyAnalyticsLogger<ProxyModelV2>> analyticsLogger;
};

}  // namespace lumaro
