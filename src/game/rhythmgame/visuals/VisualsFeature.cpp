#include "game/rhythmgame/visuals/VisualsFeature.h"

#include "game/assets/templates/TemplateCopies.h"
#include "game/rhythmgame/play/RhythmGameAsset.h"
#include "game/rhythmgame/visuals/SongRehearsal.h"
#include "game/rhythmgame/visuals/elements/RhythmGameMeshElementCache.h"
#include "game/rhythmgame/visuals/notes/GameInteractionVisualFactory.h"
#include "game/rhythmgame/visuals/notes/HitBursts.h"
#include "game/rhythmgame/visuals/notes/MissInteractionVisual.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "game/rhythmgame/visuals/track/TrackAccuracyTargetRhythmGame.h"
#include "game/rhythmgame/visuals/track/TrackBeatLineView.h"
#include "game/rhythmgame/visuals/track/TrackViewBendyRhythmGame.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

void VisualsFeature::BindSong(DiContainer& song, const config::GameConfig& gameConfig, TemplateCopies& copies) {
  const config::GameModeTemplates& templates = *gameConfig.GameModeTemplates;
  const config::GameplayAssets& gameplay = *gameConfig.GameplayAssets;
  copies.Bind<RhythmGameAsset>(song, templates.GameModeAsset());
  copies.Bind<RhythmGameMaterialProvider>(song, gameplay.RhythmGameMaterialProvider());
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
  song.Bind<SongRehearsal>();
  song.Bind<IInteractionVisualFactory>().FromMethodInjected(
      [](DiContainer& container) -> Ref<IInteractionVisualFactory> {
        const bool pools = container.Resolve<DeviceSettings>()->InteractionPoolingType.Value() ==
                           InteractionPoolingType::PoolAndSetupWhenVisible;
        if (pools) return New<PoolingGameInteractionVisualFactory>();
        return New<PreloadingGameInteractionVisualFactory>();
      });
}

}  // namespace lumaro
