#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/shuffle/ShufflePlayController.h"
#include "game/ui/UIElement.h"

namespace lumaro {

class FlowMotion;
class PlaySongScreenController;
class ShufflePlaySwipeRecognitionElement;
class UIButton;
struct FtueTriggerEvent;
struct SetMainMenuBackgroundEvent;

// From song to song at home, by buttons and swipes: the light sinks, and rises on the next one. Of the presses that
// come meanwhile the last is remembered.
class ShufflePlayElement final : public UIElement {
 public:
  void HandleNextSelected();
  void HandlePreviousSelected();
  bool Animating() const { return animating; }
  void Refresh();

  void OnInjected() override;

 private:
  Task<> AnimateTo(Ptr<config::BeatmapTemplate> beatmap, vantor::model::SongSelectSourceType source);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlaySongScreenController> playSong;
  Inject<ShufflePlayController> controller;
  Inject<ShufflePlayModel> model;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<MovedToNextShufflePlayBeatmapEvent>> movedToNext;
  Inject<Signal<MovedToPreviousShuffleBeatmapSongEvent>> movedToPrevious;
  Inject<Signal<RefreshShuffleBeatmapVisualsEvent>> refreshVisuals;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;

  Ref<ShufflePlaySwipeRecognitionElement> swipeRecognitionElement;
  Ref<UIButton> previousButton, nextButton;
  Ref<FlowMotion> animateOut;                    // of the song that is left
  float backgroundColourChangeDuration = 0.12f;  // seconds
  bool animating = false;
  int queuedUpDirection = 0;  // -1: back

 public:
  using Authored =
      Fields<Component, &ShufflePlayElement::swipeRecognitionElement, &ShufflePlayElement::previousButton,
             &ShufflePlayElement::nextButton, &ShufflePlayElement::animateOut,
             &ShufflePlayElement::backgroundColourChangeDuration>;
};

}  // namespace lumaro
