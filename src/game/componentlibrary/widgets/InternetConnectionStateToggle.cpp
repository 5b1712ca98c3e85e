#include "game/componentlibrary/widgets/InternetConnectionStateToggle.h"

#include "game/app/device/NetworkMonitor.h"
#include "game/assets/streaming/AppAssetBundleQueue.h"

namespace lumaro {

void InternetConnectionStateToggle::OnUpdate() {
  if (!state) return;
  const NetworkReachability reach = networkMonitor->Reachability();
  const bool noRoom = appAssetBundleQueue->ActiveState() == AppAssetBundleQueue::eActiveState::PausedStorageLow;
  state->SetStateActive("noconnection", reach == NetworkReachability::NotReachable);
  state->SetStateActive("mobile", noRoom || reach == NetworkReachability::ViaCarrier);
  state->SetStateActive("wifi", reach == NetworkReachability::ViaLocalNetwork);
}

}  // namespace lumaro
