#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

class AppAssetBundleQueue;
class NetworkMonitor;

// Shows the state "noconnection", "mobile" or "wifi" for the device's connection.
class InternetConnectionStateToggle final : public Component {
 public:
  void OnUpdate() override;

 private:
  Inject<NetworkMonitor> networkMonitor;
  Inject<AppAssetBundleQueue> appAssetBundleQueue;
  Ref<FlowMultiToggle> state;

 public:
  using Authored = Fields<Component, &InternetConnectionStateToggle::state>;
};

}  // namespace lumaro
