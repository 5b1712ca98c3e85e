#include "game/frontend/results/nextsong/PlayNextSongScreen.h"

#include "engine/ui/RawImage.h"
#include "game/app/GameObjectUtils.h"
#include "game/assets/AssetKind.h"
#include "game/config/values/SongExtensions.h"
#include "game/rhythmgame/music/MusicPlayer.h"
#include "game/text/SwayText.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/SongRow.h"
#include "game/ui/theme/Theme.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/gates/HardGates.h"
#include "logic/platform/VexorTime.h"
#include "model/config/boxes.h"
#include "model/config/game.h"
#include "model/config/gameplay.h"

namespace lumaro {

// ---- One song

void PlayNextSongScreenSongElement::Setup(
    const vantor::model::BeatmapTO& song, Callback<PlayNextSongScreenSongElement*> onSelectBeatmap) {
  beatmap = song.template_();
  onSelect = std::move(onSelectBeatmap);
  previewButton->AddListener({this, &PlayNextSongScreenSongElement::Select});
  face->SetText(Lang::Tran(beatmap->Song()->SongTitleLoc()));
  face->SetDetail(Lang::Tran(beatmap->Song()->SongArtistLoc()));
  row->SetLevel(logic::GetDifficulty(beatmap.get())->difficulty);
  row->SetGrade(song.HighestGrade() ? song.HighestGrade()->rank : 0);
  engineFactory->LoadAsync<EngineObject>(
      beatmap->Song()->CoverArtAsset(),
      {this, [this](EngineObject* cover) { row->Art()->SetPicture(TextureOf(cover)); }});
}

void PlayNextSongScreenSongElement::Select() {
  SetIsSelected(true);
  if (onSelect) onSelect(this);
}

void PlayNextSongScreenSongElement::SetIsSelected(bool isSelected) {
  row->SetState(isSelected ? SongRow::State::Selected : SongRow::State::Normal);
}

// ---- All of them

void PlayNextSongScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  SetActiveIfExists(playNextSongScreenSongElementPrefab, false);
  for (auto& button : playButtons) button->AddListener({this, &PlayNextSongScreen::OnPlayButtonPressed});
  for (auto& button : menuButtons) button->AddListener({this, &PlayNextSongScreen::OnMenuButtonPressed});
}

void PlayNextSongScreen::Setup(Callback<config::BeatmapTemplate*> whenPlayed, Callback<> whenReturned) {
  onPlayBeatmap = std::move(whenPlayed);
  onReturnToMenu = std::move(whenReturned);
  playHomeDecisionMade = false;
  SetDestroyOnTransitionOut(true);
  for (auto& button : playButtons) button->SetInteractable(false);  // until there is a song to play
  ShowReasonToReturnHome();
  OfferSongs();
}

std::vector<int> PlayNextSongScreen::CreateViewOrder(int count) {
  std::vector<int> order;
  for (int i = 0; i < count; ++i) order.insert(i % 2 == 0 ? order.end() : order.begin(), i);
  return order;
}

void PlayNextSongScreen::OfferSongs() {
  if (!playNextSongScreenSongElementPrefab) return;
  const PlayNextSongModel::Choices choices = model->GetNextSongChoices(maxNumSongsToShow);
  for (int choice : CreateViewOrder(static_cast<int>(choices.size()))) {
    Ref<PlayNextSongScreenSongElement> element = engineFactory->InstantiateFromPrefab(
        playNextSongScreenSongElementPrefab, playNextSongScreenSongElementPrefab->Placement()->Parent());
    element->Owner()->SetActive(true);
    element->Setup(*choices[choice], {this, &PlayNextSongScreen::OnNextSongSelected});
    if (choice == 0) elementToSelectOnEnable = element;
    songElements.push_back(element);
  }
}

void PlayNextSongScreen::ShowReasonToReturnHome() {
  if (!reasonText) return;
  bool canUnlock = false, canOpen = false;
  for (const config::CampaignGachaBoxSlotTemplate& slot : gameConfig->CampaignGachaBoxSlots) {
    canUnlock = canUnlock || campaignGachaBoxes->CanCountdownBegin(slot, time->Now());
    canOpen = canOpen || campaignGachaBoxes->CanBeClaimed(slot, time->Now());
  }
  reasonText->Owner()->SetActive(canUnlock || canOpen);
  if (canUnlock || canOpen)
    reasonText->SetLoc(canOpen ? "playnextsong-box-ready-to-open" : "playnextsong-box-ready-to-unlock");
}

Task<> PlayNextSongScreen::TransitionIn() {
  if (autoSelectSong && elementToSelectOnEnable) std::exchange(elementToSelectOnEnable, nullptr)->Select();
  co_await UIAnimationScreen::TransitionIn();
}

void PlayNextSongScreen::OnNextSongSelected(PlayNextSongScreenSongElement* element) {
  if (selected && selected != element) selected->SetIsSelected(false);
  selected = element;
  config::SongTemplate* song = element->Beatmap()->Song();
  Theme::SelectSong(static_cast<int>(song->id), SongExtensions::GetBaseColor(song));
  musicPlayer->PrepareNextMusic(song, /*playImmediately=*/true, {});
  for (auto& button : playButtons) button->SetInteractable(true);
}

// While all boxes are full no song may begin: the menu tells what to do.
void PlayNextSongScreen::OnPlayButtonPressed() {
  if (!CanClose() || !selected || std::exchange(playHomeDecisionMade, true)) return;
  if (hardGates->IsUserHardGated()) onReturnToMenu();
  else onPlayBeatmap(selected->Beatmap().get());
}

void PlayNextSongScreen::OnMenuButtonPressed() {
  if (CanClose() && !std::exchange(playHomeDecisionMade, true)) onReturnToMenu();
}

}  // namespace lumaro
