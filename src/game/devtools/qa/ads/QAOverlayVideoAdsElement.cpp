#include "game/devtools/qa/ads/QAOverlayVideoAdsElement.h"

#include "game/services/ads/LumaroVideoAdController.h"
#include "game/services/ads/VideoAdController.h"

namespace lumaro {

void QAOverlayVideoAdsElement::Build(PanelRows rows) {
  name = rows.Text();
  PanelRows lights = rows.Line();
  readyToLoad = lights.Text("Ready to load");
  loading = lights.Text("Loading");
  readyToShow = lights.Text("Ready to show");
}

void QAOverlayVideoAdsElement::OnUpdate() {
  const bool isWanted = lumaroVideoAdController->ShouldLoadVideoOfType(type).ShouldLoadVideo;
  const bool isLoading = videoAdController->IsAdLoading(type), isReady = videoAdController->IsAdReady(type);
  name->SetText(Concat(EnumName(type), isWanted ? ": to be loaded" : ": not needed"));
  auto light = [](const Ref<Label>& label, bool isOn) { label->SetTint(isOn ? Color{0, 1, 0, 1} : Color{}); };
  light(readyToLoad, !isLoading && !isReady);
  light(loading, isLoading);
  light(readyToShow, isReady);
}

}  // namespace lumaro
