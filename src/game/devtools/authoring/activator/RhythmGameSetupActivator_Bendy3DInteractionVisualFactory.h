#pragma once
#include "game/assets/DrovikAssetLoader.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/notes/InteractionVisual.h"

namespace lumaro {

class GameInteractionData;

// Creates the visuals for notes that are only shown, not played. Taps and flicks each have a pool that is filled in
// advance and grows when it is empty. All other visuals are created when their note appears, and destroyed when it
// disappears.
class RhythmGameSetupActivator_Bendy3DInteractionVisualFactory final
    : public Object,
      public IInteractionVisualFactory,
      public IDiDestroyedHandler {
 public:
  Task<> Initialise() override { co_await NextFrame(); }
  InteractionVisual* GetInteractionVisual(Interaction& note) override;
  void ReturnInteractionVisual(InteractionVisual& visual) override;
  CollectableVisual3DBendy* GetInteractionStarVisual() override;
  CollectableVisual3DBendy* GetInteractionTotaliserEventVisual() override;
  void ReturnInteractionStarVisual(CollectableVisual3DBendy& collectable) override;

  // Measures the notes and fills both pools. The track must already exist.
  void PrepareVisualsForInteractionsSync(const Notes& notes);
  // This and the next value are lengths along the track, in world units.
  float MaximumTapHeight() const { return maximumTapHeight; }
  float MaximumFlickHeight() const { return maximumFlickHeight; }
  Ref<Transform> ParentTransform() const;  // the parent of all visuals; null after it was destroyed

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  using Pool = std::vector<Ref<InteractionVisual>>;  // inactive visuals
  using Set = config::RhythmGameInteractionPrefabSet;
  using Template = EngineAsset* (Set::*)() const;
  EngineAsset* AssetOf(Template which) const;  // null when this song has no such notes
  InteractionVisual* Make(Template which);
  CollectableVisual3DBendy* MakeCollectable(Template which);
  void PoolTapInteractionVisual();
  void PoolFlickInteractionVisual();
  void AddToPool(Pool& pool, Template which);
  InteractionVisual* GetOrCreateTapInteractionVisual();
  InteractionVisual* GetOrCreateFlickInteractionVisual();
  static InteractionVisual* TakeFrom(Pool& pool);

  Inject<GameInteractionData> gameInteractionData;
  Inject<DrovikAssetLoader> assetLoader;
  Inject<DiInjector> injector;
  Ref<SceneObject> parent;
  float maximumTapHeight = 0, maximumFlickHeight = 0;
  Pool tapInteractionVisualPool, flickInteractionVisualPool;
};

}  // namespace lumaro
