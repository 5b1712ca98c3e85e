#include "game/graphics/LodSwitcher.h"

#include "engine/Single.h"
#include "engine/scene/SceneObject.h"

namespace lumaro {

struct LodSwitcher::Detail {
  scaling::Lod now = scaling::Lod::One;
  Signal<> changed;
};

void LodSwitcher::SetDetail(scaling::Lod detail) {
  auto& all = engine::Single<Detail>();
  all.now = detail;
  all.changed.Dispatch();
}

// It goes on listening while it is hidden: that is how it comes back.
void LodSwitcher::OnEnabled() {
  auto& changed = engine::Single<Detail>().changed;
  changed.AddUnique(this, &LodSwitcher::Follow);
  Follow();
}

void LodSwitcher::OnDestroyed() { engine::Single<Detail>().changed.Remove(this, &LodSwitcher::Follow); }

void LodSwitcher::Follow() { Owner()->SetActive(lod < engine::Single<Detail>().now); }

}  // namespace lumaro
