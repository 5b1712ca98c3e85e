#pragma once
#include "engine/scene/RectTransform.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/feedback/IRhythmGameHUD.h"
#include "game/rhythmgame/play/GameController.h"

namespace lumaro {

class FlowMultiToggle;
class SwayText;
class TrackSplineUIPositioner;

// Darkens the far part of the track during a tutorial and shows its instructions. Show returns a token. The overlay is
// visible until Hide was called for all tokens, or until the results.
class RhythmGameTutorialOverlay final
    : public Component,
      public IRhythmGameTutorialOverlay,
      public IRhythmGameDataChangeListener {
 public:
  int Show(bool useFastShow) override;
  void Hide(int token) override;
  bool IsOverlayVisible() const override { return !tokens.empty(); }
  void ShowTextInstruction(TextInstruction text, bool hideAllOthers) override;
  void ShowGenericTextInstruction(std::string_view textLoc, bool hideAllOthers) override;
  void HideTextInstructions() override;

  void RhythmGameDataChanged(TrackSplineData* trackSplineData, TrackSplineBeatmapData* trackSplineBeatmapData,
                             BeatmapInstance*) override;
  void UpdatePerfectBarPos();
  void OnStarted() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void OnStateChanged(const GameControllerStateChangedEvent& event);
  void Post(noxaudio::AudioTrigger* sound);

  Ref<FlowMultiToggle> stateToggle;                // has the states "On" and "OnFast"
  Ref<FlowMultiToggle> textInstructionsToggle;     // can be null; has one state for each TextInstruction
  Ref<TrackSplineUIPositioner> overlayPositioner;  // can be null
  Ref<SwayText> genericText;

  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  std::vector<int> tokens;
  int lastToken = 0;
  std::optional<bool> transitionFastShow;  // set by the first call of Show

 public:
  using Authored =
      Fields<Component, &RhythmGameTutorialOverlay::stateToggle, &RhythmGameTutorialOverlay::textInstructionsToggle,
             &RhythmGameTutorialOverlay::overlayPositioner, &RhythmGameTutorialOverlay::genericText>;
};

}  // namespace lumaro
