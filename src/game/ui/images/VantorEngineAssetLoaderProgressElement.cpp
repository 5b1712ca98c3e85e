#include "game/ui/images/VantorEngineAssetLoaderProgressElement.h"

#include "engine/ui/Image.h"

namespace lumaro {

using Look = EngineAssetDownloadState;

void VantorEngineAssetLoaderProgressElement::Clear() {
  if (Ptr<EngineAsset> asset = std::exchange(engineAsset, nullptr))
    engineAssetAssetLoader->StopCaringAboutEngineAssetDownload(asset, this);
}

void VantorEngineAssetLoaderProgressElement::Hide() {
  if (state)
    for (Look each : {Look::Downloading, Look::DownloadQueued, Look::Downloaded}) state->SetStateActive(each, false);
  Clear();
}

void VantorEngineAssetLoaderProgressElement::AssetBundleLoadUpdate(
    EngineAssetLoadState loadState, const EngineAssetLoadProgressData& data) {
  if (downloadProgress) downloadProgress->SetFillAmount(data.Progress);
  if (!state) return;
  state->SetStateActive(Look::Downloading, loadState == EngineAssetLoadState::Downloading);
  state->SetStateActive(Look::DownloadQueued, loadState == EngineAssetLoadState::InDownloadQueue);
  state->SetStateActive(Look::LoadingObject, loadState == EngineAssetLoadState::LoadingObject);
  state->SetStateActive(Look::Downloaded, loadState == EngineAssetLoadState::ObjectLoaded);
}

void VantorEngineAssetLoaderProgressElement::DebugHandleDelayedEngineAssetLoadUpdate(
    const Ptr<EngineAsset>& asset, float progress) {
  if (asset && asset == engineAsset)
    AssetBundleLoadUpdate(EngineAssetLoadState::Downloading, {asset, nullptr, progress});
}

}  // namespace lumaro
