#include "game/graphics/LodSwitcher.h"

#include "engine/scene/SceneObject.h"
#include "game/graphics/QualityModules.h"

namespace lumaro {

// The component also listens while its object is inactive. Otherwise it could not activate the object again.
void LodSwitcher::OnEnabled() {
  if (!std::exchange(isSubscribed, true)) LodQualityModule::Subscribe({this, &LodSwitcher::Follow});
  Follow(LodQualityModule::LOD());
}

void LodSwitcher::OnDestroyed() { LodQualityModule::Unsubscribe({this, &LodSwitcher::Follow}); }

void LodSwitcher::Follow(scaling::Lod detail) { Owner()->SetActive(lod < detail); }

}  // namespace lumaro
