#include "game/rhythmgame/visuals/VisualsFeature.h"

#include "game/assets/templates/TemplateCopies.h"
#include "game/config/DeveloperSettings.h"
#include "game/rhythmgame/track/RhythmGameAsset.h"
#include "game/rhythmgame/track/RhythmGameCamera.h"
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElementCache.h"
#include "game/rhythmgame/visuals/intensity/RendererInteractionVisualExtra.h"
#include "game/rhythmgame/visuals/intensity/VisualIntensityVFX.h"
#include "game/rhythmgame/visuals/notes/CollectableVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/FlickInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/GameInteractionVisualFactory.h"
#include "game/rhythmgame/visuals/notes/HitBursts.h"
#include "game/rhythmgame/visuals/notes/HoldFlickInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/HoldInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/InteractionBendyDebugVisuals.h"
#include "game/rhythmgame/visuals/notes/MissInteractionVisual.h"
#include "game/rhythmgame/visuals/notes/SwitchHoldFlickInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/notes/TapInteractionVisual3DBendy.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetRhythmGame.h"
#include "game/rhythmgame/visuals/track/TrackBeatLineView.h"
#include "game/rhythmgame/visuals/track/TrackControllerViewLanesFeedback.h"
#include "game/rhythmgame/visuals/track/TrackViewBendyRhythmGame.h"
#include "game/text/SwayText3D.h"
#include "logic/song/GameSetup.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

void VisualsFeature::RegisterTypes() {
  RegisterComponents<RhythmGameMeshElement, RhythmGameSpriteElement, RhythmGameMaterialProvider>();
  RegisterComponents<RhythmGameTextElement, SwayText3D, InteractionBendyDebugVisuals>();
  RegisterComponents<RhythmGameSplineMeshProvider, RhythmGameSplineVisualElement, SwitchHoldInteractionVisual3DBendy,
                     SwitchHoldFlickInteractionVisual3DBendy>();
  RegisterComponents<TapInteractionVisual3DBendy, FlickInteractionVisual3DBendy, HoldInteractionVisual3DBendy,
                     HoldFlickInteractionVisual3DBendy>();
  RegisterComponents<InteractionCollectableVisual3DBendy, InteractionTotaliserEventTile3DBendy, MissInteractionVisual,
                     MissInteractionVisuals, HitBurst, HitBursts>();
  RegisterComponents<TrackViewBendy, TrackViewBendyRhythmGame, TrackControllerViewLaneFeedback,
                     TrackControllerViewLanesFeedback>();
  RegisterComponents<RhythmGameAsset, RhythmGameCamera, TrackAccuracyTargetView, TrackAccuracyTargetRhythmGame,
                     TrackBeatLineView>();
  RegisterComponents<VisualIntensityDefinition, VisualIntensityColorSetter, VisualIntensityVFXDefinition,
                     VisualIntensityVFX, RendererInteractionVisualExtra>();
  RegisterAssets<InteractionVisualExtra>();  // a base class that references use
}

void VisualsFeature::BindSong(DiContainer& song, const logic::GameSetup& setup, const config::GameConfig& gameConfig,
                              TemplateCopies& copies) {
  const config::GameModeTemplates& templates = *gameConfig.GameModeTemplates;
  const config::GameplayAssets& gameplay = *gameConfig.GameplayAssets;
  copies.Bind<RhythmGameAsset>(song, templates.GameModeAsset());
  copies.Bind<RhythmGameMaterialProvider>(song, gameplay.RhythmGameMaterialProvider());
  if (setup.IsProMode) {  // only these songs have ribbons
    if (assets::EngineAsset* pieces = gameplay.RhythmGameMeshProvider())
      copies.Bind<RhythmGameSplineMeshProvider>(song, pieces);
    else song.Bind<RhythmGameSplineMeshProvider>().FromInstance(RhythmGameSplineMeshProvider::OfTheGame());
  }
  auto* track = copies.Make<TrackViewBendyRhythmGame>(templates.TrackViewBendy());
  song.Bind<TrackViewBendyRhythmGame>().FromInstance(track).And<IRhythmGameTrack>();
  if (auto* bursts = track->GetComponentInChildren<HitBursts>(/*includeInactive=*/true))
    song.Bind<HitBursts>().FromInstance(bursts);
  copies.Bind<TrackAccuracyTargetRhythmGame>(song, templates.TrackAccuracyView()).And<IRhythmGameAccuracyTarget>();
  copies.Bind<TrackBeatLineView>(song, templates.TrackBeatLineView()).And<IRhythmGameBeatLines>();
  copies.Bind<MissInteractionVisuals>(song, gameplay.MissInteractionVisual()).And<IRhythmGameMissMarkers>();

  song.Bind<SessionTrackSkinAssetLoader>();
  song.Bind<RhythmGameMeshElementCache>();
  song.Bind<VantorPooling>();
  song.Bind<IInteractionVisualFactory>().FromMethodInjected(
      [](DiContainer& container) -> Ref<IInteractionVisualFactory> {
        const bool preloads =
            container.Resolve<DeveloperSettings>()->InteractionPoolingType.Value() ==
            InteractionPoolingType::SetupAllInteractionsAtStartup;
        if (preloads) return New<PreloadingGameInteractionVisualFactory>();
        return New<PoolingGameInteractionVisualFactory>();
      });
}

}  // namespace lumaro
