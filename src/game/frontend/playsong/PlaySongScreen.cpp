#include "game/frontend/playsong/PlaySongScreen.h"

#include "engine/ui/Label.h"
#include "game/frontend/FrontendBackgroundScreen.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/playsong/SongBestScoreElement.h"
#include "game/frontend/tutorials/FtueTriggerEvent.h"
#include "game/services/DeviceProfile.h"
#include "game/text/Lang.h"
#include "game/ui/ScreenManager.h"
#include "game/ui/UIButton.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/theme/LevelBars.h"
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
  Show(*beatmap);
  if (State() == ScreenState::Active) songChanges->PlayFromStart();
}

void PlaySongScreen::Show(const config::BeatmapTemplate& beatmap) {
  title->SetText(Lang::Tran(beatmap.Song()->SongTitleLoc()));
  artist->SetText(Lang::Tran(beatmap.Song()->SongArtistLoc()));
  const auto& difficulty = *beatmap.BeatmapVariantReference()->Difficulty();
  level->SetLevel(difficulty.difficulty);
  difficultyName->SetText(Lang::Tran("difficulty_" + difficulty.idLabel));
  bestScore->SetBeatmap(model->Score(), model->Grade());
}

// Coming in.

Task<> PlaySongScreen::TransitionIn() {
  const bool isFirstSinceSong = !std::exchange(mainMenuModel->AnimateInFromSongShown, true);
  mainMenuModel->ComeFromRhythmGame = false;
  if (isFirstSinceSong) transitionInType = PlaySongTransitionInType::ForceShowRewards;
  setBackground->Dispatch({.Mode = MainMenuBackgroundMode::SongWithSprial});
  if (profileElement && profileElement->CanEnter()) profileElement->Enter();
  if (currencyHud && currencyHud->CanEnter()) currencyHud->Enter();
  co_await UIAnimationScreen::TransitionIn();
}

void PlaySongScreen::OnTransitionInComplete() {
  UIAnimationScreen::OnTransitionInComplete();
  if (transitionInType != PlaySongTransitionInType::TriggerNothing) coroutineRunner->StartCoroutine(ShowWhatTheSongGave());
}

// Money that came with the last song is counted into the bar, and is known from then on.
Task<> PlaySongScreen::ShowWhatTheSongGave() {
  std::vector<int> seen;
  for (logic::CurrencyTransactionStep* step : transactions->GetUnseenSteps<logic::CurrencyTransactionStep>(logic::RewardSource::SongEnd)) {
    if (seen.empty()) animationStart->Dispatch({});
    if (currencyHud) currencyHud->UpdateCurrency(*step);
    seen.push_back(step->Uid());
  }
  if (!seen.empty()) {
    co_await Wait(Motion::kNumbers.seconds);
    auto audit = New<vantor::commands::MarkTransactionStepSeen_VexorAudit>(model->CurrentBeatmapTemplate()->Root());
    audit->uids = seen;
    client->Execute(audit);
    animationEnd->Dispatch({});
  }
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnMainMenuActive));
}

}  // namespace lumaro
