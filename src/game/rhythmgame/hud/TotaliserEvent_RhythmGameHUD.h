#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/hud/Popup.h"
#include "model/config/game.fwd.h"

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

// The part of the HUD for totaliser events. It shows the sum of the points, and a ticker with new points, for example
// "+30". It is inactive in other songs.
class TotaliserEvent_RhythmGameHUD final : public Component {
 public:
  // Makes the ticker a child of the feedback's spawn position.
  void TryTrackAccuracyFeedbackUI(IRhythmGameAccuracyFeedback& feedback);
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
  Ref<EventHeaderElement> infoElement;  // shows the event's icon; can be null
  Ref<engine::CanvasGroup> ticker;
  Ref<SceneObject> boosted;  // visible while a booster is active
  float delayBeforeFade = 1;
  Ref<SceneObject> feedbackVfxPrefab;  // a template with PooledTileTappedVfxFeedback; can be null
  std::string tileSound;               // the name of an event in the sound banks

  Inject<config::GameConfig> gameConfig;
  Inject<logic::GameSetup> gameSetup;
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserSystem;
  Inject<VisibleInteractions> visibleInteractions{optional};
  Inject<NoxAudio> noxAudio{optional};
  Inject<VantorPooling> pooling{optional};
  Inject<DeviceSettings> deviceSettings;
  Inject<AudioInfoDataProvider> audioInfoDataProvider{optional};

  Popup popup;
  int drawnPoints = 0;  // the points since the ticker appeared

 public:
  using Authored =
      Fields<Component, &TotaliserEvent_RhythmGameHUD::totalPointsLbl, &TotaliserEvent_RhythmGameHUD::tickerPointsLbl,
             &TotaliserEvent_RhythmGameHUD::ticker, &TotaliserEvent_RhythmGameHUD::boosted,
             &TotaliserEvent_RhythmGameHUD::delayBeforeFade, &TotaliserEvent_RhythmGameHUD::feedbackVfxPrefab,
             &TotaliserEvent_RhythmGameHUD::tileSound, &TotaliserEvent_RhythmGameHUD::infoElement>;
};

}  // namespace lumaro
