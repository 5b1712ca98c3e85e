#pragma once
#include "engine/scene/SceneObject.h"
#include "game/rhythmgame/hud/Popup.h"
#include "model/config.fwd.h"

namespace engine { class CanvasGroup; }

namespace lumaro {

class DeviceSettings;
class NoxAudio;
class RhythmGameTotaliserEventTilesSystem;
class SwayText;
class VisibleInteractions;
struct CollectableCollectionData;

// The points of a running event: their sum, and what has just been won, "+30". Gone in songs that no event is about.
class TotaliserEvent_RhythmGameHUD final : public Component {
 public:
  void OnStarted() override;
  void OnUpdate() override;

 private:
  void Collected(int pointsGained, int newTotalPoints);
  void ShowTotal(int points);
  int Boosted(int points) const;

  Ref<SwayText> totalPointsLbl, tickerPointsLbl;
  Ref<engine::CanvasGroup> ticker;
  Ref<SceneObject> boosted;  // seen while a booster is at work
  float delayBeforeFade = 1;

  Inject<config::GameConfig> gameConfig;
  Inject<RhythmGameTotaliserEventTilesSystem> totaliserSystem;
  Inject<VisibleInteractions> visibleInteractions{optional};
  Inject<NoxAudio> noxAudio{optional};

  Popup popup;
  int drawnPoints = 0;  // since the ticker was last away

 public:
  using Authored = Fields<Component, &TotaliserEvent_RhythmGameHUD::totalPointsLbl, &TotaliserEvent_RhythmGameHUD::tickerPointsLbl,
                          &TotaliserEvent_RhythmGameHUD::ticker, &TotaliserEvent_RhythmGameHUD::boosted, &TotaliserEvent_RhythmGameHUD::delayBeforeFade>;
};

}  // namespace lumaro
