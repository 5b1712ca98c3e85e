#include "engine/ui/Canvas.h"
#include "game/app/pooling/GameObjectPool.h"
#include "game/componentlibrary/testing/LibraryStages.h"

namespace lumaro {

static const AddStage pooledObjects("pooled objects for templates", [](Stage& stage) {
  UseTexts({});
  ObjectTemplate::Provide(
      "stages/short",
      R"({"use": "widgets/Medal", "set": {"Face": {"sign": "Star"}}, "components": [{"type": "DestroyAfterTime", "fields": {"destroyInSeconds": 1}}]})");
  ObjectTemplate::Provide(
      "stages/card",
      R"({"use": "widgets/Medal", "set": {"Face": {"sign": "Note"}}, "components": [{"type": "Canvas"}, {"type": "CanvasActivationPooledGameObject"}]})");
  SceneObject& page = ShowExhibits(
      stage, {{"DestroyAfterTime", R"("components": [])"}, {"CanvasActivationPooledGameObject", R"("components": [])"}},
      /*height=*/260);
  const auto pool = New<GameObjectPool>();
  auto take = [pool, &page](const char* name, const char* exhibit) {
    return pool->TryGet(
        Resources::Load<SceneObject>(name), FindInChildren(page, exhibit)->Transform(), /*worldPositionStays=*/false);
  };
  const Ref<SceneObject> card = take("stages/card", "CanvasActivationPooledGameObject");
  const Ref<SceneObject> effect = take("stages/short", "DestroyAfterTime");

  stage.Expect("the effect ends by itself", [=] { return !effect->ActiveInHierarchy(); }, /*withinSeconds=*/1.1f);
  stage.Step("the card returns to its pool", [=] { GameObjectPool::Release(card.get()); });
  stage.Expect("it is hidden, but still active", [=] {
    return card->ActiveInHierarchy() && !card->GetComponent<Canvas>()->Enabled();
  });
  stage.Wait(0.3f);
  stage.Step("both are used again", [=] {
    take("stages/card", "CanvasActivationPooledGameObject");
    take("stages/short", "DestroyAfterTime");
  });
  stage.Expect("they are the same objects", [=] {
    return effect->ActiveInHierarchy() && card->GetComponent<Canvas>()->Enabled();
  });
});

}  // namespace lumaro
