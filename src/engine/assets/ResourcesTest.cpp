#include <gtest/gtest.h>

#include <filesystem>

#include "engine/app/Application.h"
#include "engine/app/BackgroundLoading.h"
#include "engine/assets/AssetReader.h"
#include "engine/assets/PackWriter.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/loop/FrameLoop.h"

namespace engine {

class ResourcesTest : public testing::Test {
 protected:
  void Put(const std::string& name, std::string_view text) {
    std::string path = folder + "/" + name;
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    WriteFile(path, std::span(reinterpret_cast<const std::uint8_t*>(text.data()), text.size()));
  }
  std::string folder = Application::PersistentDataPath() + "/resources";
};

TEST_F(ResourcesTest, AFolderIsLoadedByName) {
  RegisterAssetReader({".rune"}, [](const Bytes& bytes, const std::string&) -> Ref<EngineObject> {
    if (bytes.empty()) throw Error("worn away");
    return New<TextAsset>();
  });
  Put("notes/first.txt", "hello");
  Put("notes/lost.rune", "");
  Put("box.json", R"({"name": "Box", "children": [{"use": "parts/lid"}]})");
  Put("parts/lid.json", R"({"name": "Lid", "colour": 1})");
  Resources::AddFolder(folder);
  EXPECT_EQ(Resources::Load<TextAsset>("notes/first")->Text(), "hello");
  EXPECT_EQ(Resources::Load("notes/first")->Name(), "first");
  EXPECT_FALSE(Resources::Load("notes/lost"));
  EXPECT_FALSE(Resources::Load("../resources/notes/first")) << "only what was found there has a name";
  EXPECT_EQ(Resources::Load<SceneObject>("box")->Transform()->Child(0)->Name(), "Lid");
  EXPECT_FALSE(Resources::Load<TextAsset>("box"));
}

TEST_F(ResourcesTest, PackedTemplatesReplaceThoseOfAnOlderRelease) {
  const std::string_view packed = R"({"name": "New"})";
  PackWriter templates;
  templates.Add("box", "", "", Bytes(packed.begin(), packed.end()));
  Put("box.json", R"({"name": "Old"})");
  WriteFile(folder + "/Templates.pack", templates.Finish());
  Resources::AddFolder(folder);
  EXPECT_EQ(Resources::Load<SceneObject>("box")->Name(), "New");
}

TEST_F(ResourcesTest, WhatNobodyNeedsIsForgotten) {
  Put("a.txt", "a");
  Put("b.txt", "b");
  Resources::AddFolder(folder);
  Resources::Provide("made", New<TextAsset>());
  Ref<AssetLoad<EngineObject>> load = Resources::LoadAsync("a");
  EXPECT_FALSE(load->Done());
  FrameLoop::Tick(0.1f);
  ASSERT_TRUE(load->Done());
  Ref<EngineObject> needed = load->asset;
  Weak<EngineObject> unneeded = Resources::Load("b");

  Ref<Operation> unload = Resources::UnloadUnusedAssets();
  EXPECT_EQ(Resources::Load("a"), needed);
  FrameLoop::Tick(0.1f);
  FrameLoop::Tick(0.1f);
  EXPECT_TRUE(unload->Done());
  EXPECT_FALSE(unneeded);
  EXPECT_EQ(Resources::Load("a"), needed);
  EXPECT_TRUE(Resources::Load("b")) << "read again";
  EXPECT_TRUE(Resources::Load("made"));
}

TEST_F(ResourcesTest, LargeFilesAreReadBesideTheGame) {
  *loadsInBackground = true;
  const std::string large(100'000, 'a');
  Put("music.txt", large);
  Put("damaged.rune", large);
  RegisterAssetDecoder({".rune"}, [](const Bytes&) -> AssetMaker { throw Error("worn away"); });
  Resources::AddFolder(folder);
  const std::vector loads = {
      Resources::LoadAsync("music"), Resources::LoadAsync("music"), Resources::LoadAsync("damaged")};
  FrameLoop::Tick(0.1f);  // another thread reads the files
  const Ref<EngineObject> neededAtOnce = Resources::Load("music");
  WaitForIdleWorkers();
  FrameLoop::Tick(0.1f);
  for (const Ref<AssetLoad<EngineObject>>& load : loads) ASSERT_TRUE(load->Done());
  EXPECT_EQ(As<TextAsset>(neededAtOnce.get())->Text(), large);
  EXPECT_EQ(loads[0]->asset, neededAtOnce);
  EXPECT_EQ(loads[1]->asset, neededAtOnce);
  EXPECT_FALSE(loads[2]->asset);
}

}  // namespace engine
