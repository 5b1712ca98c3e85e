#include "game/frontend/results/nextsong/PlayNextSongScreen.h"

#include "game/app/GameObjectUtils.h"
#include "game/config/values/SongExtensions.h"
#include "game/frontend/results/nextsong/PlayNextSongScreenReasonToReturnHomeElement.h"
#include "game/frontend/songinfo/SongBestScoreElement.h"
#include "game/frontend/songinfo/SongInfoElement.h"
#include "game/frontend/songinfo/grades/GradeDisplayElement.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/ui/motion/chain/GroupSteps.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/Theme.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "model/config/game.h"

namespace lumaro {

// ---- One song

void PlayNextSongScreenSongElement::Setup(
    const vantor::model::BeatmapTO& song, Callback<PlayNextSongScreenSongElement*> onSelectBeatmap) {
  beatmap = song.template_();
  onSelect = std::move(onSelectBeatmap);
  previewButton->AddListener({this, &PlayNextSongScreenSongElement::Select});
  if (songInfoElement) songInfoElement->Setup(*beatmap);
  if (scoreElement)
    scoreElement->SetBeatmap(song.HighestScore ? song.HighestScore->absoluteScore : 0, song.HighestGrade());
}

void PlayNextSongScreenSongElement::Select() {
  SetIsSelected(true);
  if (onSelect) onSelect(this);
}

void PlayNextSongScreenSongElement::SetIsSelected(bool isSelected) {
  row->SetState(isSelected ? SongRow::State::Selected : SongRow::State::Normal);
}

// ---- The screen

void PlayNextSongScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  SetActiveIfExists(playNextSongScreenSongElementPrefab, false);
  for (auto* buttons : {&playButtons, &menuButtons}) std::erase(*buttons, nullptr);
  for (auto& button : playButtons) button->AddListener({this, &PlayNextSongScreen::OnPlayButtonPressed});
  for (auto& button : menuButtons) button->AddListener({this, &PlayNextSongScreen::OnMenuButtonPressed});
}

void PlayNextSongScreen::Setup(const config::BeatmapTemplate& previousPlayedBeatmap,
                               Callback<config::BeatmapTemplate*> whenPlayed, Callback<> whenReturned) {
  onPlayBeatmap = std::move(whenPlayed);
  onReturnToMenu = std::move(whenReturned);
  playHomeDecisionMade = false;
  SetDestroyOnTransitionOut(true);
  SetNextSongSelected(/*isSelected=*/false, previousPlayedBeatmap);
  const Ref<PlayNextSongScreenReasonToReturnHomeElement>& reason = playNextSongScreenReasonToReturnHomeElement;
  if (reason) reason->Setup();
  if (state)
    state->SetStateActive(
        PlayNextSongScreenState::State::HasMessageForMenuButton, reason && reason->HasReasonToReturnHome());
  OfferSongs();
}

std::vector<int> PlayNextSongScreen::CreateViewOrder(int count) {
  std::vector<int> order;
  for (int i = 0; i < count; ++i) order.insert(i % 2 == 0 ? order.end() : order.begin(), i);
  return order;
}

void PlayNextSongScreen::OfferSongs() {
  const PlayNextSongModel::Choices choices = model->GetNextSongChoices(maxNumSongsToShow);
  std::vector<Ref<BaseChainStep>> appearances(choices.size());
  for (int choice : CreateViewOrder(static_cast<int>(choices.size()))) {
    Ref<PlayNextSongScreenSongElement> element = engineFactory->InstantiateFromPrefab(
        playNextSongScreenSongElementPrefab, playNextSongScreenSongElementPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(*choices[choice], {this, &PlayNextSongScreen::OnNextSongSelected});
    if (choice == 0) elementToSelectOnEnable = element;
    songElements.push_back(element);
    appearances[choice] = element->AppearAnimationStep();  // the best choice appears first
  }
  if (songMultiChainStep) {
    songMultiChainStep->steps = std::move(appearances);
    songMultiChainStep->Create();
    songMultiChainStep->Prepare();
  }
  const bool playerMustChoose = !autoSelectSong || !elementToSelectOnEnable;  // otherwise a song is selected at once
  for (auto& button : playButtons) button->SetInteractable(!playerMustChoose);
}

Task<> PlayNextSongScreen::TransitionIn() {
  if (transitionInChainStep) co_await transitionInChainStep->Play({}, /*speed=*/1);
  // Until now the results were visible, and would have changed to the colours of the selected song.
  if (autoSelectSong && elementToSelectOnEnable) std::exchange(elementToSelectOnEnable, nullptr)->Select();
  if (songMultiChainStep) co_await songMultiChainStep->Play({}, /*speed=*/1);
}

void PlayNextSongScreen::OnNextSongSelected(PlayNextSongScreenSongElement* element) {
  if (selected && selected != element) selected->SetIsSelected(false);
  selected = element;
  for (auto& button : playButtons) button->SetInteractable(true);
  SetNextSongSelected(/*isSelected=*/true, *element->Beatmap());
}

void PlayNextSongScreen::SetNextSongSelected(bool isSelected, const config::BeatmapTemplate& beatmap) {
  if (state) state->SetStateActive(PlayNextSongScreenState::State::HasSongSelected, isSelected);
  activeSongInfoElement->Setup(beatmap);
  activeSongGrade->Setup(userBeatmaps->GetOwnedBeatmap(&beatmap));
  config::SongTemplate* song = beatmap.Song();
  Theme::SelectSong(static_cast<int>(song->id), SongExtensions::GetBaseColor(song));
  if (isSelected) appMusicSelector->SelectMusic(song);
}

void PlayNextSongScreen::OnPlayButtonPressed() {
  if (!CanClose() || !selected || std::exchange(playHomeDecisionMade, true)) return;
  if (hardGates->IsUserHardGated()) ShowHardGatedPopup();
  else onPlayBeatmap(selected->Beatmap().get());
}

void PlayNextSongScreen::ShowHardGatedPopup() {
  ShowPopupWithButtonsEvent popup;
  popup.TitleLoc = &SwayLang::GetTranslator(hardgatedPopupTitleLocId);
  popup.DescriptionLoc = &SwayLang::GetTranslator(hardgatedPopupDescriptionLocId);
  popup.ButtonA = {.Loc = &SwayLang::GetTranslator(hardgatedPopupOKButtonLocId), .Action = onReturnToMenu};
  popup.DisableBlurBackground = true;
  popup.DisableBackButton = true;
  showPopup->Dispatch(popup);
}

void PlayNextSongScreen::OnMenuButtonPressed() {
  if (CanClose() && !std::exchange(playHomeDecisionMade, true)) onReturnToMenu();
}

}  // namespace lumaro
