#include "game/rhythmgame/visuals/notes/GameInteractionVisualFactory.h"

#include "game/app/contexts/DiEngineExtensions.h"
#include "game/rhythmgame/notes/GameInteractionData.h"
#include "game/rhythmgame/notes/Interaction.h"
#include "game/rhythmgame/notes/NoteKind.h"
#include "game/rhythmgame/visuals/notes/CollectableVisual3DBendy.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

// ---- GameInteractionVisualFactory

EngineAsset* GameInteractionVisualFactory::TemplateFor(const NoteKind& kind) const {
  const auto& set = gameInteractionData->CurrentInteractionSet();
  return set && (gameSetup->IsProMode || !kind.isDeluxeOnly) ? (set.get()->*kind.visual)() : nullptr;
}

Task<> GameInteractionVisualFactory::PrePoolCollectables(int stars, int tiles) {
  const auto& set = gameInteractionData->CurrentInteractionSet();
  if (!set) co_return;
  co_await gameObjectPool->PrePoolCoroutine<CollectableVisual3DBendy>(set->star(), stars);
  if (gameInteractionData->IsTotaliserEventSong())
    co_await gameObjectPool->PrePoolCoroutine<CollectableVisual3DBendy>(set->totaliserEventTile(), tiles);
}

CollectableVisual3DBendy* GameInteractionVisualFactory::GetInteractionStarVisual() {
  const auto& set = gameInteractionData->CurrentInteractionSet();
  return set ? gameObjectPool->TryGetC<CollectableVisual3DBendy>(set->star()) : nullptr;
}
CollectableVisual3DBendy* GameInteractionVisualFactory::GetInteractionTotaliserEventVisual() {
  const auto& set = gameInteractionData->CurrentInteractionSet();
  return set ? gameObjectPool->TryGetC<CollectableVisual3DBendy>(set->totaliserEventTile()) : nullptr;
}
void GameInteractionVisualFactory::ReturnInteractionStarVisual(CollectableVisual3DBendy& collectable) {
  GameObjectPool::Release(collectable.Owner().get());
}

void GameInteractionVisualFactory::OnVantorPoolInstanceCreated(PooledGameObject& instance) {
  if (auto* visual = instance.GetComponent<InteractionVisual>()) visual->DoAllocations();
  if (auto* collectable = instance.GetComponent<CollectableVisual3DBendy>()) collectable->Setup();
}

// ---- PreloadingGameInteractionVisualFactory

Task<> PreloadingGameInteractionVisualFactory::Initialise() {
  for (const NoteKind& kind : NoteKind::All()) {
    const Ptr<EngineAsset> asset = TemplateFor(kind);
    if (!asset) continue;
    co_await assetLoader->LoadObjectAsyncCoroutine<InteractionVisual>(
        asset,
        {this, [this, type = kind.type, asset](ObjectLoadResult<DrovikAssetObjectWrapper<InteractionVisual>> loaded) {
           if (loaded.IsError())
             Logger::WarnCh("Interaction", Concat("No template for notes from ", asset->id, ": ", loaded.Error));
           templates[type] = loaded.Object;
         }});
  }
  co_await PrePoolCollectables(5, 5);
}

Task<> PreloadingGameInteractionVisualFactory::PrepareVisualsForInteractions(Notes notes) {
  constexpr int kAtOnce = 20;  // the loading screen keeps moving meanwhile
  int made = 0;
  for (const Ref<Interaction>& note : notes) {
    Prepare(*note);
    if (++made % kAtOnce == 0) co_await NextFrame();
  }
}

void PreloadingGameInteractionVisualFactory::Prepare(Interaction& note) {
  const GameInteractionType kind = note.Info().InteractionType;
  Prepared& prepared = interactionVisualsByInteractionID[note.Info().Id];
  if (prepared.visual && prepared.kind != kind) {
    Destroy(prepared.visual->Owner());
    prepared.visual = nullptr;
  }
  if (!prepared.visual) {
    const auto& original = templates[kind];
    if (!original) return;
    prepared = {kind, Instantiate(*injector, original->Object())};
    prepared.visual->Owner()->SetActive(true);
    prepared.visual->DoAllocations();
  }
  prepared.visual->SetupForInteraction(note);
  prepared.visual->Owner()->SetActive(false);
}

void PreloadingGameInteractionVisualFactory::UpdateVisualChangesForInteractions(const Notes& notes) {
  for (const Ref<Interaction>& note : notes) Prepare(*note);
}

InteractionVisual* PreloadingGameInteractionVisualFactory::GetInteractionVisual(Interaction& note) {
  auto found = interactionVisualsByInteractionID.find(note.Info().Id);
  if (found == interactionVisualsByInteractionID.end() || !found->second.visual) {
    Logger::WarnCh("Interaction", Concat("No interaction preloaded for interaction id ", note.Info().Id, " of type ",
                                         EnumName(note.Info().InteractionType)));
    return nullptr;
  }
  found->second.visual->Owner()->SetActive(true);
  return found->second.visual.get();
}

void PreloadingGameInteractionVisualFactory::OnDiDestroyed() {
  for (auto& [id, prepared] : interactionVisualsByInteractionID)
    if (prepared.visual) Destroy(prepared.visual->Owner());
  interactionVisualsByInteractionID.clear();
  for (auto& [kind, original] : templates)
    if (original) original->Dispose();
}

// ---- PoolingGameInteractionVisualFactory

Task<> PoolingGameInteractionVisualFactory::Initialise() {
  for (const NoteKind& kind : NoteKind::All())
    if (Ptr<EngineAsset> asset = TemplateFor(kind))
      co_await gameObjectPool->PrePoolCoroutine<InteractionVisual>(asset, kind.mostAtOnce);
  co_await PrePoolCollectables(2, 5);
}

InteractionVisual* PoolingGameInteractionVisualFactory::GetInteractionVisual(Interaction& note) {
  return gameObjectPool->TryGetC<InteractionVisual>(TemplateFor(note.Info().Kind()));
}

}  // namespace lumaro
