#include <gtest/gtest.h>

#include <thread>

#include "engine/app/Application.h"
#include "engine/app/BackgroundLoading.h"
#include "engine/app/HttpServerForTests.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/assets/images/StreamingSessionUtils.h"
#include "game/assets/images/TileIconFactory.h"
#include "game/assets/images/VantorStreamableImageControllerSettings.h"
#include "model/config/events.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/liveopseventconfig.h"

namespace lumaro {

class ImagesTest : public testing::Test {
 protected:
  ImagesTest() {
    *loadsInBackground = true;  // as in a game with a window
    config->StreamingSettings = New<config::StreamingSettings>();
    config->StreamingSettings->timeoutDuration = 5;
    config->LiveOpsTotaliserEventSettings = New<config::LiveOpsTotaliserEventSettings>();
    config->LiveOpsTotaliserEventSettings->tileIconLoadingTimeoutSecs = 5;
    container.Bind<ICoroutineRunner>().From<TaskRunner>();
    container.Bind<config::GameConfig>().FromInstance(config);
    container.Bind<logic::GameSetup>().FromInstance(setup);
    container.BindWithId<IFileStorage>(StreamableImageController::StreamableImageStorage)
        .FromInstance(New<FileStorage>(Application::PersistentDataPath() + "/streamedimages"));
    container.Bind<StreamableImageController>().And<IStreamableImageController>();
    container.Bind<VantorStreamableImageControllerSettings>().And<StreamableImageControllerSettings>();
    container.Bind<StreamingSessionUtils>();
    container.Bind<TileIconFactory>();
    container.Initialize();
    images = container.Resolve<StreamableImageController>();
  }
  void TearDown() override { container.Destroy(); }
  Ptr<imagestreaming::StreamableImage> Image(const std::string& id) const {
    auto image = New<imagestreaming::StreamableImage>();
    image->id = id;
    image->url = server.Address() + "/" + id;
    return image;
  }
  template <class F>
  static void WaitUntil(F&& isDone) {
    for (int frame = 0; !isDone() && frame < 60'000; ++frame) {
      FrameLoop::Tick(0.001f);
      std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(isDone());
  }
  struct Viewer final : Object {
    void Show(const Ref<Texture2D>& texture) {
      shown = texture;
      ++answers;
    }
    Ref<Texture2D> shown;
    int answers = 0;
  };

  const std::vector<std::uint8_t> picture = Texture2D::Create(8, 4)->EncodePng();
  HttpServerForTests server{[this](const std::string& path) {
    if (path == "/lost.png") return HttpServerForTests::Answer("", "404 Not Found");
    if (path == "/text.png") return HttpServerForTests::Answer("no picture");
    return HttpServerForTests::Answer({reinterpret_cast<const char*>(picture.data()), picture.size()});
  }};
  Ptr<config::GameConfig> config = New<config::GameConfig>();
  Ref<logic::GameSetup> setup = New<logic::GameSetup>();
  DiContainer container;
  StreamableImageController* images = nullptr;
};

TEST_F(ImagesTest, APictureIsFetchedOnceAndGoesWithItsLastViewer) {
  auto first = New<Viewer>(), second = New<Viewer>();
  const auto image = Image("a.png");
  images->LoadImage(image, {first, &Viewer::Show});
  images->LoadImage(image, {second, &Viewer::Show});
  WaitUntil([&] { return second->answers == 1; });
  EXPECT_EQ(first->shown->Width(), 8);
  EXPECT_EQ(first->shown, second->shown);
  EXPECT_EQ(images->LoadedItemsByUrl()[image->url].RefCount, 2);
  images->RemoveInterestInImage(image, {first, &Viewer::Show});
  auto nameless = Image("a.png");
  nameless->id.clear();
  images->LoadImage(nameless, {first, &Viewer::Show});
  images->RemoveInterestInImage(nameless, {first, &Viewer::Show});
  EXPECT_TRUE(second->shown);
  images->RemoveInterestInImage(image, {second, &Viewer::Show});
  EXPECT_FALSE(second->shown);

  images->LoadImage(image, {first, &Viewer::Show});
  images->RemoveInterestInImage(image, {first, &Viewer::Show});
  images->LoadImage(image, {second, &Viewer::Show});
  WaitUntil([&] { return second->answers == 2; });
  EXPECT_EQ(first->answers, 2) << "it has left before the picture came";
  EXPECT_EQ(server.Requests().size(), 1u) << "it was on the device";
}

TEST_F(ImagesTest, EachDebugDelayHoldsBackOnlyItsOwnKindOfLoad) {
  auto& settings = *container.Resolve<VantorStreamableImageControllerSettings>();
  const struct {
    const char* id;
    bool delaysDownloads, delaysFiles, isHeldBack;
  } cases[] = {
      {"a.png", true, false, true},
      {"a.png", true, false, false},  // it is already on the device
      {"a.png", false, true, true},
      {"b.png", false, true, false}};
  for (const auto& c : cases) {
    settings.SetDownloadDelayEnabled(c.delaysDownloads);
    settings.SetFileLoadDelayEnabled(c.delaysFiles);
    auto viewer = New<Viewer>();
    images->LoadImage(Image(c.id), {viewer, &Viewer::Show});
    if (c.isHeldBack) {  // the load is delayed by 5 to 10 seconds
      for (int frame = 0; frame < 45; ++frame) FrameLoop::Tick(0.1f);
      EXPECT_EQ(viewer->answers, 0);
      for (int frame = 0; frame < 55; ++frame) FrameLoop::Tick(0.1f);
    }
    WaitUntil([&] { return viewer->answers == 1; });  // waits at most 3 seconds
    images->RemoveInterestInImage(Image(c.id), {viewer, &Viewer::Show});
  }
}

TEST_F(ImagesTest, WhatCannotBeHadIsToldAndTriedAgain) {
  auto viewer = New<Viewer>();
  auto wrong = Image("a.png");
  wrong->url = "a.png";
  images->LoadImage(nullptr, {viewer, &Viewer::Show});
  images->LoadImage(wrong, {viewer, &Viewer::Show});
  images->LoadImage(Image("../a.png"), {viewer, &Viewer::Show});
  EXPECT_EQ(viewer->answers, 3);
  for (const char* id : {"lost.png", "text.png", "text.png"}) {
    const int before = viewer->answers;
    images->LoadImage(Image(id), {viewer, &Viewer::Show});
    WaitUntil([&] { return viewer->answers == before + 1; });
    EXPECT_FALSE(viewer->shown) << id;
  }
  EXPECT_EQ(server.Requests().size(), 3u);
}

TEST_F(ImagesTest, ASongWaitsForItsLookButNotForEver) {
  auto* runner = container.Resolve<ICoroutineRunner>();
  auto* session = container.Resolve<StreamingSessionUtils>();
  TaskHandle wait = runner->StartCoroutine(
      session->EnsureImagesDownloaded(images, {Image("a.png"), nullptr, Image("lost.png")}, /*allowTimeout=*/false));
  WaitUntil([&] { return wait.Done(); });
  EXPECT_TRUE(images->TestImageDownloaded(*Image("a.png")));
  wait = runner->StartCoroutine(session->EnsureImageDownloaded(images, Image("c.png"), /*allowTimeout=*/false));
  WaitUntil([&] { return wait.Done(); });
  EXPECT_TRUE(images->TestImageDownloaded(*Image("c.png")));
  config->StreamingSettings->timeoutDuration = 0;
  EXPECT_TRUE(
      runner->StartCoroutine(session->EnsureImagesDownloaded(images, {Image("b.png")}, /*allowTimeout=*/true)).Done());
  EXPECT_TRUE(
      runner->StartCoroutine(session->EnsureImageDownloaded(images, Image("d.png"), /*allowTimeout=*/true)).Done());

  auto* icons = container.Resolve<TileIconFactory>();
  auto event = New<liveopseventconfig::LiveOpsTotaliserEventTemplate>();
  event->tileIcon = Image("tile.png");
  setup->AssociatedLiveOpsEvent = event;
  wait = runner->StartCoroutine(icons->PreLoadEventTileIcon());
  EXPECT_FALSE(icons->IsTileIconLoaded());
  EXPECT_FALSE(icons->GetTileIconSprite());
  WaitUntil([&] { return wait.Done(); });
  EXPECT_TRUE(icons->IsTileIconLoaded());
  EXPECT_EQ(icons->GetTileIconSprite()->pixels.width, 8);
}

}  // namespace lumaro
