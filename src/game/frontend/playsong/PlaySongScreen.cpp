#include "game/frontend/playsong/PlaySongScreen.h"

#include "engine/ui/Label.h"
#include "game/frontend/FrontendBackgroundScreen.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/playsong/AbstractPlaySongScreenAddon.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/playsong/SongBestScoreElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/tutorials/FtueTriggerEvent.h"
#include "game/services/DeviceProfile.h"
#include "game/text/Lang.h"
#include "game/ui/ScreenManager.h"
#include "game/ui/UIButton.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/transactions/UserTransactions.h"
#include "model/config/beatmaps.h"
#include "model/config/songs.h"
#include "model/vantor.commands.h"

namespace lumaro {

static constexpr float kLongestSwipe = 0.3f;   // seconds
static constexpr float kShortestSwipe = 0.3f;  // inches
static constexpr float kSteepest = 0.6f;       // how far up or down a swipe to the side may lead

void PlaySongScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  play->AddListener({this, [this] { controller->TryPlaySong(); }});
  previous->AddListener({this, [this] { controller->Step(-1, SongSelectSourceType::SongCollection); }});
  next->AddListener({this, [this] { controller->Step(1, SongSelectSourceType::SongCollection); }});
  swipes->AddDragListener({this, &PlaySongScreen::OnSwipe});
  for (auto* addon : Owner()->GetComponentsInChildren<AbstractPlaySongScreenAddon>(/*includeInactive=*/true)) addons.push_back(addon);
  OnScreenTransitionEnd.Add(this, &PlaySongScreen::OnTransitionEnd);
  popups->Completed.Add({this, [this] { coroutineRunner->StartCoroutine(TriggerFtueAndPopups()); }});
  popups->TakenOver.Add(this, &PlaySongScreen::TryDispatchPlaySongScreenAnimationEnd);
}

Task<> PlaySongScreen::InitialiseCoroutineInternal() {
  currencyHud = co_await screenManager->GetScreen<CurrencyHUD>();
  profileElement = co_await screenManager->GetScreen<CurrencyHUDProfileElement>();
}

void PlaySongScreen::OnSwipe(const DragEvent& drag) {
  const float length = drag.Position.Length();
  if (drag.DragDuration >= kLongestSwipe || length <= kShortestSwipe * deviceProfile->Dpi()) return;
  drag.Component->CancelDrag();
  if (std::abs(drag.Position.y) < kSteepest * length) (drag.Position.x < 0 ? next : previous)->OnTapped();
}

// The song.

void PlaySongScreen::SetSong() {
  const Ptr<config::BeatmapTemplate>& beatmap = model->CurrentBeatmapTemplate();
  play->SetInteractable(bool(beatmap));
  if (!beatmap) return;
  setBackground->Dispatch({.Mode = MainMenuBackgroundMode::SongWithSprial});
  songInfoElement->Setup(*beatmap);
  bestScore->SetBeatmap(model->Score(), model->Grade());
  if (State() == ScreenState::Active) songChanges->PlayFromStart();
}

// Coming and going.

Task<> PlaySongScreen::TransitionIn() {
  for (const Ref<AbstractPlaySongScreenAddon>& addon : addons) addon->TransitionIn();
  const bool animatingInFromSong = !std::exchange(mainMenuModel->AnimateInFromSongShown, true);
  mainMenuModel->ComeFromRhythmGame = false;
  if (animatingInFromSong) transitionInType = PlaySongTransitionInType::ForceShowRewards;
  setBackground->Dispatch({.Mode = MainMenuBackgroundMode::SongWithSprial});
  if (profileElement && profileElement->CanEnter()) profileElement->Enter();
  if (currencyHud && currencyHud->CanEnter()) currencyHud->Enter();
  co_await UIAnimationScreen::TransitionIn();
  if (animatingInFromSong) co_await ShowWhatTheSongGave();
}

// Money that came with the last song is counted into the bar, and is known from then on.
Task<> PlaySongScreen::ShowWhatTheSongGave() {
  playSongScreenAnimationEventStarted = true;
  animationStart->Dispatch({});
  std::vector<int> seen;
  for (logic::CurrencyTransactionStep* step : transactions->GetUnseenSteps<logic::CurrencyTransactionStep>(logic::RewardSource::SongEnd)) {
    if (currencyHud) currencyHud->UpdateCurrency(*step);
    seen.push_back(step->Uid());
  }
  for (const Ref<AbstractPlaySongScreenAddon>& addon : addons) co_await addon->ShowRewards(this);
  if (seen.empty()) co_return;
  auto audit = New<vantor::commands::MarkTransactionStepSeen_VexorAudit>(model->CurrentBeatmapTemplate()->Root());
  audit->uids = seen;
  client->Execute(audit);
}

void PlaySongScreen::OnTransitionInComplete() {
  UIAnimationScreen::OnTransitionInComplete();
  for (const Ref<AbstractPlaySongScreenAddon>& addon : addons) addon->OnTransitionInComplete();
}

Task<> PlaySongScreen::TransitionOut() {
  popups->SetAtHome(false);
  TryDispatchPlaySongScreenAnimationEnd();
  for (const Ref<AbstractPlaySongScreenAddon>& addon : addons) addon->TransitionOut();
  return UIAnimationScreen::TransitionOut();
}

void PlaySongScreen::OnTransitionEnd(UIScreen*) {
  if (State() != ScreenState::Active) return;
  popups->SetAtHome(true);
  if (transitionInType == PlaySongTransitionInType::ForceShowRewards) popups->ShowPostTransitionPopupsIfNotAlready();
  else popups->HandleTransitionEndComplete();
}

Task<> PlaySongScreen::TriggerFtueAndPopups() {
  TryDispatchPlaySongScreenAnimationEnd();
  if (transitionInType == PlaySongTransitionInType::TriggerNothing) co_return;
  Logger::LogCh("Ftue", "Dispatching OnMainMenuActive event");
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnMainMenuActive));
}

void PlaySongScreen::TryDispatchPlaySongScreenAnimationEnd() {
  if (std::exchange(playSongScreenAnimationEventStarted, false)) animationEnd->Dispatch({});
}

}  // namespace lumaro
