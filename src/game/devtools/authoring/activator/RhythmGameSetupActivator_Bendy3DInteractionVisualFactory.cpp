#include "game/devtools/authoring/activator/RhythmGameSetupActivator_Bendy3DInteractionVisualFactory.h"

#include "game/app/GameObjectUtils.h"
#include "game/app/contexts/DiEngineExtensions.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/visuals/notes/CollectableVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/FlickInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/TapInteractionVisual3DBendy.h"

namespace lumaro {

using ActivatorVisuals = RhythmGameSetupActivator_Bendy3DInteractionVisualFactory;

void ActivatorVisuals::OnInjected() {
  if (!parent) parent = SceneObject::Create("InteractionVisualFactory");
}
void ActivatorVisuals::OnDiDestroyed() { Destroy(parent); }

Ref<Transform> ActivatorVisuals::ParentTransform() const { return parent ? parent->Transform() : nullptr; }

// ---- The pools

void ActivatorVisuals::PrepareVisualsForInteractionsSync(const Notes& notes) {
  constexpr int kTaps = 20, kFlicks = 5;
  maximumTapHeight = maximumFlickHeight = 0;
  for (const Ref<Interaction>& note : notes) {
    const GameInteractionType kind = note->Info().InteractionType;
    if (kind == GameInteractionType::Tap) maximumTapHeight = std::max(maximumTapHeight, note->VisualHeight());
    if (kind == GameInteractionType::Flick) maximumFlickHeight = std::max(maximumFlickHeight, note->VisualHeight());
  }
  for (std::size_t i = tapInteractionVisualPool.size(); i < kTaps; ++i) PoolTapInteractionVisual();
  for (std::size_t i = flickInteractionVisualPool.size(); i < kFlicks; ++i) PoolFlickInteractionVisual();
}

void ActivatorVisuals::PoolTapInteractionVisual() { AddToPool(tapInteractionVisualPool, &Set::tap); }
void ActivatorVisuals::PoolFlickInteractionVisual() { AddToPool(flickInteractionVisualPool, &Set::flick); }
void ActivatorVisuals::AddToPool(Pool& pool, Template which) {
  InteractionVisual* visual = Make(which);
  if (!visual) return;
  visual->DoAllocations();
  SetActiveIfExists(visual, false);
  pool.push_back(visual);
}

InteractionVisual* ActivatorVisuals::GetOrCreateTapInteractionVisual() {
  if (tapInteractionVisualPool.empty()) PoolTapInteractionVisual();
  return TakeFrom(tapInteractionVisualPool);
}
InteractionVisual* ActivatorVisuals::GetOrCreateFlickInteractionVisual() {
  if (flickInteractionVisualPool.empty()) PoolFlickInteractionVisual();
  return TakeFrom(flickInteractionVisualPool);
}
InteractionVisual* ActivatorVisuals::TakeFrom(Pool& pool) {
  if (pool.empty()) return nullptr;  // the template is missing
  const Ref<InteractionVisual> visual = pool.front();
  pool.erase(pool.begin());
  SetActiveIfExists(visual, true);
  return visual.get();
}

// ---- Creating visuals

EngineAsset* ActivatorVisuals::AssetOf(Template which) const {
  const auto& set = gameInteractionData->CurrentInteractionSet();
  return set ? (set.get()->*which)() : nullptr;
}

InteractionVisual* ActivatorVisuals::Make(Template which) {
  return Instantiate(*injector, assetLoader->Load<InteractionVisual>(AssetOf(which)), ParentTransform());
}

InteractionVisual* ActivatorVisuals::GetInteractionVisual(Interaction& note) {
  InteractionVisual* visual = nullptr;
  switch (note.Info().InteractionType) {
    case GameInteractionType::Tap: visual = GetOrCreateTapInteractionVisual(); break;
    case GameInteractionType::Flick: visual = GetOrCreateFlickInteractionVisual(); break;
    default: visual = Make(note.Info().Kind().visual); break;
  }
  if (visual) visual->DoAllocations();
  return visual;
}

void ActivatorVisuals::ReturnInteractionVisual(InteractionVisual& visual) {
  Pool* pool =
      As<TapInteractionVisual3DBendy>(&visual) ? &tapInteractionVisualPool
      : As<FlickInteractionVisual3DBendy>(&visual)
          ? &flickInteractionVisualPool
          : nullptr;
  if (!pool) return DestroyImmediate(visual.Owner());
  SetActiveIfExists(&visual, false);
  pool->emplace_back(&visual);
}

CollectableVisual3DBendy* ActivatorVisuals::MakeCollectable(Template which) {
  auto* collectable =
      Instantiate(*injector, assetLoader->Load<CollectableVisual3DBendy>(AssetOf(which)), ParentTransform());
  if (collectable) collectable->Setup();
  return collectable;
}
CollectableVisual3DBendy* ActivatorVisuals::GetInteractionStarVisual() { return MakeCollectable(&Set::star); }
CollectableVisual3DBendy* ActivatorVisuals::GetInteractionTotaliserEventVisual() {
  return MakeCollectable(&Set::totaliserEventTile);
}
void ActivatorVisuals::ReturnInteractionStarVisual(CollectableVisual3DBendy& collectable) {
  DestroyImmediate(collectable.Owner());
}

}  // namespace lumaro
