#pragma once
#include "game/services/attribution/AppAttributionData.h"

namespace lumaro {

namespace logic {
class DeeplinkRewardSystem;
class FeatureFlags;
}  // namespace logic
class AppStateMonitor;
class DeeplinkRewardClientSystem;

// Claims links with a reward, and ignores all other links. Links that arrive during a session are handled at once.
// Earlier links wait until ProcessDeepLinks() is called.
class GameDeepLinkHandler final : public Object {
 public:
  void ProcessDeepLinks();  // call it when the menus are open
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
