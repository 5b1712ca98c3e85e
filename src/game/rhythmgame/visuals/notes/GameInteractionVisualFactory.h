#pragma once
#include "game/assets/templates/VantorPooling.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/notes/InteractionVisual.h"

namespace lumaro {

class GameInteractionData;
struct NoteKind;

// The base class of both factories. It gets the icons on notes from the song's pool.
class GameInteractionVisualFactory : public Object, public IInteractionVisualFactory, public IVantorPoolingListener {
 public:
  CollectableVisual3DBendy* GetInteractionStarVisual() override;
  CollectableVisual3DBendy* GetInteractionTotaliserEventVisual() override;
  void ReturnInteractionStarVisual(CollectableVisual3DBendy& collectable) override;

  void OnInjected() override { gameObjectPool->AddPoolingListener(this); }
  void OnVantorPoolInstanceCreated(PooledGameObject& pooledGameObject) override;  // prepares a new instance once

 protected:
  // From the song's set of templates. Null for ribbons in a song that is not deluxe.
  EngineAsset* TemplateFor(const NoteKind& kind) const;
  Task<> PrePoolCollectables(int stars, int tiles);

  Inject<GameInteractionData> gameInteractionData;
  Inject<VantorPooling> gameObjectPool;
  Inject<logic::GameSetup> gameSetup;
};

// Creates the visuals of all notes before the song, so that this takes no time while the song plays. Phones use this
// factory.
class PreloadingGameInteractionVisualFactory final : public GameInteractionVisualFactory, public IDiDestroyedHandler {
 public:
  Task<> Initialise() override;
  Task<> PrepareVisualsForInteractions(Notes notes) override;
  void UpdateVisualChangesForInteractions(const Notes& notes) override;
  InteractionVisual* GetInteractionVisual(Interaction& note) override;
  void ReturnInteractionVisual(InteractionVisual& visual) override { visual.Owner()->SetActive(false); }
  void OnDiDestroyed() override;

 private:
  struct Prepared {
    GameInteractionType kind{};
    Ref<InteractionVisual> visual;
  };
  void Prepare(Interaction& note);

  Inject<DiInjector> injector;
  Inject<DrovikAssetLoader> assetLoader;
  OrderedMap<GameInteractionType, Ref<DrovikAssetObjectWrapper<InteractionVisual>>> templates;
  std::unordered_map<int, Prepared> interactionVisualsByInteractionID;
};

// Uses a few visuals of each kind for the visible notes. It needs less memory, but has to change the meshes during the
// song.
class PoolingGameInteractionVisualFactory final : public GameInteractionVisualFactory {
 public:
  Task<> Initialise() override;
  InteractionVisual* GetInteractionVisual(Interaction& note) override;
  void ReturnInteractionVisual(InteractionVisual& visual) override { GameObjectPool::Release(visual.Owner().get()); }
};

}  // namespace lumaro
