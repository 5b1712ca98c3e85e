#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/home/shuffle/ShufflePlayController.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"

namespace lumaro {

class FlowChain;
class FlowMotion;
class PlaySongScreenController;
class PlaySongScreenModel;
class ShufflePlaySwipeRecognitionElement;
class SongBestScoreElement;
class SongInfoElement;
class UIButton;
struct FtueTriggerEvent;
struct SetMainMenuBackgroundEvent;

// Changes the song of the home screen with buttons and swipes. The buttons show the covers of the next and previous
// songs. While a change is animated, the last tap is remembered.
class ShufflePlayElement final : public UIElement {
 public:
  void HandleNextSelected();
  void HandlePreviousSelected();
  bool Animating() const { return animating; }
  void Refresh();
  void Preload();             // loads the covers of the next songs, so that Refresh() shows them at once
  void RefreshLeaderboard();  // called by an animation event

  void OnInjected() override;

 private:
  using SideSong = std::pair<Ref<SongInfoElement>, ShufflePlayModel::Song>;

  std::array<SideSong, 4> SideSongs() const;
  Task<> AnimateTo(Ptr<config::BeatmapTemplate> beatmap, vantor::model::SongSelectSourceType source, bool isForward);
  Task<> ChangeBackground(Ptr<config::BeatmapTemplate> beatmap);
  void HideRankForAWhile();

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<PlaySongScreenController> playSong;
  Inject<ShufflePlayController> controller;
  Inject<ShufflePlayModel> model;
  Inject<PlaySongScreenModel> playSongModel;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<MovedToNextShufflePlayBeatmapEvent>> movedToNext;
  Inject<Signal<MovedToPreviousShuffleBeatmapSongEvent>> movedToPrevious;
  Inject<Signal<RefreshShuffleBeatmapVisualsEvent>> refreshVisuals;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<SetMainMenuBackgroundEvent>> setBackground;

  Ref<ShufflePlaySwipeRecognitionElement> swipeRecognitionElement;
  Ref<UIButton> previousButton, nextButton;
  Ref<SongInfoElement> secondPreviousBeatmapElement, previousBeatmapElement, upcomingBeatmapElement,
      secondUpcomingBeatmapElement;
  Ref<SongBestScoreElement> starElements;
  Ref<CanvasGroup> songRank;
  Ref<UIButton> playButton;  // cannot be pressed during a change, because it is unclear which song the player means
  Ref<FlowChain> animateToNextChain, animateToPreviousChain;  // animate the old song out
  Ref<FlowMotion> animateInNextStep, animateInPreviousStep;   // animate the new song in; can be null
  float backgroundColourChangeStartDelay = 0, backgroundColourChangeDuration = 0.12f;  // seconds
  bool animating = false;
  int queuedUpDirection = 0;  // 1: next; -1: previous; 0: none

 public:
  using Self = ShufflePlayElement;
  using Authored = Fields<
      Component, &Self::swipeRecognitionElement, &Self::previousButton, &Self::nextButton,
      &Self::secondPreviousBeatmapElement, &Self::previousBeatmapElement, &Self::upcomingBeatmapElement,
      &Self::secondUpcomingBeatmapElement, &Self::starElements, &Self::songRank, &Self::playButton,
      &Self::animateToNextChain, &Self::animateToPreviousChain, &Self::animateInNextStep, &Self::animateInPreviousStep,
      &Self::backgroundColourChangeStartDelay, &Self::backgroundColourChangeDuration, &Self::RefreshLeaderboard>;
};

}  // namespace lumaro
