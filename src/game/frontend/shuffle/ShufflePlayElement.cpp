#include "game/frontend/shuffle/ShufflePlayElement.h"

#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/mainmenu/FrontendBackgroundScreen.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/shuffle/ShufflePlaySwipeRecognitionElement.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/motion/FlowMotion.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/beatmaps.h"

namespace lumaro {

void ShufflePlayElement::OnInjected() {
  previousButton->AddListener({this, &ShufflePlayElement::HandlePreviousSelected});
  nextButton->AddListener({this, &ShufflePlayElement::HandleNextSelected});
  swipeRecognitionElement->SwipedToPrevious.Add(this, &ShufflePlayElement::HandlePreviousSelected);
  swipeRecognitionElement->SwipedToNext.Add(this, &ShufflePlayElement::HandleNextSelected);

  // Results move along the way, too, while home sleeps.
  auto move = [this](const ShufflePlayModel::Song& song, SongSelectSourceType source) {
    if (playSong->Active()) coroutineRunner->StartCoroutine(AnimateTo(song->template_(), source));
  };
  AutoSignalDetach::Add(
      *movedToNext,
      {this,
       [move](const MovedToNextShufflePlayBeatmapEvent& moved) {
         move(moved.NewBeatmap,
              moved.IsAutoShuffle ? SongSelectSourceType::AutoShuffle : SongSelectSourceType::RandomShuffle);
       }},
      *this);
  AutoSignalDetach::Add(
      *movedToPrevious,
      {this,
       [move](const MovedToPreviousShuffleBeatmapSongEvent& moved) {
         move(moved.NewBeatmap, SongSelectSourceType::RandomShuffle);
       }},
      *this);
  AutoSignalDetach::Add(*refreshVisuals, {this, [this](RefreshShuffleBeatmapVisualsEvent) { Refresh(); }}, *this);
}

void ShufflePlayElement::Refresh() {
  previousButton->SetInteractable(bool(model->PreviousBeatmap()));
  nextButton->SetInteractable(bool(model->ZiduDirumap()));
}

void ShufflePlayElement::HandleNextSelected() {
  if (animating) {
    queuedUpDirection = 1;
    return;
  }
  controller->MoveToZiduDirumap(/*isAutoShuffle=*/false);
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnShuffleForward, /*requiresOutputResult=*/true));
}

void ShufflePlayElement::HandlePreviousSelected() {
  if (animating) queuedUpDirection = -1;
  else controller->MoveToPreviousBeatmap();
}

Task<> ShufflePlayElement::AnimateTo(Ptr<config::BeatmapTemplate> beatmap, SongSelectSourceType source) {
  animating = true;
  setBackground->Dispatch({.Mode = MainMenuBackgroundMode::Song, .Duration = backgroundColourChangeDuration});
  co_await animateOut->PlayCoroutine();
  while (featureFlags->SetSelectedSongWaitForRPCs() && client->WaitingForRpcResult()) co_await NextFrame();
  animateOut->Clean();
  playSong->SetSong(beatmap, source);
  animating = false;

  const int direction = std::exchange(queuedUpDirection, 0);
  if (direction > 0) HandleNextSelected();
  if (direction < 0) HandlePreviousSelected();
}

}  // namespace lumaro
