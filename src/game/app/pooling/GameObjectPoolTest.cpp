#include <gtest/gtest.h>

#include "engine/assets/SceneManager.h"
#include "engine/loop/FrameLoop.h"
#include "engine/render/ParticleSystem.h"
#include "game/app/GameObjectUtils.h"
#include "game/app/pooling/PooledParticle.h"
#include "game/app/pooling/PoolingSettings.h"
#include "game/app/pooling/PrefabPool.h"
#include "game/componentlibrary/app/CanvasActivationPooledGameObject.h"
#include "game/componentlibrary/lighting/ShaderConstantStore.h"
#include "game/othergames/PoolStatsTracker.h"

namespace lumaro {

class GameObjectPoolTest : public testing::Test {
 protected:
  void SetUp() override {
    pool = New<GameObjectPool>();
    note = SceneObject::Create("note");
    note->SetActive(false);
  }
  Ref<GameObjectPool> pool;
  SceneObject* note = nullptr;
};

TEST_F(GameObjectPoolTest, TheLastToFallAsleepIsTheFirstToWake) {
  SceneObject* a = pool->TryGet(note);
  SceneObject* b = pool->TryGet(note);
  std::uint32_t firstUid = a->GetComponent<PooledGameObject>()->Uid;
  EXPECT_EQ(GetHierarchicalPath(*a), "AwakePooledGameObjects/note");
  GameObjectPool::Release(a);
  GameObjectPool::Release(a);  // releasing it twice must have no effect
  GameObjectPool::Release(b);
  EXPECT_FALSE(a->ActiveInHierarchy());
  EXPECT_EQ(pool->TryGet(note), b);
  EXPECT_EQ(pool->TryGet(note), a);
  EXPECT_NE(pool->TryGet(note), a);
  EXPECT_TRUE(a->ActiveInHierarchy());
  EXPECT_GT(a->GetComponent<PooledGameObject>()->Uid, firstUid);
}

TEST_F(GameObjectPoolTest, APieceWithACanvasSleepsInPlaceWithItsCanvasOff) {
  note->AddComponent<Canvas>();
  note->AddComponent<CanvasActivationPooledGameObject>();
  note->SetActive(true);
  SceneObject* list = SceneObject::Create("list");
  SceneObject* piece = pool->TryGet(note, list->Transform());
  GameObjectPool::Release(piece);
  EXPECT_EQ(GetHierarchicalPath(*piece), "list/note");
  EXPECT_TRUE(piece->ActiveInHierarchy());
  EXPECT_FALSE(piece->GetComponent<Canvas>()->Enabled());
  EXPECT_EQ(pool->TryGet(note, list->Transform()), piece);
  EXPECT_TRUE(piece->GetComponent<Canvas>()->Enabled());
}

TEST_F(GameObjectPoolTest, ACopyHasTheScaleOfItsTemplateInAScaledParent) {
  Transform* canvas = SceneObject::Create("canvas")->Transform();
  canvas->SetLocalScale({0.5f, 0.5f, 0.5f});
  for (int use = 0; use < 2; ++use) {
    SceneObject* piece = pool->TryGet(note, canvas, /*worldPositionStays=*/false);
    EXPECT_EQ(piece->Transform()->LocalScale(), Vec3(1, 1, 1)) << use;
    GameObjectPool::Release(piece);
  }
}

TEST_F(GameObjectPoolTest, ItsLimitsCountWhatStillExists) {
  auto* limits = note->AddComponent<PoolingSettings>();
  limits->MaxCreateSize = 3;
  limits->MaxPoolSize = 2;
  SceneObject* out[3] = {pool->TryGet(note), pool->TryGet(note), pool->TryGet(note)};
  EXPECT_EQ(pool->TryGet(note), nullptr);
  for (SceneObject* one : out) GameObjectPool::Release(one);
  FrameLoop::Tick(0.1f);  // the pool's limit is two, so the third copy was destroyed
  EXPECT_EQ(pool->GetOrCreatePool(*note).CreatedCount, 2);
  Destroy(out[1]);  // destroyed from outside while it is asleep
  FrameLoop::Tick(0.1f);
  EXPECT_EQ(pool->TryGet(note), out[0]);
  EXPECT_NE(pool->TryGet(note), nullptr);
}

TEST_F(GameObjectPoolTest, AfterItsEndReturnedObjectsAreDestroyed) {
  Ref<SceneObject> out = pool->TryGet(note, note->Transform());
  PrefabPool& notes = pool->GetOrCreatePool(*note);
  pool->Dispose();
  GameObjectPool::Release(out.get());
  EXPECT_THROW(notes.TryGet(*note, nullptr, {}, {}, /*posIsLocal=*/true), GameObjectPoolException);
  FrameLoop::Tick(0.1f);
  EXPECT_FALSE(out);
}

TEST_F(GameObjectPoolTest, ATrackerCountsWhatHadToBeMade) {
  auto tracker = New<PoolStatsTracker>();
  pool->PoolTracker = tracker;
  pool->DefaultMaxPoolSize = 1;
  pool->PrePool(note, 1);
  SceneObject* a = pool->TryGet(note);
  SceneObject* b = pool->TryGet(note);
  GameObjectPool::Release(a);
  GameObjectPool::Release(b);  // the pool is full
  pool->TryGet(note);
  auto& stats = tracker->Stats.at(note->InstanceId());
  EXPECT_EQ(Concat(stats.NumPrepooled, " ", stats.NumCacheMisses, " ", stats.MaxAwake, " ", stats.NumAwake, " ",
                   stats.NumAsleep),
            "1 1 2 1 -1");
}

TEST_F(GameObjectPoolTest, AnEffectReturnsWhenItsLastParticleHasDied) {
  note->SetActive(true);
  note->AddComponent<ParticleSystem>();
  auto* parent = SceneObject::Create("lane")->Transform();
  parent->SetPosition({5, 0, 0});
  PooledParticle* effect = pool->TryGetParticle(note, parent, {1, 0, 0}, {}, /*posIsLocal=*/true);
  EXPECT_EQ(effect->Placement()->Position(), Vec3(6, 0, 0));
  EXPECT_TRUE(effect->GetComponent<ParticleSystem>()->IsPlaying());
  FrameLoop::Tick(0.5f);
  effect->Stop();
  FrameLoop::Tick(0.1f);
  EXPECT_TRUE(effect->ActiveInHierarchy()) << "its particles play out";
  for (int frame = 0; frame < 60; ++frame) FrameLoop::Tick(0.1f);
  EXPECT_FALSE(effect->ActiveInHierarchy());
  EXPECT_EQ(pool->TryGetParticle(note), effect);
  EXPECT_TRUE(effect->GetComponent<ParticleSystem>()->IsPlaying()) << "plays anew";
}

TEST_F(GameObjectPoolTest, DestroyedChildrenAreCountedUntilTheFrameEnds) {
  for (const char* name : {"a", "b"}) SceneObject::Create(name, note->Transform());
  SceneObject::Create("c", note->Transform()->Child(0));
  EXPECT_EQ(GetHierarchicalPath(*FindInChildren(*note, "c")), "note/a/c");
  EXPECT_EQ(FindGameObjectsFromHierarchicalPath("note/a/c").size(), 1u);
  DestroyChildren(note);
  EXPECT_EQ(note->Transform()->ChildCount(), 2);
  DestroyChildren(note, /*removeFromParent=*/true);
  EXPECT_EQ(note->Transform()->ChildCount(), 0);
  DestroyChildren(nullptr);
  SetAllActive(true, std::vector<Ref<SceneObject>>{nullptr, note});
  EXPECT_TRUE(note->ActiveSelf());
}

TEST(ShaderConstantStore, KnowsPropertiesByTheNamesOfItsEnumeration) {
  enum class Shadow { _ShadowIntensity, _Radius };
  ShaderConstantStore<Shadow> shadow;
  EXPECT_EQ(shadow.Get(Shadow::_Radius), Property("_Radius"));
  EXPECT_NE(shadow.Get(Shadow::_ShadowIntensity), Property("_Radius"));
}

}  // namespace lumaro
