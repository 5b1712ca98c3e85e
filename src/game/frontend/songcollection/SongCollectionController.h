#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class IVexorTime;
struct LikedBeatmapsUpdatedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMotion;
class MainMenuController;
class SongCollectionFilterController;
class SongCollectionFilterModel;
class SongCollectionScreen;
class UIButton;
struct FtueTriggerEvent;
struct ShowPopupWithButtonsEvent;
struct UIDialogCloseEvent;

// Opens and closes the song collection. Usually it is a tab. Other screens can open it for their own purpose, for
// example to fill a wishlist box. Then the tab bar is hidden, and the back button returns to that screen.
class SongCollectionController final : public Component {
 public:
  void OnInjected() override;

 private:
  void OnJumpToSongCollection(const JumpToSongCollectionEvent& event);
  void OnJumpToSongTagList(const JumpToSongTagListEvent& event);
  void SetFilters(const JumpToSongCollectionEvent& event);
  void OnSongCollectionScreenShown(const SongCollectionShown& event);
  void Open();
  void OnSongTagListToggleChanged(bool isOn);
  config::SongCollectionFilter* FilterOf(const config::SongTag& tag) const;
  void GoToSongTagFilteredList(const config::SongTag& tag);

  bool IsBorrowed() const { return mode.OnCloseCustomCallback || mode.UiContainer || mode.OpeningWishlistBox; }
  void ShowMode();
  void UpdateWishListBoxStates();
  void OnLikedBetmapsUpdated(const logic::LikedBeatmapsUpdatedEvent&);
  void OnBackKey();
  void OnBackButtonPressed();
  void OnDialogClosing(const UIDialogCloseEvent& event);
  void ReturnToOwnPlace();

  void OnAutoFillWishlilstButtonClicked();
  void OnAutoFillWishlilstConfirmed();

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenu;
  Inject<SongCollectionFilterController> filterController;
  Inject<SongCollectionFilterModel> filterModel;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::IVexorTime> time;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<logic::LikedBeatmapsUpdatedEvent>> likesUpdated;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;

  Ref<SongCollectionScreen> songCollection;
  Ref<UIButton> backButton, showWishListButton, showCasesInventoryButton, autoFillWishlistButton, wishlistReadyButton;
  std::vector<Ref<UIButton>> showSongListButtons;
  std::vector<Ref<SceneObject>> notWishlistRelated;  // such as filters and cases
  std::vector<Ref<SceneObject>> onlyAsATab;          // such as the space for the tab bar, and the settings
  Ref<SceneObject> wishlistBoxBar;
  Ref<FlowMotion> openingWishlistBoxReadyNowAni;
  Ref<Toggle> songTagListToggle;
  Ref<SceneObject> songTagList;
  std::string openingWishlistBoxTrigger;

  JumpToSongCollectionEvent mode;  // the event that opened it; reset when it closes
  Ref<Transform> originalParent;   // set while the collection has another parent
  int originalPlace = 0;

 public:
  using Self = SongCollectionController;
  using Authored = Fields<
      Component, &Self::songCollection, &Self::backButton, &Self::showWishListButton, &Self::showCasesInventoryButton,
      &Self::autoFillWishlistButton, &Self::wishlistReadyButton, &Self::showSongListButtons, &Self::notWishlistRelated,
      &Self::onlyAsATab, &Self::wishlistBoxBar, &Self::openingWishlistBoxReadyNowAni, &Self::songTagListToggle,
      &Self::songTagList, &Self::openingWishlistBoxTrigger>;
};

}  // namespace lumaro
