#include "game/assets/bundles/BundlesForTests.h"
#include "game/assets/templates/AssetPreloader.h"

namespace lumaro {

class AssetBundleManagerTest : public BundlesTest {
 protected:
  std::string Load(const Ptr<assets::EngineAssetBundle>& bundle) {  // returns the error
    std::optional<AssetBundleLoadResult> result;
    manager->LoadAssetBundleAndDependencies(
        bundle, {owner, [&result](const AssetBundleLoadResult& how) { result = how; }});
    WaitUntil([&] { return result.has_value(); });
    EXPECT_EQ(result->IsError(), !result->AssetBundle);
    return result->Error;
  }
  std::string Open() const {  // returns the open bundles and their counts, such as "a1 b1 d2"
    std::string text;
    for (const char* id : {"a", "b", "c", "d"})
      if (auto* open = manager->GetOpenBundleData(id)) text += Concat(text.empty() ? "" : " ", id, open->RefCount);
    return text;
  }
  Ref<TextAsset> owner = New<TextAsset>();
};

TEST_F(AssetBundleManagerTest, ABundleComesWithAllThatItNeeds) {
  Ptr<assets::EngineAssetBundle> a = AddBundle("a", {"b", "c"});
  AddBundle("b", {"d"});
  Ptr<assets::EngineAssetBundle> c = AddBundle("c", {"d", "lost"});
  AddBundle("d");
  EXPECT_FALSE(manager->HasAssetBundleBeenDownloaded(a, /*includeDependencies=*/true));
  EXPECT_EQ(Load(a), "");
  EXPECT_EQ(Open(), "a1 b1 c1 d2");
  EXPECT_EQ(RequestsFor("d"), 1);
  EXPECT_TRUE(manager->HasAssetBundleBeenDownloaded(a, /*includeDependencies=*/true));
  EXPECT_EQ(manager->GetBundleDownloadProgress(a, /*includeDependencies=*/true).ProgressPercent(), 1);

  EXPECT_EQ(Load(c), "");
  EXPECT_EQ(Open(), "a1 b1 c2 d3");
  manager->DecreaseRefCount(a, /*includeDependencies=*/true);
  manager->AddAssetBundleLock(a, /*addToDependencies=*/false);
  manager->TidyOpenBundles();
  EXPECT_EQ(Open(), "a0 c1 d1");
  manager->RemoveAssetBundleLock(a, /*removeFromDependencies=*/false);
  manager->DecreaseRefCount(c, /*includeDependencies=*/true);
  manager->TidyOpenBundles();
  EXPECT_EQ(Open(), "");

  const std::size_t requests = server.Requests().size();
  EXPECT_EQ(Load(a), "");
  EXPECT_EQ(server.Requests().size(), requests) << "all of it was kept";
}

TEST_F(AssetBundleManagerTest, AFailureTakesNothingAndMayBeTriedAgain) {
  Ptr<assets::EngineAssetBundle> a = AddBundle("a", {"b", "c"});
  AddBundle("b");
  Ptr<assets::EngineAssetBundle> c = AddBundle("c", {"d"});
  AddBundle("d");
  SetBroken("c", true);
  const std::string error = Load(a);
  EXPECT_TRUE(error.starts_with("Error loading bundle c from " + server.Address() + "/1_0/Android/c_")) << error;
  EXPECT_TRUE(error.ends_with(":\nHTTP status 500\nHTTP status 500\nHTTP status 500")) << error;
  EXPECT_EQ(RequestsFor("c"), 3);
  EXPECT_EQ(Open(), "a0 b0 d0");
  manager->TidyOpenBundles();
  EXPECT_EQ(Open(), "");

  SetBroken("c", false);
  c->CRC += 1;  // the server's file has another checksum than the catalogue; trying again would not help
  EXPECT_NE(Load(c), "");
  EXPECT_EQ(RequestsFor("c"), 6) << "the wrong name is not there";
  c->CRC -= 1;
  EXPECT_EQ(Load(a), "");
  EXPECT_EQ(Open(), "a1 b1 c1 d1");
}

Task<> WaitForBundle(Ref<AssetBundleManager> manager, Ptr<assets::EngineAssetBundle> bundle) {
  co_await manager->LoadAssetBundleAndDependenciesCoroutine(bundle);
}

TEST_F(AssetBundleManagerTest, WhatWasLoadedForAStoppedTaskIsGivenBack) {
  Ptr<assets::EngineAssetBundle> a = AddBundle("a", {"b"});
  AddBundle("b");
  auto session = std::make_unique<TaskRunner>();
  session->StartCoroutine(WaitForBundle(manager, a));
  session = nullptr;
  EXPECT_EQ(Load(a), "");
  EXPECT_EQ(Open(), "a1 b1");
}

TEST_F(AssetBundleManagerTest, WhatWasLoadedForAnEndedCallerIsGivenBack) {
  Ptr<assets::EngineAssetBundle> a = AddBundle("a", {"b"});
  AddBundle("b");
  Ref<TextAsset> ended = New<TextAsset>();
  manager->LoadAssetBundleAndDependencies(a, {ended, [](const AssetBundleLoadResult&) { ADD_FAILURE(); }});
  DestroyImmediate(ended);
  EXPECT_EQ(Load(a), "");
  EXPECT_EQ(Open(), "a1 b1");
}

Task<> WaitForPreload(Task<AssetBundleLoadResult> preload) { co_await std::move(preload); }

TEST_F(AssetBundleManagerTest, PreloadsOneBundleOrAllThatItNeeds) {
  Ptr<assets::EngineAssetBundle> a = AddBundle("a", {"b"}), b = AddBundle("b");
  auto finish = [&](Task<AssetBundleLoadResult> preload) {
    const TaskHandle running = manager->Start(WaitForPreload(std::move(preload)));
    WaitUntil([&] { return running.Done(); });
  };
  finish(manager->PreloadAssetBundleCoroutine(a, /*preloadAllDependencies=*/false));
  EXPECT_TRUE(manager->HasAssetBundleBeenDownloaded(a, /*includeDependencies=*/false));
  EXPECT_EQ(RequestsFor("b"), 0);
  EXPECT_EQ(Open(), "") << "nobody needs it yet";

  finish(manager->LoadAndLockAssetBundleCoroutine(a, /*preloadAllDependencies=*/true));
  manager->TidyOpenBundles();
  EXPECT_EQ(Open(), "a0 b0");
  manager->UnlockAssetBundle(a, /*unloadAllDependencies=*/true);
  manager->TidyOpenBundles();
  EXPECT_EQ(Open(), "");

  manager->RemoveOldBundleVersionsFromCache(*a);
  EXPECT_TRUE(manager->HasAssetBundleBeenDownloaded(a, /*includeDependencies=*/true));
  manager->RemoveBundleFromCache(*b);
  EXPECT_FALSE(manager->HasAssetBundleBeenDownloaded(a, /*includeDependencies=*/true));
  EXPECT_TRUE(manager->HasAssetBundleBeenDownloaded(a, /*includeDependencies=*/false));

  EXPECT_EQ(Load(a), "");
  manager->UnloadAllAssetBundles();
  EXPECT_EQ(Open(), "") << "also those that are needed";
  EXPECT_EQ(Load(a), "");
}

TEST_F(AssetBundleManagerTest, DownloadsTakeTurnsAndAreShared) {
  std::string done;
  auto request = [&](const std::string& id) {
    manager->DownloadSingleAssetBundle(
        handle->Data().GetAssetBundleById(id),
        {owner, [&done](const AssetBundleLoadResult& how) { done += how.BundleName; }});
  };
  for (const char* id : {"a", "b", "c"}) AddBundle(id);
  for (const char* id : {"a", "b", "a", "c", "a"}) request(id);
  FrameLoop::Tick(0.001f);
  WaitUntil([&] { return done.size() == 5; });
  EXPECT_EQ(done, "aaabc");
  EXPECT_EQ(server.Requests().size(), 3u);

  AddBundle("d");
  manager->Debug_DownloadsPaused = true;
  request("d");
  for (int frame = 0; frame < 5; ++frame) FrameLoop::Tick(0.001f);
  EXPECT_EQ(RequestsFor("d"), 0);
  manager->StopAllBundleDownloads();
  EXPECT_EQ(done, "aaabcd") << "told that it was cancelled";
  EXPECT_FALSE(manager->IsAssetBundleQueuedForDownload(*handle->Data().GetAssetBundleById("d")));
}

TEST_F(AssetBundleManagerTest, CataloguesFromOutsideDoNoHarm) {
  Ptr<assets::EngineAssetBundle> a = AddBundle("a", {"b"});
  AddBundle("b", {"a"});
  EXPECT_EQ(Load(a), "") << "a circle";
  EXPECT_EQ(Open(), "a1 b1");

  WriteFile(Application::PersistentDataPath() + "/x_0.bundle", Bytes{1});
  Ptr<assets::EngineAssetBundle> outside = AddBundle("../../x");
  EXPECT_FALSE(manager->HasAssetBundleBeenDownloaded(outside, /*includeDependencies=*/false));
  *AssetBundleUtils::AssetBundleRemoteLocation = "";  // the address is unknown before remote configuration has arrived
  EXPECT_NE(Load(outside), "");
  EXPECT_NE(Load(AddBundle("c")), "");
}

TEST_F(AssetBundleManagerTest, APatchReplacesWhatShipsWithTheApp) {
  // The bundle b ships with the app.
  Ptr<assets::EngineAssetBundle> b = AddBundle("b");
  b->Location = assets::BundleLocation::Local;
  b->Hash = "old";
  const std::uint32_t shipped = b->CRC;
  manager->InitialiseWithoutDownload({handle, "0", ""});
  auto patched = [&](const std::string& hash) {
    DrovikRoot patchRoot;
    auto patch = New<assetspatch::AssetsPatchConfig>(patchRoot);
    auto row = New<assetspatch::EngineAssetBundlePatch>();
    row->id = "b";
    row->HashAndroid = hash;
    row->CRCAndroid = hash == "old" ? shipped : 5;
    patch->assetBundles.Add(row);
    patch->downloadUrl = "https://bundles.example";
    manager->ApplyAssetsPatch(*patch);
    return EngineAssetBundleExtensions::IsLocalBundle(b.get()) &&
           manager->HasAssetBundleBeenDownloaded(b, /*includeDependencies=*/true);
  };
  EXPECT_TRUE(manager->HasAssetBundleBeenDownloaded(b, /*includeDependencies=*/true));
  EXPECT_FALSE(AssetBundleUtils::HasAssetBundleRemotePath()) << "only a patch tells the address";
  EXPECT_FALSE(patched("new"));
  EXPECT_TRUE(patched("old"));
  EXPECT_EQ(*AssetBundleUtils::AssetBundleRemoteLocation, "https://bundles.example");
}

TEST_F(AssetBundleManagerTest, ALoadedAssetKeepsItsBundleOpen) {
  AddBundle("a");
  Ptr<assets::EngineAsset> asset = AddAsset("a.txt", "a"), missing = AddAsset("z.txt", "a");
  ObjectLoadResult<DrovikAssetObjectWrapper<TextAsset>> loaded;
  bool isDone = false;
  auto load = [&](const Ptr<assets::EngineAsset>& which) {
    isDone = false;
    loader->LoadObjectAsync<TextAsset>(
        which, {owner, [&](const auto& result) {
                  loaded = result;
                  isDone = true;
                }});
    WaitUntil([&] { return isDone; });
  };
  load(missing);
  EXPECT_EQ(loaded.Error, "Error loading asset z.txt from bundle a");
  EXPECT_EQ(Open(), "a0");
  load(asset);
  Ref<TextAsset> text = loaded.Object->Object();
  EXPECT_EQ(text->Text(), "a");
  manager->TidyOpenBundles();
  EXPECT_EQ(Open(), "a1");
  loaded.Object->Dispose();
  loaded.Object->Dispose();
  EXPECT_EQ(Open(), "");
  EXPECT_FALSE(text);
}

Task<> Preload(Ref<AssetPreloader> preloader, Ref<DrovikAssetLoader> loader, Ptr<assets::EngineAsset> asset) {
  co_await preloader->LoadAsset<TextAsset>(loader, asset);
}

TEST_F(AssetBundleManagerTest, APreloadedAssetStaysUntilItIsUnloadedOrItsContextEnds) {
  AddBundle("a");
  AddBundle("b");
  const std::vector assets{AddAsset("a.txt", "a"), AddAsset("b.txt", "b")};
  auto preloader = New<AssetPreloader>();
  for (const Ptr<assets::EngineAsset>& asset : assets) {
    const TaskHandle load = manager->Start(Preload(preloader, loader, asset));
    WaitUntil([&] { return load.Done(); });
  }
  manager->TidyOpenBundles();
  EXPECT_EQ(Open(), "a1 b1");
  EXPECT_EQ(preloader->GetAsset<TextAsset>(assets[0].get())->Text(), "a");
  EXPECT_FALSE(preloader->GetAsset<SceneObject>(assets[0].get())) << "it is a text";

  preloader->UnloadAsset(*assets[0]);
  preloader->UnloadAsset(*assets[0]);
  EXPECT_EQ(Open(), "b1");
  EXPECT_FALSE(preloader->GetAsset<TextAsset>(assets[0].get()));
  preloader->OnDiDestroyed();
  EXPECT_EQ(Open(), "");
}

TEST(AssetBundleUtils, RemoteBundlesHaveAnAddress) {
  const struct {
    const char *location, *version, *expected;
  } cases[] = {{"https://b.example", "12.3", "https://b.example/12_3/Android/f.bundle"},
               {"https://b.example/", "", "https://b.example/Android/f.bundle"},
               {"", "0", "0/Android/f.bundle"}};
  for (const auto& each : cases) {
    *AssetBundleUtils::AssetBundleRemoteLocation = each.location;
    EXPECT_EQ(AssetBundleUtils::GetRemoteAssetBundleFullPath(each.version, "f.bundle"), each.expected);
  }
  EXPECT_EQ(AssetBundleUtils::GetCatalogueName("1.10.2"), "assetbundle-catalog_1_10_2");
}

}  // namespace lumaro
