#pragma once
#include "game/services/attribution/AppAttributionData.h"
#include "model/config.fwd.h"

namespace lumaro {

namespace logic {
class DeeplinkRewardSystem;
class FeatureFlags;
}  // namespace logic
class AppStateMonitor;
class DeeplinkRewardClientSystem;

// Claims the links that carry a reward, and drops all others. A link that arrives during a session is handled at once;
// those from before it wait for ProcessDeepLinks.
class GameDeepLinkHandler final : public Object {
 public:
  void ProcessDeepLinks();  // once the menus are shown
  bool IsRewardDeepLinkData(const AppAttributionData& entry) const;
  void OnInjected() override;

 private:
  void OnDeepLinkReceived(const DeepLinkReceivedEvent& event);

  Inject<Signal<DeepLinkReceivedEvent>> deepLinkReceived;
  Inject<DeepLinkManager> deepLinkManager;
  Inject<AppStateMonitor> appStateMonitor;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::DeeplinkRewardSystem> deeplinkRewardSystem;
  Inject<DeeplinkRewardClientSystem> deeplinkRewardClientSystem;
};

}  // namespace lumaro
