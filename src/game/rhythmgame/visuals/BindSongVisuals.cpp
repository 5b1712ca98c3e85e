#include "game/rhythmgame/visuals/BindSongVisuals.h"

#include "core/injection/DiInjector.h"
#include "game/assets/DrovikAssetLoader.h"
#include "game/rhythmgame/play/RhythmGameAsset.h"
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElementCache.h"
#include "game/rhythmgame/visuals/notes/GameInteractionVisualFactory.h"
#include "game/rhythmgame/visuals/notes/HitBursts.h"
#include "game/rhythmgame/visuals/notes/MissInteractionVisual.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetRhythmGame.h"
#include "game/rhythmgame/visuals/track/TrackBeatLineView.h"
#include "game/rhythmgame/visuals/track/TrackViewBendyRhythmGame.h"
#include "model/config/game.h"

namespace lumaro {

namespace {

// They are bound before their services are there, and get those at last.
class SongObjects final : public Object {
 public:
  std::vector<Ref<SceneObject>> objects;
  void OnInjected() override {
    for (const Ref<SceneObject>& object : objects) injector->Inject(*object);
  }

 private:
  Inject<DiInjector> injector;
};

}  // namespace

void BindSongVisuals(DiContainer& song, const config::GameConfig& gameConfig, DrovikAssetLoader& assets) {
  auto objects = New<SongObjects>();
  auto make = [&]<class T>(std::type_identity<T>, EngineAsset* asset) {
    Ref<T> original = assets.Load<T>(asset);
    if (!original) throw InvalidOperationError(Concat("No template of a ", ShortName(KeyOf<T>()), " for the song: ", asset ? asset->id : "none is configured"));
    T* made = engine::Instantiate(*original);
    objects->objects.push_back(made->Owner());
    return song.Bind<T>().FromInstance(made);
  };
  const config::GameModeTemplates& templates = *gameConfig.GameModeTemplates;
  const config::GameplayAssets& gameplay = *gameConfig.GameplayAssets;
  make(std::type_identity<RhythmGameAsset>(), templates.GameModeAsset());
  make(std::type_identity<RhythmGameMaterialProvider>(), gameplay.RhythmGameMaterialProvider());
  make(std::type_identity<TrackViewBendyRhythmGame>(), templates.TrackViewBendy()).template And<IRhythmGameTrack>();
  if (auto* bursts = objects->objects.back()->GetComponentInChildren<HitBursts>(/*includeInactive=*/true)) song.Bind<HitBursts>().FromInstance(bursts);
  make(std::type_identity<TrackAccuracyTargetRhythmGame>(), templates.TrackAccuracyView()).template And<IRhythmGameAccuracyTarget>();
  make(std::type_identity<TrackBeatLineView>(), templates.TrackBeatLineView()).template And<IRhythmGameBeatLines>();
  make(std::type_identity<MissInteractionVisuals>(), gameplay.MissInteractionVisual()).template And<IRhythmGameMissMarkers>();

  song.Bind<SessionTrackSkinAssetLoader>();
  song.Bind<RhythmGameMeshElementCache>();
  song.Bind<VantorPooling>();
  song.Bind<IInteractionVisualFactory>().FromMethodInjected([](DiContainer& container) -> Ref<IInteractionVisualFactory> {
    const bool pools = container.Resolve<DeviceSettings>()->InteractionPoolingType.Value() == InteractionPoolingType::PoolAndSetupWhenVisible;
    if (pools) return New<PoolingGameInteractionVisualFactory>();
    return New<PreloadingGameInteractionVisualFactory>();
  });
  song.Bind<SongObjects>().FromInstanceInjected(objects);
}

}  // namespace lumaro
