#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/ads.h"

namespace lumaro {

class LumaroVideoAdController;
class VideoAdController;

// Shows for one type of ad whether it can be loaded, is loading, or can be shown.
class QAOverlayVideoAdsElement final : public QAOverlayElement {
 public:
  void Setup(config::VideoAdType adType) { type = adType; }
  void OnUpdate() override;

 protected:
  void Build(PanelRows rows) override;

 private:
  Inject<LumaroVideoAdController> lumaroVideoAdController;
  Inject<VideoAdController> videoAdController;

  config::VideoAdType type{};
  Ref<Label> name, readyToLoad, loading, readyToShow;  // the last three are green while their state is true

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
