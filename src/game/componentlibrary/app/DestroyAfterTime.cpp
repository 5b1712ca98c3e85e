#include "game/componentlibrary/app/DestroyAfterTime.h"

#include "game/app/GameObjectUtils.h"
#include "game/app/pooling/PooledGameObject.h"

namespace lumaro {

DestroyAfterTime* DestroyAfterTime::Add(const Ref<SceneObject>& gameObject, float time, bool removeComponent) {
  if (!gameObject) return nullptr;
  auto* timer = AddMissingComponent<DestroyAfterTime>(*gameObject);
  timer->destroyInSeconds = time;
  timer->removeComponent = removeComponent;
  timer->OnEnabled();  // on an active object, OnEnabled was already called without the time
  return timer;
}

void DestroyAfterTime::OnEnabled() { releaseTime = FrameClock::Current().Time() + destroyInSeconds; }

void DestroyAfterTime::OnUpdate() {
  if (FrameClock::Current().Time() < releaseTime) return;
  auto* pooled = GetComponent<PooledGameObject>();
  if (!pooled) return Destroy(Owner());
  if (removeComponent) Destroy(this);
  pooled->Release();
}

}  // namespace lumaro
