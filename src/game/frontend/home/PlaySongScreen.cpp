#include "game/frontend/home/PlaySongScreen.h"

#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/home/AbstractPlaySongScreenAddon.h"
#include "game/frontend/home/FreeMoment.h"
#include "game/frontend/home/HardGateStatusElement.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/home/SongEndIntro.h"
#include "game/frontend/home/deluxe/PlaySongScreenSongTypeSelect.h"
#include "game/frontend/home/shuffle/ShufflePlayElement.h"
#include "game/frontend/home/shuffle/ShufflePlayFrontendController.h"
#include "game/frontend/home/shuffle/ShufflePlaySwipeRecognitionElement.h"
#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/frontend/songinfo/LikeButton.h"
#include "game/frontend/songinfo/SongBestScoreElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/services/gifts/DeeplinkRewardClientSystem.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/features/FeatureFlags.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/UserLiveOpsEvents.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"

namespace lumaro {

void PlaySongScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  play->AddListener({this, &PlaySongScreen::PlaySong});
  songTypeButton->AddListener({this, &PlaySongScreen::ShowSongTypeSelect});
  albumArtwork->Tapped.Add(this, &PlaySongScreen::HandleAlbumArtworkPressed);
  for (auto* addon : Owner()->GetComponentsInChildren<AbstractPlaySongScreenAddon>(/*includeInactive=*/true))
    addons.push_back(addon);
  OnScreenTransitionEnd.Add(this, &PlaySongScreen::OnTransitionEnd);
  popups->Completed.Add({this, [this] { RunToTheEnd(TriggerFtueAndPopups()); }});
  popups->TakenOver.Add(this, &PlaySongScreen::TryDispatchPlaySongScreenAnimationEnd);
  eventBus->AddListener<SongCollectionShown>(
      {this, [this](SongCollectionShown shown) { isBehindSongCollection = shown.Visible; }});
}

Task<> PlaySongScreen::InitialiseCoroutineInternal() {
  currencyHud = co_await screenManager->GetScreen<CurrencyHUD>();
  profileElement = co_await screenManager->GetScreen<CurrencyHUDProfileElement>();
}

// ---- The song

void PlaySongScreen::SetSong() {
  const Ptr<config::BeatmapTemplate>& beatmap = model->CurrentBeatmapTemplate();
  play->SetInteractable(bool(beatmap));
  if (!beatmap) return;
  if (mainMenuModel->ActiveTab() == MainMenuModel::Tab::Main)
    setBackground->Dispatch({.Mode = MainMenuBackgroundMode::SongWithSprial});
  likeButton->SetBeatmap(beatmap);
  shuffle->Refresh();
  songInfoElement->Setup(*beatmap);
  bestScore->SetBeatmap(model->Score(), model->Grade(), model->HasPerfectScore());
  if (State() == ScreenState::Active) songChanges->PlayFromStart();
}

void PlaySongScreen::PlaySong() {
  // During the change to another song, it is unclear which one the player means.
  if (!shuffle->Animating()) controller->TryPlaySong();
}

void PlaySongScreen::HandleAlbumArtworkPressed() {
  if (featureFlags->ShufflePlayAlbumArtOpensSongCollection())
    eventBus->Fire(ShowSongCollectionEvent{ShowSongCollectionEvent::Style::WantsShow});
  else if (featureFlags->ShufflePlayAlbumArtPlaysSong()) PlaySong();
  else ShowSongTypeSelect();
}

void PlaySongScreen::ShowSongTypeSelect() {
  if (featureFlags->DeluxeModeEnabled() && model->CurrentBeatmapTemplate())
    screenManager->RequestDialog<PlaySongScreenSongTypeSelect>();
}

Task<> PlaySongScreen::ChangeToCollectedBeatmap() {
  const Ptr<config::BeatmapTemplate> collected = model->CollectedBeatmapTemplate;
  InteractionLock lock(*eventBus, "BeatmapCollectedAnimation");
  setBackground->Dispatch(
      {.Mode = MainMenuBackgroundMode::Song, .BeatmapTemplate = collected, .Duration = Motion::kScreenOut.seconds});
  co_await Wait(Motion::kScreenOut.seconds);
  lock.End();
  SetCollectedBeatmapAsCurrentSong();
  if (collected && beatmapCollectedAnimation) co_await PresentCollectedBeatmap(collected);
}

// The song came from a dialog that still covers this screen. If it brings several songs, the last one is presented.
Task<> PlaySongScreen::PresentCollectedBeatmap(Ptr<config::BeatmapTemplate> collected) {
  const int song = ++songsCollected;
  while (!freeMoment->IsPageQuiet()) co_await NextFrame();
  if (song != songsCollected || State() != ScreenState::Active || model->CurrentBeatmapTemplate() != collected)
    co_return;
  if (collectedSongInfoElement) collectedSongInfoElement->Setup(*collected);
  const InteractionLock lock(*eventBus, "BeatmapCollectedAnimation");
  co_await beatmapCollectedAnimation->PlayCoroutine();
}

// If more boxes will be opened, the song of the last box becomes the current song.
void PlaySongScreen::SetCollectedBeatmapAsCurrentSong() {
  const Ptr<config::BeatmapTemplate> collected = model->CollectedBeatmapTemplate;
  if (!collected || !controller->Active() || (controller->AnotherBoxFollows && controller->AnotherBoxFollows())) return;
  controller->SetSong(
      collected, SongSelectSourceType::SongCollection, controller->PlayBeatmapAudioWhenCollectionAnimationComplete);
}

void PlaySongScreen::PlayHardGatedReminder() { hardGatedReminderAnimation->PlayFromStart(); }

void PlaySongScreen::PlayChallengeAndRecordAnimateInFtueAnimations() {
  ftueAnimateChallengeAndRecordBoxIn->PlayFromStart();
}

// ---- Opening and closing

Task<> PlaySongScreen::TransitionIn() {
  for (const Ref<AbstractPlaySongScreenAddon>& addon : addons) addon->TransitionIn();
  const bool animatingInFromSong = !std::exchange(mainMenuModel->AnimateInFromSongShown, true);
  comesFromSong = std::exchange(mainMenuModel->ComeFromRhythmGame, false);
  shufflePlay->OnComingHome(comesFromSong);
  controller->PlayBeatmapAudioWhenCollectionAnimationComplete = true;
  // Gifts from links are collected later if this screen opens behind a box opening or other rewards.
  const bool isBehindOthers =
      transitionInType == PlaySongScreen_TransitionInType::TriggerNothing || popups->ArePresentingRewards();
  if (animatingInFromSong || (!isBehindOthers && deeplinkRewards->HasRewardsToCollect()))
    transitionInType = PlaySongScreen_TransitionInType::ForceShowRewards;
  Logger::LogCh("UI", Concat("PlaySongScreen TransitionIn with type: ", EnumName(transitionInType)));
  setBackground->Dispatch({.Mode = MainMenuBackgroundMode::SongWithSprial});
  if (profileElement && profileElement->CanEnter()) profileElement->Enter();
  if (currencyHud && currencyHud->CanEnter()) currencyHud->Enter();
  if (!animatingInFromSong) co_return co_await UIAnimationScreen::TransitionIn();

  playSongScreenAnimationEventStarted = true;
  animationStart->Dispatch({});
  intro->SetupFullAnimationIntro();
  co_await UIAnimationScreen::TransitionIn();
  while (loadingScreen->Showing()) co_await NextFrame();  // the animation must not run behind the loading screen
  co_await intro->Play(this);
}

void PlaySongScreen::OnTransitionInComplete() {
  UIAnimationScreen::OnTransitionInComplete();
  for (const Ref<AbstractPlaySongScreenAddon>& addon : addons) addon->OnTransitionInComplete();
  model->BeatmapAchievementsSeen();
}

Task<> PlaySongScreen::TransitionOut() {
  popups->SetAtHome(false);
  TryDispatchPlaySongScreenAnimationEnd();
  for (const Ref<AbstractPlaySongScreenAddon>& addon : addons) addon->TransitionOut();
  return UIAnimationScreen::TransitionOut();
}

void PlaySongScreen::OnTransitionEnd(UIScreen*) {
  if (State() != ScreenState::Active) return;
  popups->SetAtHome(true, /*showsRewardsOfSong=*/comesFromSong);
  if (transitionInType == PlaySongScreen_TransitionInType::ForceShowRewards)
    return popups->ShowPostTransitionPopupsIfNotAlready();
  PopBonusCardsIfInLiveEvent();
  popups->HandleTransitionEndComplete();
}

void PlaySongScreen::PopBonusCardsIfInLiveEvent() {
  const auto isTotaliser = [](const Ref<logic::LiveOpsEvent>& event) {
    return As<logic::LiveOpsTotaliserEvent>(event.get()) != nullptr;
  };
  if (featureFlags->ShowBonusCardsVideoAdsAfterLiveOpsEvent() &&
      std::ranges::any_of(liveOpsEvents->ActiveEvents(), isTotaliser))
    popups->ShowOutOfTurn(HomePopup::BonusCards);
}

Task<> PlaySongScreen::TriggerFtueAndPopups() {
  TryDispatchPlaySongScreenAnimationEnd();
  mainMenuController->RefreshRoostering();
  if (transitionInType == PlaySongScreen_TransitionInType::TriggerNothing) co_return;
  // A pass that was just bought adds its time here or opens the season's dialog. If popups follow it, this is called
  // again after the last one.
  const int call = ++popupsCompleted;
  while (!freeMoment->IsPageQuiet()) co_await NextFrame();
  if (call != popupsCompleted || State() != ScreenState::Active || popups->IsShowingPostTransitionPopup()) co_return;
  if (!isBehindSongCollection) {  // tutorials point to something on this screen
    Logger::LogCh("Ftue", "Dispatching OnMainMenuActive event");
    const FtueTriggerEvent event(FtueTriggerEventType::OnMainMenuActive, /*requiresOutputResult=*/true);
    ftueTrigger->Dispatch(event);
    co_await event.ResultOutput->ActionCoroutine();
    if (event.ResultOutput->ShouldCancelNormalFlow) co_return;
  }
  if (State() == ScreenState::Active) popups->Idle.Dispatch();
}

void PlaySongScreen::TryDispatchPlaySongScreenAnimationEnd() {
  if (std::exchange(playSongScreenAnimationEventStarted, false)) animationEnd->Dispatch({});
}

}  // namespace lumaro
