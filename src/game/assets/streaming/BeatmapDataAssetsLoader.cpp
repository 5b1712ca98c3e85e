/*
 * Brings the notes of a beatmap variant into memory: it loads a text asset, parses it and attaches
 * the result to the variant. The attached reference doubles as the sign of success. Loading is
 * needed while it is null, and the waiting code checks it again when the load has ended. Requests
 * for one variant id share a running load, but each request has its own small task that calls
 * back.
 */
#include "game/assets/streaming/BeatmapDataAssetsLoader.h"

#include "core/text/CharArray.h"
#include "data/ProtoInput.h"
#include "engine/assets/TextAsset.h"
#include "game/assets/EngineAssetExtensions.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "logic/beatmaps/BeatmapUtils.h"
#include "model/assets.h"
#include "model/beatmapsconfig.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

static constexpr auto kLoaderChannel = "SongAssets";

static std::string Shown(const config::BeatmapVariant& variant) { return Concat(variant.id, ": ", variant.idLabel); }

// An id of 0 means that there is nothing to load. The result turns false once Attach has set the
// reference.
bool BeatmapDataAssetsLoader::IsDataInAssetBundle(const config::BeatmapVariant& variant) const {
  return variant.InteractionsReference_id != 0 && !variant.InteractionsReference();
}

// An asset named by the variant wins. Otherwise the id is built from the label, so a variant
// labelled abc is looked up as notes_abc.
EngineAsset* BeatmapDataAssetsLoader::NotesOf(const config::BeatmapVariant& variant) const {
  if (EngineAsset* named = variant.InteractionsAsset()) return named;
  auto* assets = variant.Root().GetDb<assets::AssetsConfig>();
  return assets ? assets->GetAssetById(Concat("notes_", variant.idLabel)) : nullptr;
}

bool BeatmapDataAssetsLoader::IsOnDevice(const EngineAsset& asset) const {
  return !asset.bundle() ||
         assetLoader->AssetBundleManager().HasAssetBundleBeenDownloaded(asset.bundle(), /*includeDependencies=*/true);
}

// This is about the device, not memory: with the bundle downloaded it is true even while the notes
// still have to be attached.
bool BeatmapDataAssetsLoader::IsBeatmapDataLoaded(const config::BeatmapVariant& variant) const {
  const EngineAsset* asset = NotesOf(variant);
  return !asset || !IsDataInAssetBundle(variant) || IsOnDevice(*asset);
}

void BeatmapDataAssetsLoader::EnsureBeatmapDataLoaded(
    const Ptr<config::BeatmapVariant>& variant, Callback<> callback, Callback<> onFailed) {
  if (!IsDataInAssetBundle(*variant)) {
    if (callback) callback();
  } else if (!NotesOf(*variant)) {
    Logger::ErrorCh(kLoaderChannel, 0, Concat("Beatmap engine asset not found for ", Shown(*variant)));
    if (onFailed) onFailed();
  } else {
    AssetBundleManager& bundles = assetLoader->AssetBundleManager();
    // A new id gets an empty handle, which has to count as done so that the load starts. A failed
    // load is done too, so the next request tries again.
    TaskHandle& load = loads[variant->id];
    if (load.Done()) load = bundles.Start(Load(variant));
    bundles.Start(Answer(variant, load, std::move(callback), std::move(onFailed)));
  }
}

// Holds its own copies of the handle and the callbacks, because another request may replace the
// entry in loads before this task resumes.
Task<> BeatmapDataAssetsLoader::Answer(
    Ptr<config::BeatmapVariant> variant, TaskHandle load, Callback<> callback, Callback<> onFailed) {
  co_await load;
  const Callback<>& answer = IsDataInAssetBundle(*variant) ? onFailed : callback;
  if (answer) answer();
}

Task<> BeatmapDataAssetsLoader::Load(Ptr<config::BeatmapVariant> variant) {
  // Read before the load, which itself fetches a missing bundle. The asset is not null here, as
  // EnsureBeatmapDataLoaded has checked it.
  const bool hasDownloaded = IsOnDevice(*NotesOf(*variant));
  if (!hasDownloaded) Logger::WarnCh(kLoaderChannel, Concat("Beatmap data needs downloading for ", Shown(*variant)));
  const double start = FrameClock::Current().RealtimeSinceStartup();
  co_await assetLoader->LoadObjectAsyncCoroutine<TextAsset>(
      NotesOf(*variant), {this, [this, variant](const auto& loaded) { Attach(*variant, loaded); }});
  if (!hasDownloaded && !IsDataInAssetBundle(*variant)) {
    const auto ms = static_cast<std::int64_t>((FrameClock::Current().RealtimeSinceStartup() - start) * 1000);
    Logger::InfoCh(
        kLoaderChannel,
        Concat("Download of beatmap data for ", variant->id, " took ", CharArray().Write(ms).ToString(), "ms."));
  }
}

void BeatmapDataAssetsLoader::Attach(config::BeatmapVariant& variant,
                                     const ObjectLoadResult<DrovikAssetObjectWrapper<TextAsset>>& loaded) {
  try {
    const Ref<TextAsset> text = loaded.Object ? loaded.Object->Object() : nullptr;
    // A throw only jumps to the log below. The variant then keeps its null reference, and Answer
    // calls onFailed.
    if (!text) throw Error(loaded.IsError() ? loaded.Error : "It is no text");
    const auto chart = FromBytes<beatmapsconfig::BeatmapInteractionsTemplate>(*text->bytes, gameConfig->Root());
    const std::string fault = logic::FindImpossibleNotes(chart->InteractionData);
    if (!fault.empty()) throw Error(fault);
    variant.set_InteractionsReference(chart.get());
  } catch (const Error& error) {
    Logger::ErrorCh(kLoaderChannel, 0,
                    Concat("Failed to load beatmap engine asset for ", Shown(variant), ". Error: ", error.what()));
  }
  // Runs after success and failure alike, and not before the bytes have been parsed.
  if (loaded.Object) loaded.Object->Dispose();
}

}  // namespace lumaro
