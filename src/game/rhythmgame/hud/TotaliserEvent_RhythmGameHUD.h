#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/hud/Popup.h"
#include "model/config.fwd.h"

namespace engine {
class CanvasGroup;
}

namespace lumaro {

namespace logic {
class GameSetup;
}
class EventHeaderElement;
class AudioInfoDataProvider;
class DeviceSettings;
class NoxAudio;
class Interaction;
class IRhythmGameAccuracyFeedback;
class RhythmGameTotaliserEventTilesSystem;
class SwayText;
class VantorPooling;
class VisibleInteractions;
struct CollectableCollectionData;

// The HUD section of a totaliser event: the sum of its points, and a ticker with the points just won, "+30".
// It switches itself off in other songs.
class TotaliserEvent_RhythmGameHUD final : public Component {
 public:
  void TryTrackAccuracyFeedbackUI(IRhythmGameAccuracyFeedback& feedback);  // moves the ticker under its spawn point
  void OnStarted() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void Collected(const CollectableCollectionData& collectionData, int pointsGained, int newTotalPoints);
  void DoTappedVfx(const Interaction& note);
  void PlayTileSound();
  void ShowTotal(int points);
  int Boosted(int points) const;

  Ref<SwayText> totalPointsLbl, tickerPointsLbl;
  Ref<EventHeaderElement> infoElement;  // the event's icon; may be none
  Ref<engine::CanvasGroup> ticker;
  Ref<SceneObject> boosted;  // seen while a booster is at work
  float delayBeforeFade = 1;
  Ref<SceneObject> feedbackVfxPrefab;  // of a PooledTileTappedVfxFeedback; may be none
  std::string tileSound;               // an event of the sound banks

  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserSystem;
  Inject<VisibleInteractions> visibleInteractions{optional};
  Inject<NoxAudio> noxAudio{optional};
  Inject<VantorPooling> pooling{optional};
  Inject<DeviceSettings> deviceSettings;
  Inject<AudioInfoDataProvider> audioInfoDataProvider{optional};

  Popup popup;
  int drawnPoints = 0;  // since the ticker was last away

 public:
  using Authored =
      Fields<Component, &TotaliserEvent_RhythmGameHUD::totalPointsLbl, &TotaliserEvent_RhythmGameHUD::tickerPointsLbl,
             &TotaliserEvent_RhythmGameHUD::ticker, &TotaliserEvent_RhythmGameHUD::boosted,
             &TotaliserEvent_RhythmGameHUD::delayBeforeFade, &TotaliserEvent_RhythmGameHUD::feedbackVfxPrefab,
             &TotaliserEvent_RhythmGameHUD::tileSound, &TotaliserEvent_RhythmGameHUD::infoElement>;
};

}  // namespace lumaro
