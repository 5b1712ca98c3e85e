#include "game/frontend/songcollection/SongCollectionScreen.h"

#include "engine/ui/Toggle.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/options/SettingsDialog.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/songcollection/SongCollection_SongListFiller.h"
#include "game/frontend/tutorials/FtueTriggerEvent.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/text/SwayLang.h"
#include "game/ui/ScreenManager.h"
#include "game/ui/UIButton.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/currency/CurrencyTotalizerElement.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/Widgets.h"
#include "logic/profile/UserBeatmaps.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void SongCollectionScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  eventBus->AddListener<ShowSongCollectionEvent>(this, &SongCollectionScreen::OnWish);
  AutoSignalDetach::Add(*filterChanged, {this, [this](SongCollectionFilterChangedSignal) { OnFiltersChanged(); }}, *this);
  songs->SigItemSelected.Add(this, &SongCollectionScreen::OnSongSelected);
  options->AddListener({this, [this] { screenManager->RequestDialog<SettingsDialog>(); }});
  MakeFilters();
}

void SongCollectionScreen::OnWish(const ShowSongCollectionEvent& event) {
  using Style = ShowSongCollectionEvent::Style;
  if (CanEnter() && event.Wish != Style::WantsHide) Enter();
  else if (CanClose() && event.Wish != Style::WantsShow) Close();
}

// Coming and going.

Task<> SongCollectionScreen::TransitionIn() {
  isListening = false;
  coins->InitialiseCurrencyValue();
  songs->Populate();
  ShowFilters();
  SendAudioTrigger(gameConfiguration->Audio->UIOverlayCollectionAppear());
  Tell(true);
  co_await UIAnimationScreen::TransitionIn();
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnSongCollectionOpened));
}

void SongCollectionScreen::Close(Callback<> onComplete) {
  if (!CanClose()) return UIAnimationScreen::Close(std::move(onComplete));
  SendAudioTrigger(gameConfiguration->Audio->UIOverlayCollectionDisappear());
  if (isListening) playSong->PlayCurrentSong();
  Tell(false);
  filterController->ClearFilters();
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnSongCollectionClosed));
  UIAnimationScreen::Close(std::move(onComplete));
}

void SongCollectionScreen::Tell(bool isVisible) {
  eventBus->Fire(SongCollectionShown{isVisible});
  eventBus->Fire(SetCurrencyHUDVisibility{!isVisible});
  eventBus->Fire(SetProfileElementVisibility{!isVisible});
}

// The songs: one's own is chosen, another is only heard.

void SongCollectionScreen::OnSongSelected(SongListSongElement* row, int) {
  const SongListEntry entry = row->Config();
  if (!entry.Song) return;
  if (entry.IsOwned) {
    isListening = false;
    playSong->SetSong(entry.Song, SongSelectSourceType::SongCollection);
    return Close();
  }
  isListening = true;
  appMusicSelector->SelectMusic(entry.Song->Song());
}

// The filters.

void SongCollectionScreen::MakeFilters() {
  for (SongCollectionFilterModel::Filter* filter : gameConfiguration->SongCollectionSettings->Filters()) {
    if (filter->Invisible || !filterModel->FilterRequirementsPass(*filter)) continue;
    auto* chip = Widgets::Add("FilterChip", filterRow, Lang::Tran(filter->NameLoc()))->GetComponent<Toggle>();
    chip->OnValueChanged.Add({this, [this, filter](bool) { if (!showingFilters) filterController->ToggleFilter(*filter); }});
    filters.emplace_back(filter, chip);
  }
}

void SongCollectionScreen::ShowFilters() {
  showingFilters = true;
  for (auto& [filter, chip] : filters) chip->SetIsOn(filterModel->IsFilterActive(*filter));
  showingFilters = false;
}

void SongCollectionScreen::OnFiltersChanged() {
  ShowFilters();
  if (!IsShowingCollection()) return;
  songs->Populate();
  songs->GetFlowList()->GoToStart();
}

}  // namespace lumaro
