#include "game/assets/streaming/BeatmapDataAssetsLoader.h"

#include "core/text/CharArray.h"
#include "data/ProtoInput.h"
#include "engine/assets/TextAsset.h"
#include "game/assets/EngineAssetExtensions.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "model/beatmapsconfig.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr auto kLoaderChannel = "SongAssets";

static std::string Shown(const config::BeatmapVariant& variant) { return Concat(variant.id, ": ", variant.idLabel); }

bool BeatmapDataAssetsLoader::IsDataInAssetBundle(const config::BeatmapVariant& variant) const {
  return variant.InteractionsReference_id != 0 && !variant.InteractionsReference();
}

bool BeatmapDataAssetsLoader::IsOnDevice(const EngineAsset& asset) const {
  return !asset.bundle() ||
         assetLoader->AssetBundleManager().HasAssetBundleBeenDownloaded(asset.bundle(), /*includeDependencies=*/true);
}

bool BeatmapDataAssetsLoader::IsBeatmapDataLoaded(const config::BeatmapVariant& variant) const {
  const EngineAsset* asset = variant.InteractionsAsset();
  return !asset || !IsDataInAssetBundle(variant) || IsOnDevice(*asset);
}

void BeatmapDataAssetsLoader::EnsureBeatmapDataLoaded(const Ptr<config::BeatmapVariant>& variant, Callback<> callback) {
  if (Ptr<EngineAsset> asset = variant->InteractionsAsset(); asset && IsDataInAssetBundle(*variant)) {
    assetLoader->AssetBundleManager().Start(Load(variant, asset, std::move(callback)));
    return;
  }
  if (IsDataInAssetBundle(*variant))
    Logger::WarnCh(kLoaderChannel, Concat("Beatmap engine asset not found for ", Shown(*variant)));
  if (callback) callback();
}

Task<> BeatmapDataAssetsLoader::Load(Ptr<config::BeatmapVariant> variant, Ptr<EngineAsset> asset, Callback<> callback) {
  const bool hasDownloaded = IsOnDevice(*asset);
  if (!hasDownloaded) Logger::WarnCh(kLoaderChannel, Concat("Beatmap data needs downloading for ", Shown(*variant)));
  const double start = FrameClock::Current().RealtimeSinceStartup();
  auto result = std::make_shared<ObjectLoadResult<DrovikAssetObjectWrapper<TextAsset>>>();
  co_await assetLoader->LoadObjectAsyncCoroutine<TextAsset>(
      asset, {this, [result](const auto& loaded) { *result = loaded; }});
  if (result->Object && !hasDownloaded) {
    const auto ms = static_cast<std::int64_t>((FrameClock::Current().RealtimeSinceStartup() - start) * 1000);
    Logger::InfoCh(
        kLoaderChannel,
        Concat("Download of beatmap data for ", Shown(*variant), " took ", CharArray().Write(ms).ToString(), "ms."));
  }
  try {
    const Ref<TextAsset> text = result->Object ? result->Object->Object() : nullptr;
    if (!text) throw Error(result->IsError() ? result->Error : "It is no text");
    if (IsDataInAssetBundle(*variant))  // else another load was faster
      variant->set_InteractionsReference(
          FromBytes<beatmapsconfig::BeatmapInteractionsTemplate>(text->bytes, gameConfig->Root()).get());
  } catch (const Error& error) {
    Logger::WarnCh(
        kLoaderChannel, Concat("Failed to load beatmap engine asset for ", Shown(*variant), ". Error: ", error.what()));
  }
  if (result->Object) result->Object->Dispose();
  if (callback) callback();
}

}  // namespace lumaro
