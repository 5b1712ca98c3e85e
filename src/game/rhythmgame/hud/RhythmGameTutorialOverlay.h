#pragma once
#include "engine/scene/RectTransform.h"
#include "game/rhythmgame/beatmap/RhythmGameDataChangeNotifier.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameHUD.h"

namespace lumaro {

class GameCanvas;
class SwayText;

// Darkens the far part of the track while a new player learns, and tells what to do. It stays while anybody holds it,
// at most until the results.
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
  void OnStarted() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void OnStateChanged(const GameControllerStateChangedEvent& event);
  void Post(noxaudio::AudioTrigger* sound);

  Ref<CanvasGroup> shade;   // over the far part of the track
  Ref<RectTransform> edge;  // its lower end lies where touches begin to count
  Ref<SwayText> instruction;

  Inject<config::GameConfig> gameConfig;
  Inject<EventBus> eventBus;
  Inject<RhythmGameAsset> rhythmGameAsset;
  Inject<RhythmGameDataChangeNotifier> rhythmGameDataChangeNotifier;
  std::vector<int> tokens;
  int lastToken = 0;
  bool fast = false, shown = false;

 public:
  using Authored = Fields<Component, &RhythmGameTutorialOverlay::shade, &RhythmGameTutorialOverlay::edge,
                          &RhythmGameTutorialOverlay::instruction>;
};

}  // namespace lumaro
