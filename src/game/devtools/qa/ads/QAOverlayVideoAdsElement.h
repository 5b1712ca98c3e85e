#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/ads.h"

namespace lumaro {

class LumaroVideoAdController;
class VideoAdController;

// One format of ads: whether one is wanted, on its way, or there.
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
  Ref<Label> name, readyToLoad, loading, readyToShow;  // the last three are green while they hold

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
