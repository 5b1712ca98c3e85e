#include "game/startup/scenes/SongPreparation.h"

#include "game/assets/images/TileIconFactory.h"
#include "game/rhythmgame/hud/RhythmGameHUD.h"
#include "game/rhythmgame/hud/RhythmGameTutorialOverlay.h"
#include "game/rhythmgame/notes/GameInteractionController.h"
#include "game/rhythmgame/notes/IInteractionVisualFactory.h"
#include "game/rhythmgame/play/SongStart.h"
#include "game/rhythmgame/surroundings/TrackSideAccessory.h"
#include "game/rhythmgame/track/RhythmGameTrackSkinProvider.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"
#include "game/rhythmgame/visuals/track/SessionTrackSkinAssetLoader.h"
#include "game/ui/layout/LayerLayout.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/liveevents/LiveOpsEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "logic/song/GameSetup.h"

namespace lumaro {

Task<> SongPreparation::Load() {
  const TaskHandle parts[] = {
      coroutineRunner->StartCoroutine(ApplyTrackSkin()),
      coroutineRunner->StartCoroutine(tileIcons->PreLoadEventTileIcon()),
      coroutineRunner->StartCoroutine(hud->Initialise()), coroutineRunner->StartCoroutine(songStart->Load()),
      coroutineRunner->StartCoroutine(screenManager->EnsureAllScreensLoaded())};
  for (const TaskHandle& part : parts) co_await part;
}

Task<> SongPreparation::ApplyTrackSkin() {
  if (accessory) accessory->Initialise();
  const auto skin = trackSkin->Skin();
  if (!skin) co_return;
  co_await skinAssets->EnsureSkinAssetsDownloaded(skin);
  co_await materials->ApplySkin(skin);
}

Task<> SongPreparation::CreateNotes() {
  co_await noteVisuals->Initialise();
  co_await noteVisuals->PrepareVisualsForInteractions(notes->Interactions());
  co_await noteVisuals->PrepareVisualsForInteractions(notes->IntroInteractions());
}

void SongPreparation::AddEventIntro() {
  if (!gameSetup->AssociatedLiveOpsEvent) return;
  const logic::LiveOpsEvent* event = liveEvents->Find(gameSetup->AssociatedLiveOpsEvent.get());
  if (!event || !event->SongIntroOverlayAsset()) return;
  auto stretch = [](SceneObject* intro) {
    if (auto* area = intro ? intro->GetComponent<RectTransform>() : nullptr) QVUIExtensions::StretchToParent(*area);
  };
  const Ref<Transform> parent = overlay->Placement();
  engineFactory->InstantiateFromEngineAsset<SceneObject>(event->SongIntroOverlayAsset(), stretch, parent);
}

}  // namespace lumaro
