/*
 * Applies scene dressing at the start of an object's life: a random tint, objects switched by
 * platform, the player's name. PlatformSpecificEnv acts on creation, the other two on start. The
 * comparison at the end orders particles.
 */
#include "game/componentlibrary/props/SceneDressing.h"

#include "engine/app/Random.h"
#include "engine/render/Material.h"
#include "game/app/GameObjectUtils.h"

namespace lumaro {

void AutoTint::OnStarted() {
  auto* renderer = GetComponent<Renderer>();
  // With no colours there would be no valid index to draw, so an empty palette leaves the material
  // as it is.
  if (!renderer || !palette || palette->palette.empty() || !renderer->SharedMaterial()) return;
  const int chosen = Random::Range(0, static_cast<int>(palette->palette.size()));
  renderer->OwnMaterial()->values.Set(Property(materialProperty), palette->palette[chosen]);
}

void PlatformSpecificEnv::OnCreated() {
#ifdef __ANDROID__
  isAndroid = true;
#else
  // A build for anything but Android follows this setting, which is iOS unless it was changed.
  isAndroid = editorPreviewPlatform == PlatformSpecifier::Android;
#endif
  SetAllActive(!isAndroid, iosOnly);
  SetAllActive(isAndroid, AndroidOnly);
}

void NameText::OnStarted() {
  // Replaces the authored text, with an empty one if no name is stored.
  nameText = prefs->GetString("CachedPlayerUsername", "");
  GetComponent<SwayText3D>()->SetLocalisedText(nameText);
}

int PriorityCompare::Compare(const StaticParticles* x, const StaticParticles* y) {
  // A null x against a real y gives 1, the reverse gives -1, and two nulls give 0.
  if (!x || !y) return int(!x) - int(!y);
  return x->priority < y->priority ? -1 : int(x->priority > y->priority);
}

}  // namespace lumaro
