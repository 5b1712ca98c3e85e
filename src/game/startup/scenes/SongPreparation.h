#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class EngineFactory;
class IInteractionVisualFactory;
class RhythmGameHUD;
class RhythmGameMaterialProvider;
class RhythmGameTrackSkinProvider;
class RhythmGameTutorialOverlay;
class ScreenManager;
class SessionTrackSkinAssetLoader;
class SongStart;
class TileIconFactory;
class TrackSideAccessory;

// Loads and creates everything that a song shows. The song's container creates this object:
//   co_await preparation->Load();
//   songStart->SetUp(trackCreator);
//   co_await preparation->CreateNotes();
class SongPreparation final : public Object {
 public:
  Task<> Load();  // the beatmap with its music, the track's skin, and all screens
  Task<> CreateNotes();
  void AddEventIntro();  // the introduction of the song's live event, if it has one

 private:
  Task<> ApplyTrackSkin();

  Inject<EngineFactory> engineFactory;
  Inject<GameInteractionController> notes;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<IInteractionVisualFactory> noteVisuals;
  Inject<logic::GameSetup> gameSetup;
  Inject<logic::UserLiveOpsEvents> liveEvents;
  Inject<RhythmGameHUD> hud;
  Inject<RhythmGameMaterialProvider> materials;
  Inject<RhythmGameTrackSkinProvider> trackSkin;
  Inject<RhythmGameTutorialOverlay> overlay;
  Inject<ScreenManager> screenManager;
  Inject<SessionTrackSkinAssetLoader> skinAssets;
  Inject<SongStart> songStart;
  Inject<TileIconFactory> tileIcons;
  Inject<TrackSideAccessory> accessory{optional};
};

}  // namespace lumaro
