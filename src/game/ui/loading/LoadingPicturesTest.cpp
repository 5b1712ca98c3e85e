#include <gtest/gtest.h>

#include <thread>

#include "core/time/StoppedSystemClock.h"
#include "data/DrovikJson.h"
#include "engine/app/Application.h"
#include "engine/app/HttpServerForTests.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/Texture2D.h"
#include "game/app/lifecycle/VantorAppTime.h"
#include "game/ui/loading/LoadingScreenLiveOpsController.h"
#include "model/liveopsloadingscreenconfig.h"

namespace lumaro {

namespace {

class LoadingPictures : public testing::Test {
 protected:
  LoadingPictures() {
    container.Bind<ICoroutineRunner>().From<TaskRunner>();
    container.Bind<IPrefsStorage>().From<MemoryPrefsStorage>();
    container.BindWithId<IFileStorage>(StreamableImageController::StreamableImageStorage)
        .FromInstance(New<FileStorage>(Application::PersistentDataPath() + "/pictures"));
    container.Bind<StreamableImageController>();
    container.Bind<VantorAppTime>();
    container.Bind<LoadingScreenLiveOpsController>();
    container.Initialize();
    pictures = container.Resolve<LoadingScreenLiveOpsController>();
  }
  ~LoadingPictures() override { container.Destroy(); }

  void Refresh(const std::string& screens) {
    config = DrovikJson::Deserialize<liveopsloadingscreenconfig::LiveOpsLoadingScreenConfig>(
        Concat(R"({"loadingScreens": [)", screens, "]}"));
    pictures->RefreshScreens(*config);
  }
  std::string Shown() const {
    const auto* screen = pictures->GetAvailableLoadingScreen();
    return screen ? screen->idLabel : "the screen's own";
  }

  DiContainer container;
  Ptr<liveopsloadingscreenconfig::LiveOpsLoadingScreenConfig> config;
  LoadingScreenLiveOpsController* pictures = nullptr;
};

TEST_F(LoadingPictures, EachIsShownDuringItsPeriod) {
  const auto day = [](int number) { return DateTime::FromDate(2027, 1, number); };
  const auto screen = [&](const char* name, int first, int last) {
    return Concat(R"({"id": )", first, R"(, "idLabel": ")", name, R"(", "timeLimited": true, "startTimeMsecs": )",
                  day(first).UnixMilliseconds(), R"(, "endTimeMsecs": )", day(last).UnixMilliseconds(),
                  R"(, "mainImage": {"id": ")", name, R"(", "url": "shipped://)", name, R"("}})");
  };
  StopSystemClockAt(day(4));
  Refresh(Concat(screen("over", 1, 3), ",", screen("fireflies", 5, 10), ",", screen("lanterns", 12, 20)));
  const std::pair<int, const char*> cases[] = {
      {4, "the screen's own"}, {5, "fireflies"}, {10, "fireflies"}, {11, "the screen's own"}, {12, "lanterns"}};
  for (const auto& [number, shown] : cases) {
    StopSystemClockAt(day(number));
    EXPECT_EQ(Shown(), shown) << "on day " << number;
  }
}

TEST_F(LoadingPictures, TheyComeOneAfterTheOtherAndADamagedOneIsLeftOut) {
  const std::vector<std::uint8_t> png = Texture2D::Create(8, 4)->EncodePng();
  const HttpServerForTests server([&](const std::string& path) {
    if (path == "/damaged") return HttpServerForTests::Answer("no picture");
    return HttpServerForTests::Answer({reinterpret_cast<const char*>(png.data()), png.size()});
  });
  const auto screen = [&](const char* name) {
    return Concat(R"({"idLabel": ")", name, R"(", "mainImage": {"id": ")", name, R"(", "url": ")", server.Address(),
                  "/", name, R"("}})");
  };
  Refresh(Concat(screen("damaged"), ",", screen("whole")));
  EXPECT_EQ(Shown(), "the screen's own") << "a loading screen waits for no download";
  for (int frame = 0; Shown() != "whole" && frame < 60'000; ++frame) {
    FrameLoop::Tick(0.001f);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(Shown(), "whole");
  EXPECT_EQ(server.Requests(), (std::vector<std::string>{"/damaged", "/whole"}));
}

}  // namespace

}  // namespace lumaro
