#pragma once
#include "core/FileStorage.h"
#include "game/assets/images/IStreamableImageController.h"
#include "model/liveopsloadingscreenconfig.fwd.h"

namespace lumaro {

namespace logic {
class VantorTime;
}
class VantorAppTime;

// Pictures that take the place of a loading screen's own for a while. They are fetched ahead, one at a time, and shown
// only once they are on the device: nobody waits for one.
class LoadingScreenLiveOpsController final : public Object {
 public:
  using Template = liveopsloadingscreenconfig::LiveOpsLoadingScreenTemplate;

  void RefreshScreens(const liveopsloadingscreenconfig::LiveOpsLoadingScreenConfig& config);
  Template* GetAvailableLoadingScreen() const;  // any of those whose time it is; none: the screen's own picture
  std::string DebugLoadingScreens() const;

  Weak<logic::VantorTime> VantorTime;  // the session's, while there is one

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
  Inject<IStreamableImageController> streamableImageController;
  Inject<IFileStorage> imageStorage{"StreamingImageStorage"};
  std::vector<LiveOpsLoadingScreenData> allScreenData;
};

}  // namespace lumaro
