#pragma once
#include <gtest/gtest.h>
#include <zlib.h>

#include <filesystem>
#include <thread>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/app/HttpServerForTests.h"
#include "engine/assets/PackWriter.h"
#include "engine/assets/TextAsset.h"
#include "engine/loop/FrameLoop.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/EngineAssetExtensions.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/assets/bundles/AssetBundleUtils.h"
#include "model/assets.h"
#include "model/assetspatch.h"

namespace lumaro {

// Creates a catalogue with bundles on a web server of the test. Each bundle contains one text, "<id>.txt", with the
// bundle's id.
class BundlesTest : public testing::Test {
 protected:
  BundlesTest() {
    handle->Data().config = New<assets::Config>(bakedRoot);
    handle->Data().config->TimeBetweenDownloadAttempts = 0;
    loader = SceneObject::Create("assets")->AddComponent<DrovikAssetLoader>();
    loader->InitialiseWithoutDownload({handle, "1.0", server.Address()});
    manager = &loader->AssetBundleManager();
  }

  Ptr<assets::EngineAssetBundle> AddBundle(const std::string& id, std::vector<std::string> dependencies = {}) {
    PackWriter writer;
    writer.Add(id + ".txt", "", "", {id.begin(), id.end()});
    const Bytes content = writer.Finish();
    auto bundle = New<assets::EngineAssetBundle>(bakedRoot);
    bundle->id = id;
    bundle->Location = assets::BundleLocation::Remote;
    bundle->Dependencies_id = std::move(dependencies);
    bundle->SizeInBytes = content.size();
    bundle->CRC = static_cast<std::uint32_t>(crc32_z(0, content.data(), content.size()));
    std::lock_guard lock(mutex);
    files["/1_0/Android/" + EngineAssetBundleExtensions::GetBundleFilename(bundle.get())] = content;
    handle->Data().assetBundles.Add(bundle);
    return bundle;
  }
  Ptr<assets::EngineAsset> AddAsset(const std::string& name, const std::string& bundle) {
    auto asset = New<assets::EngineAsset>(bakedRoot);
    asset->id = asset->name = name;
    asset->bundle_id = bundle;
    handle->Data().assets.Add(asset);
    return asset;
  }
  void SetBroken(const std::string& id, bool isBroken) {  // the server then answers requests for it with 500
    std::lock_guard lock(mutex);
    if (isBroken) broken.insert(id);
    else broken.erase(id);
  }
  template <class F>
  static void WaitUntil(F&& isDone) {
    for (int frame = 0; !isDone() && frame < 60'000; ++frame) {
      FrameLoop::Tick(0.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(isDone());
  }
  int RequestsFor(const std::string& id) const {
    return static_cast<int>(std::ranges::count_if(
        server.Requests(), [&](const std::string& path) { return path.find("/" + id + "_") != path.npos; }));
  }

  std::mutex mutex;
  std::unordered_map<std::string, Bytes> files;
  std::unordered_set<std::string> broken;
  HttpServerForTests server{[this](const std::string& path) {
    std::lock_guard lock(mutex);
    for (const std::string& id : broken)
      if (path.find("/" + id + "_") != path.npos) return HttpServerForTests::Answer("", "500 Out of order");
    auto file = files.find(path);
    if (file == files.end()) return HttpServerForTests::Answer("", "404 Not Found");
    return HttpServerForTests::Answer({reinterpret_cast<const char*>(file->second.data()), file->second.size()});
  }};
  DrovikRoot root, bakedRoot;
  Ref<AssetsConfigHandle> handle = New<AssetsConfigHandle>(root, bakedRoot);
  DrovikAssetLoader* loader;
  AssetBundleManager* manager;
};

}  // namespace lumaro
