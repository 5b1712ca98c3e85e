#include "game/frontend/home/shuffle/ShufflePlayElement.h"

#include "engine/ui/CanvasGroup.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/shuffle/ShufflePlaySwipeRecognitionElement.h"
#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/songinfo/SongBestScoreElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/chain/FlowChain.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/BeatmapTOExtensions.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"

namespace lumaro {

void ShufflePlayElement::OnInjected() {
  previousButton->AddListener({this, &ShufflePlayElement::HandlePreviousSelected});
  nextButton->AddListener({this, &ShufflePlayElement::HandleNextSelected});
  swipeRecognitionElement->SwipedToPrevious.Add(this, &ShufflePlayElement::HandlePreviousSelected);
  swipeRecognitionElement->SwipedToNext.Add(this, &ShufflePlayElement::HandleNextSelected);

  // The results screen uses the shuffle, too. The home screen must not react then.
  auto move = [this](const ShufflePlayModel::Song& song, SongSelectSourceType source, bool isForward) {
    if (playSong->Active()) coroutineRunner->StartCoroutine(AnimateTo(song->template_(), source, isForward));
  };
  AutoSignalDetach::Add(
      *movedToNext,
      {this,
       [move](const MovedToNextShufflePlayBeatmapEvent& moved) {
         move(moved.NewBeatmap,
              moved.IsAutoShuffle ? SongSelectSourceType::AutoShuffle : SongSelectSourceType::RandomShuffle,
              /*isForward=*/true);
       }},
      *this);
  AutoSignalDetach::Add(
      *movedToPrevious,
      {this,
       [move](const MovedToPreviousShuffleBeatmapSongEvent& moved) {
         move(moved.NewBeatmap, SongSelectSourceType::RandomShuffle, /*isForward=*/false);
       }},
      *this);
  AutoSignalDetach::Add(*refreshVisuals, {this, [this](RefreshShuffleBeatmapVisualsEvent) { Refresh(); }}, *this);
}

std::array<ShufflePlayElement::SideSong, 4> ShufflePlayElement::SideSongs() const {
  return {{{secondPreviousBeatmapElement, model->SecondPreviousBeatmap()},
           {previousBeatmapElement, model->PreviousBeatmap()},
           {upcomingBeatmapElement, model->UpcomingBeatmap()},
           {secondUpcomingBeatmapElement, model->SecondUpcomingBeatmap()}}};
}

void ShufflePlayElement::Preload() {
  for (const auto& [element, song] : SideSongs())
    if (song) element->PreloadImage(song->template_()->Song());
}

void ShufflePlayElement::RefreshLeaderboard() {
  if (ActiveAndEnabled()) playSong->RefreshLeaderboardRank(/*forceRefresh=*/true);
}

void ShufflePlayElement::Refresh() {
  for (const auto& [element, song] : SideSongs()) {
    element->GetComponent<CanvasGroup>()->SetAlpha(song ? 1 : 0);
    if (song && element->DrawnSong.get() != song->template_()->Song()) element->Setup(*song->template_());
  }
  previousButton->SetInteractable(bool(model->PreviousBeatmap()));
  nextButton->SetInteractable(bool(model->UpcomingBeatmap()));
}

void ShufflePlayElement::HandleNextSelected() {
  if (animating) {
    queuedUpDirection = 1;
    return;
  }
  controller->MoveToUpcomingBeatmap(/*isAutoShuffle=*/false);
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnShuffleForward, /*requiresOutputResult=*/true));
}

void ShufflePlayElement::HandlePreviousSelected() {
  if (animating) queuedUpDirection = -1;
  else controller->MoveToPreviousBeatmap();
}

void ShufflePlayElement::HideRankForAWhile() {
  Tweens::KillAll(songRank.get());
  songRank->SetAlpha(0);
  FadeTo(*songRank, 1, Motion::kLampOn.seconds)
      .Delay(gameConfig->ShufflePlaySettings->DelayBeforeShowingSongRankElement);
}

Task<> ShufflePlayElement::ChangeBackground(Ptr<config::BeatmapTemplate> beatmap) {
  if (backgroundColourChangeStartDelay > 0) co_await Wait(backgroundColourChangeStartDelay);
  if (!playSong->Active()) co_return;  // another tab has its own background
  setBackground->Dispatch(
      {.Mode = MainMenuBackgroundMode::Song, .BeatmapTemplate = beatmap, .Duration = backgroundColourChangeDuration});
}

Task<> ShufflePlayElement::AnimateTo(Ptr<config::BeatmapTemplate> beatmap, SongSelectSourceType source,
                                     bool isForward) {
  animating = true;
  playButton->SetInteractable(false);
  Preload();
  HideRankForAWhile();
  coroutineRunner->StartCoroutine(ChangeBackground(beatmap));
  const Ref<FlowChain> animateOut = isForward ? animateToNextChain : animateToPreviousChain;
  co_await animateOut->PlayCoroutine();
  if (isForward && featureFlags->SetSelectedSongWaitForRPCs()) co_await client->Answered();
  animateOut->Reset();

  const int starsBefore = logic::BeatmapTOExtensions::GetGradeRank(playSongModel->CurrentBeatmapTO());
  playSong->SetSong(beatmap, source, /*playAudio=*/true, /*forceRefreshLeaderboard=*/false);
  starElements->FadeStarsFrom(starsBefore);
  if (const Ref<FlowMotion>& animateIn = isForward ? animateInNextStep : animateInPreviousStep)
    animateIn->PlayFromStart();
  playButton->SetInteractable(true);
  animating = false;

  const int direction = std::exchange(queuedUpDirection, 0);
  if (direction > 0) HandleNextSelected();
  if (direction < 0) HandlePreviousSelected();
}

}  // namespace lumaro
