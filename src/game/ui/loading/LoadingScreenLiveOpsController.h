#pragma once
#include "core/storage/FileStorage.h"
#include "game/assets/images/StreamableImageController.h"
#include "model/liveopsloadingscreenconfig.fwd.h"

namespace lumaro {

namespace logic {
class VantorTime;
}
class VantorAppTime;

// Manages the pictures that replace a loading screen's own for a limited time. It downloads them in advance, one after
// the other. A picture is only used once it is on the device.
class LoadingScreenLiveOpsController final : public Object {
 public:
  using Template = liveopsloadingscreenconfig::LiveOpsLoadingScreenTemplate;

  void RefreshScreens(const liveopsloadingscreenconfig::LiveOpsLoadingScreenConfig& config);
  // A random one whose period is running; null: the screen shows its own picture.
  Template* GetAvailableLoadingScreen() const;
  std::string DebugLoadingScreens() const;

  Weak<logic::VantorTime> VantorTime;  // the session's clock; null without a session

 private:
  enum class eState { NotDownloaded, Downloading, Available, Invalid };
  struct LiveOpsLoadingScreenData {
    Ptr<Template> LiveOpsLoadingScreen;
    eState State;
  };
  DateTime TimeNow() const;
  LiveOpsLoadingScreenData* FirstIn(eState state);
  void ActivateDownloadIfNecessary();
  void OnLoadComplete(Ref<Texture2D> texture);
  void EndDownload(eState outcome);

  Inject<VantorAppTime> vantorAppTime;
  Inject<StreamableImageController> streamableImageController;
  std::vector<LiveOpsLoadingScreenData> allScreenData;
};

}  // namespace lumaro
