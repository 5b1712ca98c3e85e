/*
 * Checks how the asset catalogue is patched, how bundles are named and versioned, how assets are
 * loaded and replaced by variants, and how pictures with separate transparency are put together.
 * AssetCatalogueTest builds a small catalogue in memory, and AssetLoaderTest adds a loader that
 * works on the same handle. Asynchronous results pass through Keep into the fixture's fields, and
 * the tests run frames by hand until one arrives.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "core/storage/Files.h"
#include "engine/app/Application.h"
#include "engine/assets/PackWriter.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Texture2D.h"
#include "game/assets/DrovikAsset.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/assets/DrovikAssetVariantManager.h"
#include "game/assets/EngineAssetExtensions.h"
#include "game/assets/bundles/AssetBundleManager.h"
#include "game/config/AssetsConfigHandle.h"
#include "model/assets.h"
#include "model/assetspatch.h"

namespace lumaro {

static constexpr int kIPhone = 8;

// Starts with one bundle, "songs", and two assets: "tune" inside that bundle and "logo" without
// one. The Add functions write into the handle's own data, while the Patch functions only fill
// patch, which has no effect until a test calls ApplyPatch.
class AssetCatalogueTest : public testing::Test {
 protected:
  AssetCatalogueTest() {
    AddBundle("songs", "aa", 1);
    AddAsset("tune", "songs");
    AddAsset("logo", "");
  }
  void AddBundle(const std::string& id, const std::string& hash, std::uint32_t crc) {
    auto bundle = New<assets::EngineAssetBundle>(bakedRoot);
    bundle->id = id;
    bundle->Hash = hash;
    bundle->CRC = crc;
    handle->Data().assetBundles.Add(bundle);
  }
  Ptr<assets::EngineAsset> AddAsset(const std::string& id, const std::string& bundle) {
    auto asset = New<assets::EngineAsset>(bakedRoot);
    asset->id = asset->name = id;
    asset->bundle_id = bundle;
    handle->Data().assets.Add(asset);
    return asset;
  }
  // Only the Android checksum can be given. A row applied for the other platform therefore shows
  // 0, as in "fruit cc0" below.
  void PatchBundle(const std::string& id, const std::string& hashAndroid, std::uint32_t crc,
                   const std::string& hashIos = {}) {
    auto row = New<assetspatch::EngineAssetBundlePatch>();
    row->id = id;
    row->HashAndroid = hashAndroid;
    row->CRCAndroid = crc;
    row->HashIos = hashIos;
    patch->assetBundles.Add(row);
  }
  void PatchAsset(const std::string& id, const std::string& androidBundle, const std::string& iosBundle = {}) {
    auto row = New<assetspatch::EngineAssetPatch>();
    row->id = row->name = id;
    row->androidBundle = androidBundle;
    row->iosBundle = iosBundle;
    patch->assets.Add(row);
  }
  // Returns the bundles and the assets of the catalogue, such as "songs aa1 L, extra bb2 R | tune:songs logo:".
  std::string Catalogue() {
    std::string text;
    for (const auto& each : handle->Data().assetBundles)
      text += Concat(text.empty() ? "" : ", ", each.id, " ", each.Hash, each.CRC,
                     EngineAssetBundleExtensions::IsLocalBundle(&each) ? " L" : " R");
    text += " |";
    for (const auto& each : handle->Data().assets)
      text += Concat(" ", each.id, ":", EngineAssetBundleExtensions::GetBundleName(each.bundle()));
    return text;
  }

  DrovikRoot root, bakedRoot;
  DrovikRoot patchRoot;
  // The members are built in the order of their declaration, so the roots must stand above the
  // handle and the patch that use them.
  Ref<AssetsConfigHandle> handle = New<AssetsConfigHandle>(root, bakedRoot);
  Ptr<assetspatch::AssetsPatchConfig> patch = New<assetspatch::AssetsPatchConfig>(patchRoot);
};

TEST_F(AssetCatalogueTest, APatchAddsAndMovesForItsPlatformOnly) {
  EXPECT_EQ(root.GetDb<assets::AssetsConfig>(), &handle->Data()) << "rows of all databases find their assets in it";
  PatchBundle("songs", "aa", 1);
  PatchBundle("extra", "bb", 2);
  // An empty Android hash means that this bundle does not exist there. It must appear only after
  // the patch is applied for the other platform.
  PatchBundle("fruit", "", 3, "cc");
  PatchAsset("tune", "extra");
  PatchAsset("song", "extra");
  PatchAsset("pear", "", "fruit");
  std::string told;
  auto listener = New<TextAsset>();
  // The second round applies the same patch to a catalogue that already has it. Rows must be
  // updated in place, not added twice, and the listener must hear of the same bundles again, even
  // of "songs", whose values do not change.
  for (int twice = 0; twice < 2; ++twice) {
    told.clear();
    handle->ApplyPatch(
        *patch, kAndroid,
        {listener, [&told](const assetspatch::EngineAssetBundlePatch&, assets::EngineAssetBundle& bundle) {
           told += bundle.id + " ";
         }});
    EXPECT_EQ(Catalogue(), "songs aa1 L, extra bb2 R | tune:extra logo: song:extra");
    EXPECT_EQ(told, "songs extra ");
  }
  // This goes on top of the Android result. Rows with no value for this platform change nothing,
  // so "tune" and "song" stay in "extra", and only "fruit" and "pear" are new.
  handle->ApplyPatch(*patch, kIPhone);
  EXPECT_EQ(Catalogue(), "songs aa1 L, extra bb2 R, fruit cc0 R | tune:extra logo: song:extra pear:fruit");
  handle->ClearRemoteData();
  // What the patch added or moved is gone, "tune" included. The bundle "songs" and the untouched
  // "logo" remain.
  EXPECT_EQ(Catalogue(), "songs aa1 L | logo:");
}

TEST_F(AssetCatalogueTest, ABundleIsKnownByItsContent) {
  auto bundle = New<assets::EngineAssetBundle>();
  bundle->id = "ui_shop";
  bundle->Hash = "3f2a";
  bundle->CRC = 17;
  // The name is the id, an underscore, then hash and checksum with nothing between them: "3f2a"
  // and 17 give "3f2a17".
  EXPECT_EQ(EngineAssetBundleExtensions::GetBundleFilename(bundle.get()), "ui_shop_3f2a17.bundle");
  // Computes the version anew at each call, so the changes to the bundle below take effect.
  auto version = [&] { return EngineAssetBundleExtensions::GetHashForCaching(bundle.get()); };
  const BundleCache::Version ofCrc = version();
  bundle->HashSource = assets::HashSource::AssetContents;
  EXPECT_NE(version(), ofCrc);
  // With AssetContents, 32 hexadecimal digits become 16 bytes, two digits each: "0a" gives 10 and
  // "0f" gives 15.
  bundle->Hash = "000102030405060708090a0b0c0d0e0f";
  EXPECT_EQ(version(), (BundleCache::Version{0, 1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15}));
  // A value outside the enumeration must be refused, not treated as one of the known sources.
  bundle->HashSource = static_cast<assets::HashSource>(7);
  EXPECT_THROW(version(), OutOfRangeError);
}

class AssetLoaderTest : public AssetCatalogueTest {
 protected:
  // The base constructor has already filled the handle, so the loader starts with a complete
  // catalogue.
  AssetLoaderTest() {
    loader = SceneObject::Create("assets")->AddComponent<DrovikAssetLoader>();
    loader->InitialiseWithoutDownload({handle, "0", ""});
  }
  // The counter lets a test tell one answer from none or from two, which object and error alone
  // could not show.
  template <class Result> void Keep(const Result& result) {
    object = result.Object;
    error = result.Error;
    ++results;
  }
  DrovikAssetLoader* loader;
  Ref<Object> object;
  std::string error;
  int results = 0;
};

// Two empty component types: the box in the test below has a Lid and lacks a Hinge, which gives
// one request that succeeds and one that fails.
struct Lid final : Component {
  using Authored = Fields<Component>;
};
struct Hinge final : Component {
  using Authored = Fields<Component>;
};

TEST_F(AssetLoaderTest, WhatShipsWithTheAppIsLoadedOrRefused) {
  auto text = New<TextAsset>();
  // An asset without a bundle is looked up under "Managed/" and its id, so this object answers for
  // the asset "text".
  Resources::Provide("Managed/text", text);
  SceneObject* box = SceneObject::Create("box");
  box->AddComponent<Lid>();
  Resources::Provide("Managed/box", box);
  auto owner = New<TextAsset>();
  // Call this once after each request. It first checks that no answer has come yet, then runs up
  // to five frames and expects exactly one answer. Both exchanges set the counter back to 0, ready
  // for the next request.
  auto wait = [&] {
    EXPECT_EQ(std::exchange(results, 0), 0) << "never within the call";
    for (int frame = 0; !results && frame < 5; ++frame) FrameLoop::Tick(0.1f);
    EXPECT_EQ(std::exchange(results, 0), 1);
    return error;
  };
  auto keep = [this](const auto& result) { Keep(result); };
  loader->LoadAsync(nullptr, {owner, keep});
  EXPECT_EQ(wait(), "Null Engine Asset");
  // The catalogue has this row, but nothing was provided under its name. The error is the one for
  // a wrong kind of object.
  loader->LoadAsync(AddAsset("nothing", ""), {owner, keep});
  EXPECT_EQ(wait(), "Loaded Asset was not a DrovikAsset");
  loader->LoadAsync(AddAsset("text", ""), {owner, keep});
  EXPECT_EQ(wait(), "");
  EXPECT_EQ(object, text);
  EXPECT_EQ(loader->Load<TextAsset>(handle->Data().GetAssetById("text")), text);
  EXPECT_FALSE(loader->Load(handle->Data().GetAssetById("tune"))) << "bundles open only over some frames";

  loader->InstantiateGameObjectAsync(handle->Data().GetAssetById("text"), {owner, keep});
  EXPECT_EQ(wait(), "Loaded Object could was not a GameObject");
  Ptr<assets::EngineAsset> boxAsset = AddAsset("box", "");
  loader->InstantiateGameObjectAsync<Lid>(boxAsset, {owner, keep});
  EXPECT_EQ(wait(), "");
  // The result is the component, not the object that carries it, so the copy is reached through
  // its owner.
  EXPECT_NE(As<Lid>(object)->Owner(), box) << "a copy";
  loader->InstantiateGameObjectAsync<Hinge>(boxAsset, {owner, keep});
  EXPECT_EQ(wait(), "Component not found on instantiated object");
}

TEST_F(AssetLoaderTest, AnActiveVariantTakesAnAssetsPlace) {
  auto snow = New<assets::EngineAssetVariant>(bakedRoot), rain = New<assets::EngineAssetVariant>(bakedRoot);
  snow->id = 1;
  rain->id = 2;
  handle->Data().variants.Add(snow);
  handle->Data().variants.Add(rain);
  auto set = New<assets::EngineAssetWithVariant>(bakedRoot);
  set->id = "logo";
  // The order of these entries matters: the one for variant 1 comes before the one for variant 2.
  for (auto [variant, asset] : {std::pair(1, "snowy"), std::pair(2, "rainy")}) {
    AddAsset(asset, "");
    auto entry = New<assets::EngineAssetVariantEntry>(bakedRoot);
    entry->variant_id = static_cast<std::uint32_t>(variant);
    entry->asset_id = asset;
    set->variants.Add(entry);
  }
  handle->Data().assetsWithVariant.Add(set);
  // Looks "logo" up afresh each time, because the replacement changes the pointer passed in and
  // not the catalogue.
  auto shown = [&] {
    Ptr<assets::EngineAsset> asset = handle->Data().GetAssetById("logo");
    loader->AssetVariantManager().TryReplaceAssetWithVariant(asset);
    return asset->id;
  };
  EXPECT_EQ(shown(), "logo");
  loader->AssetVariantManager().AddActiveVariant(rain);
  EXPECT_EQ(shown(), "rainy");
  loader->AssetVariantManager().AddActiveVariant(snow);
  // Variant 2 was activated first, yet variant 1 wins because its entry comes first in the set.
  EXPECT_EQ(shown(), "snowy") << "the set's own order counts";
  loader->AssetVariantManager().RemoveActiveVariant(snow);
  EXPECT_EQ(shown(), "rainy");
}

TEST(DrovikAsset, APictureOfTwoParts) {
  auto picture = [](std::uint32_t color) {
    Ref<Texture2D> texture = Texture2D::Create(2, 1);
    std::ranges::fill(texture->Pixels(), color);
    return texture->EncodePng();  // the engine can read this picture format
  };
  // ReadRecord looks the parts up by these names. Without an entry "Asset" it makes a picture and
  // not a reference.
  PackWriter writer;
  writer.Add("JpgData", "", "", picture(0xff0000ff));
  writer.Add("AlphaJpgData", "", "", picture(0xff808080));
  // The reader for ".asset" files must be known before the record is loaded.
  DrovikAsset::RegisterReader();
  const std::string folder = Application::PersistentDataPath() + "/resources";
  std::filesystem::create_directories(folder + "/Managed");
  WriteFile(folder + "/Managed/cover.asset", writer.Finish());
  Resources::AddFolder(folder);
  auto* record = As<DrovikAsset>(Resources::Load("Managed/cover"));
  Ref<Texture2D> texture = As<Texture2D>(record->Load());
  // The colour comes from the first picture and the top byte from the second: 0xff0000ff with grey
  // 0x80 gives 0x800000ff.
  EXPECT_EQ(texture->Pixels()[1], 0x800000ffu);
  // The record keeps its texture, so a second call returns the same one until it is destroyed.
  EXPECT_EQ(record->Load(), texture);
  DestroyImmediate(texture);
  EXPECT_TRUE(record->Load()) << "made anew";
  EXPECT_TRUE(DrovikJpgAsset::IsAssetJpgType("a/b.JPG"));
  EXPECT_FALSE(DrovikJpgAsset::IsAssetJpgType("a/b.png"));

  // The content build stores the transparency of a JPEG file in a second file beside it.
  const std::string source = Application::PersistentDataPath() + "/cover.jpg";
  WriteFile(source, picture(0xff0000ff));
  auto built = New<DrovikJpgAsset>();
  built->PopulateFromAsset(texture, source);
  // The new texture only has to be of a picture kind. The comparison is between the stored bytes
  // and the files.
  EXPECT_TRUE(built->IsSameAsset(New<Texture2D>(), source));
  // The second file appears after the record was filled, so the record is out of date until
  // PopulateFromAsset runs again. The ending differs from that of the source on purpose: both
  // spellings are accepted.
  WriteFile(Application::PersistentDataPath() + "/coverAlpha.jpeg", picture(0xff808080));
  EXPECT_FALSE(built->IsSameAsset(New<Texture2D>(), source));
  built->PopulateFromAsset(texture, source);
  EXPECT_TRUE(built->IsSameAsset(New<Texture2D>(), source));
  EXPECT_FALSE(built->IsSameAsset(New<TextAsset>(), source)) << "no picture";
  EXPECT_EQ(As<Texture2D>(built->Load())->Pixels()[1], 0x800000ffu);
}

}  // namespace lumaro
