#pragma once
#include "game/assets/templates/VantorPooling.h"
#include "game/rhythmgame/visuals/IInteractionVisualFactory.h"
#include "game/rhythmgame/visuals/InteractionVisual.h"
#include "model/config/gameplay.h"

namespace lumaro {

class GameInteractionData;

// What both factories share: the signs that ride on notes come from the song's pool.
class GameInteractionVisualFactory
    : public Object,
      public IInteractionVisualFactory,
      public IVantorPoolingListener,
      public IDiDestroyedHandler {
 public:
  CollectableVisual3DBendy* GetInteractionStarVisual() override;
  CollectableVisual3DBendy* GetInteractionTotaliserEventVisual() override;
  void ReturnInteractionStarVisual(CollectableVisual3DBendy& collectable) override;

  void OnInjected() override { gameObjectPool->AddPoolingListener(this); }
  void OnDiDestroyed() override;
  void OnVantorPoolInstanceCreated(PooledGameObject& pooledGameObject) override;  // the only time that it is prepared

 protected:
  static constexpr int kKinds = 6;
  EngineAsset* TemplateFor(GameInteractionType kind) const;  // of the song's set
  Task<> PrePoolCollectables(int stars, int tiles);

  Inject<GameInteractionData> gameInteractionData;
  Inject<VantorPooling> gameObjectPool;
};

// Makes a visual for each note before the song, so that nothing is made while it plays. What phones use.
class PreloadingGameInteractionVisualFactory final : public GameInteractionVisualFactory {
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
  Inject<logic::GameSetup> gameSetup;
  std::array<Ref<DrovikAssetObjectWrapper<InteractionVisual>>, kKinds> templates;
  std::unordered_map<int, Prepared> interactionVisualsByInteractionID;
};

// Lends a few visuals of each kind to the notes that are on the screen. Needs less memory, but shapes them during the
// song.
class PoolingGameInteractionVisualFactory final : public GameInteractionVisualFactory {
 public:
  Task<> Initialise() override;
  InteractionVisual* GetInteractionVisual(Interaction& note) override;
  void ReturnInteractionVisual(InteractionVisual& visual) override { GameObjectPool::Release(visual.Owner().get()); }
};

}  // namespace lumaro
