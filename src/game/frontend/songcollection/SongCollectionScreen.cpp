/*
 * Runs the song collection from opening to closing and keeps its visible list up to date. Signals
 * about filters, purchases and song data only set flags, and OnUpdate turns these into one refresh
 * while the collection is showing. Opening goes through TransitionIn, which picks the song list,
 * refreshes it and announces the collection; Close reverses this, and the filters are cleared
 * after the fade. Three panes share the screen, and showing one hides the other two.
 */
#include "game/frontend/songcollection/SongCollectionScreen.h"

#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/events/RecordBoxEvents.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/rewards/cases/CaseInventoryList.h"
#include "game/frontend/shop/dialogs/ShopItemDetailsDialog.h"
#include "game/frontend/songcollection/AlbumArtworkFader.h"
#include "game/frontend/songcollection/filters/SongCollection_FilterButton.h"
#include "game/frontend/songcollection/list/SongCollection_SongListFiller.h"
#include "game/frontend/songcollection/wishlist/SongCollection_WishListFiller.h"
#include "game/frontend/songcollection/wishlist/WishlistProgressElement.h"
#include "game/frontend/songinfo/SongCollectionCountElement.h"
#include "game/services/roosters/UserRoostersClient.h"
#include "game/text/SwayLang.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/currency/FlyingCurrencies.h"
#include "logic/campaign/boxes/CasesSystem.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/requirements/Requirements.h"
#include "model/config/game.h"
#include "model/config/sounds.h"

namespace lumaro {

// The handlers for changed filters and changed data do no list work themselves. A filter change
// also asks for a scroll to the top, whereas a data change sets only collectionIsDirty, so that
// the player's position in the list is kept.
void SongCollectionScreen::OnInjected() {
  UIAnimationScreen::OnInjected();
  eventBus->AddListener<ShowSongCollectionEvent>(this, &SongCollectionScreen::OnHandleShowSongCollectionEvent);
  AutoSignalDetach::Add(
      *filterChanged, {this, [this](SongCollectionFilterChangedSignal) { OnFilterChanged(); }}, *this);
  AutoSignalDetach::Add(
      *collectionChanged, {this, [this](const logic::SongCollectionDataChanged&) { collectionIsDirty = true; }}, *this);
  AutoSignalDetach::Add(*shopItemDialogEvent, {this, &SongCollectionScreen::OnShopItemDialog}, *this);
  songListFiller->LikeAdded.Add(this, &SongCollectionScreen::HandleLikeAdded);
  eventBus->AddListener<BeatmapPurchasedSequenceEnded>(this, &Self::HandleBeatmapPurchased);
  eventBus->AddListener<SongListTabTappedAgain>(
      {this, [this](SongListTabTappedAgain) { ScrollSongCollectionToTop(); }});
}

// Gives the fader the songs owned at this moment and returns an empty task, as there is nothing to
// wait for. Songs bought later are added one by one in HandleBeatmapPurchased.
Task<> SongCollectionScreen::InitialiseCoroutineInternal() {
  std::vector<Ptr<config::BeatmapTemplate>> owned;
  for (const auto& song : userBeatmaps->Songs()) owned.push_back(song.template_());
  buttonArtworkFader->Setup(std::move(owned));
  return {};
}

// Only sets flags, because more filter changes can follow in the same frame. OnUpdate does the
// work.
void SongCollectionScreen::OnFilterChanged() {
  collectionIsDirty = true;
  scrollsToTop = true;
}

// The dialog plays the songs of the box that it sells.
void SongCollectionScreen::OnShopItemDialog(ShopItemDetailsDialogEvent event) {
  // The music stays as it is when the dialog opens, when it closes because of a purchase, or when
  // the collection is not showing.
  if (!event.Opened && !event.FromBuying && IsShowingCollection()) songListFiller->ResumeMusic();
}

void SongCollectionScreen::HandleBeatmapPurchased(const BeatmapPurchasedSequenceEnded& event) {
  // The event can come without a beatmap. Then the fader gets nothing new, but the list is still
  // refreshed and scrolled to the top.
  if (event.Beatmap) buttonArtworkFader->AddBeatmap(event.Beatmap);
  collectionIsDirty = true;
  scrollsToTop = true;
}

// Switches to the song list first, because the wishlist or the cases may be the active pane when
// the tab is tapped again.
void SongCollectionScreen::ScrollSongCollectionToTop() {
  ShowSongList();
  songListFiller->ScrollToTop();
}

void SongCollectionScreen::OnHandleShowSongCollectionEvent(const ShowSongCollectionEvent& event) {
  using Style = ShowSongCollectionEvent::Style;
  if (CanEnter() && event.style != Style::WantsHide) Enter();
  else if (CanClose() && event.style != Style::WantsShow) Close();
}

// A tap can change several filters. The list is updated only once for all of them.
void SongCollectionScreen::OnUpdate() {
  if (collectionIsDirty && IsShowingCollection()) RefreshSongs();
}

void SongCollectionScreen::RefreshSongs() {
  // Cleared before the work starts, so that a change signalled during the refresh sets it again
  // and is handled by a later OnUpdate.
  collectionIsDirty = false;
  songListFiller->RefreshSongs();
  // The exchange reads the request and resets it in one step, so one request scrolls once. It has
  // to follow the filler's refresh, so that the scroll applies to the new rows.
  if (std::exchange(scrollsToTop, false)) songListFiller->ScrollToTop();
  UpdateSongCount();
  // Inactive children are included because a progress element can lie in a pane that is hidden at
  // the moment.
  for (auto* progress : Owner()->GetComponentsInChildren<WishlistProgressElement>(/*includeInactive=*/true))
    progress->UpdateValues(/*instant=*/true);
}

// The maximum is never below the number owned, since a player can own songs from outside the
// campaign. With 5 owned and 3 in the campaign, total and max are both 5; with 3 owned and 8 in
// the campaign they are 3 and 8.
void SongCollectionScreen::UpdateSongCount() {
  const int owned = SongCollectionCountElement::NumOwnedSongs(*userBeatmaps);
  const int inCampaign = int(campaignSongs->AllBeatmapsInUserCampaign().size());
  for (const Ref<SwayText>& label : songUnlockCountLabels)
    label->SetLoc(SwayLang::GetTranslator("song-collection-total-out-of")
                      .Bind("total", owned)
                      .Bind("max", std::max(owned, inCampaign)));
}

// The counter of the wishlist changes when the flying heart has reached it.
void SongCollectionScreen::HandleLikeAdded(RectTransform* heart) {
  const Callback<> count{this, [this] { wishlistProgressElement->UpdateValues(/*instant=*/false); }};
  // While the wishlist requirement is not met no heart flies, so the counter is updated at once
  // instead of in OnComplete.
  if (!requirements->IsRequirementsMet(gameConfig->FtueConfig->showWishlistInSongCollectionReq())) return count();
  flyingCurrencies->AnimateCurrency(
      {.FlyingCurrencyDefinition = gameConfig->SongCollectionSettings->HeartFlyingCurrency(),
       .Source = heart,
       .Destination = wishlistProgressElement->HeartFlyToLocation(),
       .OnComplete = count});
}

// ---- The three lists

void SongCollectionScreen::ShowPane(const Ref<SceneObject>& pane) {
  // Goes through all three panes, so the one passed in ends up active and the other two inactive,
  // whichever was shown before.
  for (const Ref<SceneObject>& each : {songList, wishList, casesInventory}) each->SetActive(each == pane);
}

// The progress is set without animation, because likes may have changed while another pane was
// visible.
void SongCollectionScreen::ShowSongList() {
  ShowPane(songList);
  wishlistProgressElement->UpdateValues(/*instant=*/true);
}

// The wishlist is filled each time it is shown; RefreshSongs does not fill it.
void SongCollectionScreen::ShowWishList() {
  ShowPane(wishList);
  wishListFiller->Populate();
  TrackAppView("WishList");
}

// Sets the list up again on each visit and returns it to the top, then reports the cases that are
// blocked at that moment.
void SongCollectionScreen::ShowCasesInventory() {
  ShowPane(casesInventory);
  caseInventoryList->Setup();
  caseInventoryList->ScrollToTop();
  TrackAppView("CasesInventory");
  ReportCasesThatCannotBeFilled();
}

// Sends one view for each box that has a card and whose state is not CanAdd. The name joins the
// card's label and the state, as in "CardTotaliser-<label>-<state>". Without CaseSettings nothing
// is sent.
void SongCollectionScreen::ReportCasesThatCannotBeFilled() {
  if (!gameConfig->CaseSettings) return;
  for (const auto* each : gameConfig->CaseSettings->allCardBoxes()) {
    const auto state = casesSystem->GetCaseStateForUI(each);
    if (state != decltype(state)::CanAdd && each->card())
      TrackAppView(Concat("CardTotaliser-", each->card()->idLabel, "-", EnumName(state)));
  }
}

void SongCollectionScreen::OverrideDeluxeToggleBarVisibility(bool visible) {
  deluxeFilterToggle->OverrideDeluxeToggleBarVisibility(visible);
}

// ---- Opening and closing

Task<> SongCollectionScreen::TransitionIn() {
  // These steps run before the base class starts its transition. The refresh also clears
  // collectionIsDirty, so changes collected while the screen was closed do not cause a second
  // refresh in the next OnUpdate.
  ShowSongList();
  RefreshSongs();  // needed each time, because playing a song can change its row and its position
  SendAudioTrigger(gameConfig->Audio->UIOverlayCollectionAppear());
  SendAudioTrigger(gameConfig->Audio->CollectionTabExpand());
  eventBus->Fire(SongCollectionWantsToShow{});
  Tell(/*isVisible=*/true);
  if (requirements->IsRequirementsMet(gameConfig->FtueConfig->songCollectionScrollUpAnimationReq()))
    RunWhileOpen(songListFiller->StartFtueScrollInAnimation());
  return UIAnimationScreen::TransitionIn();
}

// Sent only after the transition has ended, unlike SongCollectionShown, which TransitionIn fires
// at its start.
void SongCollectionScreen::OnTransitionInComplete() {
  UIAnimationScreen::OnTransitionInComplete();
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnSongCollectionOpened));
}

// Does not close anything itself: listeners of BackKeyPressed decide. The state is read after the
// dispatch, so the result reflects what they did.
BackKey SongCollectionScreen::OnBackKey() {
  if (CanClose()) BackKeyPressed.Dispatch();
  return IsShowingCollection() ? BackKey::Stays : BackKey::Done;
}

void SongCollectionScreen::Close(Callback<> onComplete) {
  // When closing is not possible now, the base class alone handles the call and its callback. The
  // sounds, the seen mark and the closing events below are skipped.
  if (!CanClose()) return UIAnimationScreen::Close(std::move(onComplete));
  SendAudioTrigger(gameConfig->Audio->UIOverlayCollectionDisappear());
  // Must come before the preview is reset in the next line, because afterwards this condition
  // could no longer tell that a preview was playing.
  if (songListFiller->CurrentPreviewingBeatmap()) playSong->PlayCurrentSong();
  songListFiller->SetCurrentPreviewingBeatmap(nullptr);
  roosters->SetSeen(logic::UserBeatmaps::GetRoosterQueryForAllSongs());
  UIAnimationScreen::Close(std::move(onComplete));
  Tell(/*isVisible=*/false);
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnSongCollectionClosed));
}

// Waits until the screen is closed, so that the list does not change while it fades out.
void SongCollectionScreen::OnTransitionOutComplete() {
  UIAnimationScreen::OnTransitionOutComplete();
  filterController->ClearFilters();
  filterController->ClearSearch();
}

// Keeps the currency display and the profile element opposite to the collection: when it is
// visible they are hidden, and the other way round. TransitionIn and Close both use it, so the two
// sides cannot drift apart.
void SongCollectionScreen::Tell(bool isVisible) {
  eventBus->Fire(SongCollectionShown{isVisible});
  eventBus->Fire(SetCurrencyHUDVisibility{!isVisible});
  eventBus->Fire(SetProfileElementVisibility{!isVisible});
  ftueInvalidated->Dispatch({});
}

}  // namespace lumaro
