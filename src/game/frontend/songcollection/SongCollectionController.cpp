#include "game/frontend/songcollection/SongCollectionController.h"

#include "engine/ui/Toggle.h"
#include "game/app/events/AutoDetach.h"
#include "game/app/events/FtueTriggerEvent.h"
#include "game/frontend/navigation/MainMenuController.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/songcollection/filters/SongCollectionFilterModel.h"
#include "game/frontend/songinfo/SongTagElements.h"
#include "game/ui/popups/ShowPopupEvent.h"
#include "game/ui/screens/UIDialogs.h"
#include "game/ui/widgets/UIButton.h"
#include "logic/beatmaps/BeatmapTemplateExtensions.h"
#include "logic/campaign/commands/SongSelectionCommands.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/random/VexorRandom.h"
#include "model/config/game.h"

namespace lumaro {

void SongCollectionController::OnInjected() {
  backButton->AddListener({this, &SongCollectionController::OnBackButtonPressed});
  wishlistReadyButton->AddListener({this, &SongCollectionController::OnBackButtonPressed});
  autoFillWishlistButton->AddListener({this, &SongCollectionController::OnAutoFillWishlilstButtonClicked});
  showWishListButton->AddListener({songCollection, &SongCollectionScreen::ShowWishList});
  showCasesInventoryButton->AddListener({songCollection, &SongCollectionScreen::ShowCasesInventory});
  for (const Ref<UIButton>& button : showSongListButtons)
    button->AddListener({songCollection, &SongCollectionScreen::ShowSongList});
  songCollection->BackKeyPressed.Add(this, &SongCollectionController::OnBackKey);
  songCollection->OnScreenTransitionEnd.Add(
      {this, [this](UIScreen* screen) {
         if (screen->CanEnter()) ReturnToOwnPlace();
       }});

  eventBus->AddListener<JumpToSongCollectionEvent>(this, &SongCollectionController::OnJumpToSongCollection);
  eventBus->AddListener<JumpToSongTagListEvent>(this, &SongCollectionController::OnJumpToSongTagList);
  eventBus->AddListener<SongCollectionShown>(this, &SongCollectionController::OnSongCollectionScreenShown);
  eventBus->AddListener<UIDialogCloseEvent>(this, &SongCollectionController::OnDialogClosing);
  eventBus->AddListener<SongTagListItemSelectedEvent>(
      {this, [this](const SongTagListItemSelectedEvent& event) {
         if (!event.SongTag) return;
         config::SongCollectionFilter* filter = FilterOf(*event.SongTag);
         if (filter && filterModel->IsFilterActive(*filter)) filterController->ToggleFilter(*filter);  // tapped again
         else GoToSongTagFilteredList(*event.SongTag);
       }});
  AutoSignalDetach::Add(*likesUpdated, {this, &Self::OnLikedBetmapsUpdated}, *this);
  songTagListToggle->OnValueChanged.Add(this, &Self::OnSongTagListToggleChanged);
}

// ---- Opening

void SongCollectionController::OnJumpToSongCollection(const JumpToSongCollectionEvent& event) {
  if (event.UiContainer) {
    if (!originalParent)
      std::tie(originalParent, originalPlace) = std::pair(Placement()->Parent(), Placement()->SiblingIndex());
    Placement()->SetParent(event.UiContainer, /*worldPositionStays=*/false);
  }
  const bool isOpen = songCollection->IsShowingCollection();
  if (isOpen) songCollection->ShowSongList();  // comes first, because a hidden list does not notice the end of a search
  SetFilters(event);
  if (!event.KeepPreviousSettings) mode = event;
  if (isOpen) ShowMode();
  else Open();
  if (event.OpeningWishlistBox && !openingWishlistBoxTrigger.empty())
    ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnTriggerableEntered, openingWishlistBoxTrigger));
}

void SongCollectionController::OnJumpToSongTagList(const JumpToSongTagListEvent& event) {
  if (event.songTags.empty()) return;
  if (songCollection->IsShowingCollection()) songCollection->ShowSongList();
  else Open();
  const auto isListed = [](const config::SongTag* tag) {
    const config::SongGenreTemplate* genre = logic::GetGenreTemplate(tag);
    return genre && genre->showInSongCollectionList;
  };
  const auto listed = std::ranges::find_if(event.songTags, isListed);
  if (listed == event.songTags.end()) return;
  filterController->ClearFilters();  // together with another filter, the list could be empty
  GoToSongTagFilteredList(**listed);
}

// As a tab, the collection lies above the home screen, so that one must be open.
void SongCollectionController::Open() {
  if (!IsBorrowed() && !mainMenu->SongFlowActive()) coroutineRunner->StartCoroutine(mainMenu->StartPlaySongFlow());
  eventBus->Fire(ShowSongCollectionEvent{ShowSongCollectionEvent::Style::WantsShow});
}
void SongCollectionController::SetFilters(const JumpToSongCollectionEvent& event) {
  if (event.FilterTypeToSet != config::SongCollectionFilterType::NA) {
    // Together with another filter or a search, the list could be empty.
    filterController->EnableOnly(event.FilterTypeToSet);
    filterController->ClearSearch();
  }
  if (event.FiltersToSet) {
    filterController->ClearFilters();
    for (config::SongCollectionFilter* filter : *event.FiltersToSet)
      filterController->EnableFilter(*filter, /*enableMultiFilters=*/true);
  }
  filterController->SetVariantTypeFilter(event.BeatmapVariantTypeToSet);
}

void SongCollectionController::OnSongTagListToggleChanged(bool isOn) {
  songTagList->SetActive(isOn);
  songCollection->TrackAppView(isOn ? "SongTagsScreen" : "AllSongsScreen");
}

config::SongCollectionFilter* SongCollectionController::FilterOf(const config::SongTag& tag) const {
  for (config::SongCollectionFilter* filter : gameConfig->SongCollectionSettings->Filters())
    if (filter->songTag() == &tag) return filter;
  return nullptr;
}

// Shows the songs of this genre.
void SongCollectionController::GoToSongTagFilteredList(const config::SongTag& tag) {
  songCollection->TrackAppView(Concat("SongTagScreen_", tag.id));
  if (config::SongCollectionFilter* filter = FilterOf(tag))
    filterController->EnableFilter(*filter, /*enableMultiFilters=*/false);
}

void SongCollectionController::OnSongCollectionScreenShown(const SongCollectionShown& event) {
  if (event.Visible) return ShowMode();
  if (IsBorrowed() && !mode.UiContainer) eventBus->Fire(SetMainMenuVisibilityEvent{true});
  const JumpToSongCollectionEvent ended = std::exchange(mode, {});
  if (ended.OnCloseCustomCallback) ended.OnCloseCustomCallback();
}

void SongCollectionController::ShowMode() {
  for (const Ref<SceneObject>& part : notWishlistRelated) part->SetActive(!mode.OnlyShowWishlistRelated);
  for (const Ref<SceneObject>& part : onlyAsATab) part->SetActive(!IsBorrowed());
  backButton->Owner()->SetActive(IsBorrowed());
  showWishListButton->Owner()->SetActive(likedBeatmaps->CanShowShowWishlistBoxDisplay());
  songCollection->OverrideDeluxeToggleBarVisibility(!mode.OpeningWishlistBox);
  if (IsBorrowed() && !mode.UiContainer) eventBus->Fire(SetMainMenuVisibilityEvent{false});
  UpdateWishListBoxStates();
}

void SongCollectionController::OnLikedBetmapsUpdated(const logic::LikedBeatmapsUpdatedEvent&) {
  const bool wasReady = wishlistReadyButton->ActiveInHierarchy();
  UpdateWishListBoxStates();
  if (!wasReady && wishlistReadyButton->ActiveInHierarchy()) openingWishlistBoxReadyNowAni->PlayFromStart();
}
void SongCollectionController::UpdateWishListBoxStates() {
  const bool isReady = likedBeatmaps->HasEnoughLikedSongsToOpen();
  wishlistBoxBar->SetActive(mode.OpeningWishlistBox);
  wishlistReadyButton->Owner()->SetActive(isReady);
  autoFillWishlistButton->Owner()->SetActive(!isReady);
}

// ---- Closing

void SongCollectionController::OnBackKey() {
  if (!songCollection->IsShowingSongList()) songCollection->ShowSongList();
  else if (!mode.OpeningWishlistBox) OnBackButtonPressed();
}

void SongCollectionController::OnBackButtonPressed() {
  if (songCollection->CanClose()) songCollection->Close();
}

// A dialog that has borrowed the collection would destroy it with everything else that it contains.
void SongCollectionController::OnDialogClosing(const UIDialogCloseEvent& event) {
  if (!originalParent || Placement()->Parent() != event.Dialog->Placement()) return;
  coroutineRunner->StartCoroutine(CloseAndWait(songCollection));
  ReturnToOwnPlace();
}

void SongCollectionController::ReturnToOwnPlace() {
  if (!originalParent) return;
  Placement()->SetParent(std::exchange(originalParent, nullptr), /*worldPositionStays=*/false);
  Placement()->SetSiblingIndex(originalPlace);
}

// ---- Filling the wishlist automatically

void SongCollectionController::OnAutoFillWishlilstButtonClicked() {
  ShowPopupWithButtonsEvent question;
  question.Title = Lang::Tran("wishlist-autofill-title");
  question.Description = Lang::Tran("wishlist-autofill-desc");
  question.ButtonA = {.Text = Lang::Tran("wishlist-autofill-cancel")};
  question.ButtonB = {.Text = Lang::Tran("wishlist-autofill-yes"),
                      .Action = {this, &SongCollectionController::OnAutoFillWishlilstConfirmed}};
  question.DisableBlurBackground = true;
  question.AnalayticsTrackingName = "wishlist_autofill_dialog";
  showPopup->Dispatch(question);
}

void SongCollectionController::OnAutoFillWishlilstConfirmed() {
  songCollection->TrackAppView("wishlist_autofill_dialog_auto_fill_yes");
  logic::VexorRandom random = logic::VexorRandom::CreateFromDate(time->ExecutionTimestamp());
  const auto audit = likedBeatmaps->CreateAuditToAutoFillWishlistSongs(random);
  if (!audit) return;
  client->Execute(audit);
  ftueTrigger->Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnWishlistLikeSkipped));
  OnBackButtonPressed();
}

}  // namespace lumaro
