#pragma once
#include "game/assets/DrovikAssetLoader.h"
#include "game/rhythmgame/visuals/IInteractionVisualFactory.h"
#include "game/rhythmgame/visuals/InteractionVisual.h"
#include "model/config/gameplay.h"

namespace lumaro {

class GameInteractionData;

// Lends visuals to notes that are only looked at. Taps and flicks come from two pools, which are filled in advance and
// grow when they are empty. All others are made when their note comes on the screen, and destroyed when it leaves.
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

  // Measures the notes and fills both pools. The track must be there.
  void PrepareVisualsForInteractionsSync(const Notes& notes);
  float MaximumTapHeight() const { return maximumTapHeight; }  // both in world units, along the track
  float MaximumFlickHeight() const { return maximumFlickHeight; }
  Ref<Transform> ParentTransform() const;  // of all visuals; none when their object is gone

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  using Pool = std::vector<Ref<InteractionVisual>>;  // inactive ones
  using Set = config::RhythmGameInteractionPrefabSet;
  using Template = EngineAsset* (Set::*)() const;
  EngineAsset* AssetOf(Template which) const;  // none: this song has no such notes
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
