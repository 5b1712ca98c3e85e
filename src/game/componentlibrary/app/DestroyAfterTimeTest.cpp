#include <gtest/gtest.h>

#include "engine/loop/FrameLoop.h"
#include "game/app/pooling/GameObjectPool.h"
#include "game/componentlibrary/app/DestroyAfterTime.h"

namespace lumaro {
namespace {

void Pass(float seconds) {
  for (; seconds > 0.01f; seconds -= 0.1f) FrameLoop::Tick(0.1f);
}

TEST(DestroyAfterTime, ReturnsAPooledEffectAfterEachUseAndDestroysAnyOther) {
  Ref<SceneObject> loose = SceneObject::Create("loose");
  DestroyAfterTime::Add(loose, 0.5f, /*removeComponent=*/false);
  Pass(0.3f);
  EXPECT_TRUE(loose);
  Pass(0.4f);
  EXPECT_FALSE(loose);

  SceneObject* spark = SceneObject::Create("spark");
  auto pool = New<GameObjectPool>();
  Ref<SceneObject> effect = pool->TryGet(spark);
  effect->AddComponent<DestroyAfterTime>();
  for (int use = 0; use < 2; ++use) {
    Pass(1.3f);
    EXPECT_TRUE(effect->GetComponent<PooledGameObject>()->Alive);
    Pass(0.4f);
    EXPECT_FALSE(effect->GetComponent<PooledGameObject>()->Alive);
    EXPECT_EQ(pool->TryGet(spark), effect.get());
  }
  pool->Dispose();
}

}  // namespace
}  // namespace lumaro
