#include "game/ui/screens/EngineFactory.h"

#include "game/config/Config.h"
#include "game/robot/GameForTests.h"
#include "game/ui/loading/LoadingScreen.h"
#include "model/assets.h"

namespace lumaro {

class EngineFactoryTest : public GameTest {
 protected:
  static Ptr<EngineAsset> Asset(const std::string& id) { return Config::AssetConfig().GetAssetById(id); }
  template <class T> T Await(Task<T> task) {
    const auto result = std::make_shared<std::optional<T>>();
    Ask<ICoroutineRunner>().StartCoroutine(Store(std::move(task), result));
    EXPECT_TRUE(Until([&] { return result->has_value(); }));
    return result->value_or(T{});
  }
  template <class T> static Task<> Store(Task<T> task, std::shared_ptr<std::optional<T>> result) {
    *result = co_await std::move(task);
  }
};

TEST_F(EngineFactoryTest, AnAssetIsLoadedOnceAndLetGoByItsLastUser) {
  EngineFactory& factory = Ask<EngineFactory>();
  static int loads = 0;
  *DrovikAssetLoader::OnBeforeLoad = [](Ptr<EngineAsset> asset) { loads += asset->id == "SongLoadingScreen"; };
  const Ptr<EngineAsset> screen = Asset("SongLoadingScreen");

  const auto loaded = Await(factory.Load<LoadingScreen>(std::vector{screen, Asset("GameCanvas"), screen}));
  ASSERT_TRUE(loaded.at(0));
  EXPECT_FALSE(loaded.at(1)) << "it is of another kind";
  EXPECT_EQ(loaded.at(2), loaded.at(0));
  factory.UnloadObject(*loaded[0]);
  Await(factory.Load<LoadingScreen>(screen));
  EXPECT_EQ(loads, 1);

  factory.UnloadObject(*loaded[0]);
  factory.UnloadObject(screen);
  Await(factory.Load<LoadingScreen>(screen));
  EXPECT_EQ(loads, 2);
}

TEST_F(EngineFactoryTest, ADelayedCopyWaitsForItsTemplateAndForItsTime) {
  EngineFactory& factory = Ask<EngineFactory>();
  for (float delay : {0.0f, 0.5f}) {
    std::vector<float> shares;
    EXPECT_TRUE(Await(factory.InstantiateFromEngineAssetWithDelay<LoadingScreen>(
        Asset("SongLoadingScreen"), nullptr, /*clearTransform=*/true, delay,
        {&factory, [&](float share) { shares.push_back(share); }})));
    EXPECT_NEAR(static_cast<float>(shares.size() - 1), delay * 60, 1);
    EXPECT_EQ(shares.back(), 1);
  }
}

}  // namespace lumaro
