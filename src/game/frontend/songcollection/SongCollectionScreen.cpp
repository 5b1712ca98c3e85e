#include "game/frontend/songcollection/SongCollectionScreen.h"

#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/cases/CaseInventoryList.h"
#include "game/frontend/playsong/PlaySongScreenController.h"
#include "game/frontend/songcollection/filters/SongCollection_FilterButton.h"
#include "game/frontend/songcollection/list/SongCollection_SongListFiller.h"
#include "game/frontend/songcollection/wishlist/SongCollection_WishListFiller.h"
#include "game/frontend/songcollection/wishlist/WishlistProgressElement.h"
#include "game/services/clients/UserRoostersClient.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "logic/campaign/UnlockSongProcess.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

void SongCollectionScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  eventBus->AddListener<ShowSongCollectionEvent>(this, &SongCollectionScreen::OnHandleShowSongCollectionEvent);
  AutoSignalDetach::Add(
      *filterChanged, {this, [this](SongCollectionFilterChangedSignal) { collectionIsDirty = true; }}, *this);
  AutoSignalDetach::Add(
      *collectionChanged, {this, [this](const logic::SongCollectionDataChanged&) { collectionIsDirty = true; }}, *this);
  songListFiller->LikeAdded.Add(this, &SongCollectionScreen::HandleLikeAdded);
}

void SongCollectionScreen::OnHandleShowSongCollectionEvent(const ShowSongCollectionEvent& event) {
  using Style = ShowSongCollectionEvent::Style;
  if (CanEnter() && event.Wish != Style::WantsHide) Enter();
  else if (CanClose() && event.Wish != Style::WantsShow) Close();
}

// One tap may change several filters: the list is made once for all of them.
void SongCollectionScreen::OnUpdate() {
  if (collectionIsDirty && IsShowingCollection()) RefreshSongs();
}

void SongCollectionScreen::RefreshSongs() {
  collectionIsDirty = false;
  songListFiller->Populate();
  songListFiller->ScrollToTop();
  for (auto* progress : Owner()->GetComponentsInChildren<WishlistProgressElement>(/*includeInactive=*/true))
    progress->UpdateValues(/*instant=*/true);
}

// Shows where wishes are kept.
void SongCollectionScreen::HandleLikeAdded(RectTransform* heart) {
  if (!requirements->IsRequirementsMet(gameConfig->FtueConfig->showWishlistInSongCollectionReq())) return;
  flyingCurrencies->AnimateCurrency(
      {.FlyingCurrencyDefinition = gameConfig->SongCollectionSettings->HeartFlyingCurrency(),
       .Source = heart,
       .Destination = wishlistProgressElement->HeartFlyToLocation()});
}

// Its panes.

void SongCollectionScreen::ShowPane(const Ref<SceneObject>& pane) {
  for (const Ref<SceneObject>& each : {songList, wishList, casesInventory}) each->SetActive(each == pane);
}

void SongCollectionScreen::ShowSongList() { ShowPane(songList); }

void SongCollectionScreen::ShowWishList() {
  ShowPane(wishList);
  wishListFiller->Populate();
  TrackAppView("WishList");
}

void SongCollectionScreen::ShowCasesInventory() {
  ShowPane(casesInventory);
  caseInventoryList->Setup();
  caseInventoryList->ScrollToTop();
  TrackAppView("CasesInventory");
}

void SongCollectionScreen::OverrideDeluxeToggleBarVisibility(bool visible) {
  deluxeFilterToggle->OverrideDeluxeToggleBarVisibility(visible);
}

// Coming and going.

Task<> SongCollectionScreen::TransitionIn() {
  ShowSongList();
  RefreshSongs();
  SendAudioTrigger(gameConfig->Audio->UIOverlayCollectionAppear());
  SendAudioTrigger(gameConfig->Audio->CollectionTabExpand());
  eventBus->Fire(SongCollectionWantsToShow{});
  Tell(true);
  if (requirements->IsRequirementsMet(gameConfig->FtueConfig->songCollectionScrollUpAnimationReq()))
    coroutineRunner->StartCoroutine(songListFiller->StartFtueScrollInAnimation());
  return UIAnimationScreen::TransitionIn();
}

void SongCollectionScreen::OnTransitionInComplete() {
  UIAnimationScreen::OnTransitionInComplete();
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnSongCollectionOpened));
}

BackKey SongCollectionScreen::OnBackKey() {
  if (CanClose()) BackKeyPressed.Dispatch();
  return IsShowingCollection() ? BackKey::Stays : BackKey::Done;
}

void SongCollectionScreen::Close(Callback<> onComplete) {
  if (!CanClose()) return UIAnimationScreen::Close(std::move(onComplete));
  SendAudioTrigger(gameConfig->Audio->UIOverlayCollectionDisappear());
  if (songListFiller->CurrentPreviewingBeatmap()) playSong->PlayCurrentSong();
  songListFiller->SetCurrentPreviewingBeatmap(nullptr);
  roosters->SetSeen(logic::UserBeatmaps::GetRoosterQueryForAllSongs());
  UIAnimationScreen::Close(std::move(onComplete));
  Tell(false);
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnSongCollectionClosed));
}

// Only now: the list shall not change while it fades.
void SongCollectionScreen::OnTransitionOutComplete() {
  UIAnimationScreen::OnTransitionOutComplete();
  filterController->ClearFilters();
  filterController->ClearSearch();
}

void SongCollectionScreen::Tell(bool isVisible) {
  eventBus->Fire(SongCollectionShown{isVisible});
  eventBus->Fire(SetCurrencyHUDVisibility{!isVisible});
  eventBus->Fire(SetProfileElementVisibility{!isVisible});
  ftueInvalidated->Dispatch({});
}

}  // namespace lumaro
