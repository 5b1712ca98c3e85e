#pragma once
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

class AppAssetBundleQueue;
class NetworkMonitor;

// Switches the states "noconnection", "mobile" and "wifi" as the device's connection is.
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
