#pragma once
#include "core/tasks/TaskRunner.h"
#include "game/frontend/songcollection/SongCollectionEvents.h"
#include "logic/Systems.h"

namespace lumaro::logic {
class IVexorTime;
struct LikedBeatmapsUpdatedEvent;
}  // namespace lumaro::logic

namespace lumaro {

class FlowMotion;
class MainMenuController;
class SongCollectionFilterController;
class SongCollectionScreen;
class UIButton;
struct FtueTriggerEvent;
struct ShowPopupWithButtonsEvent;

// The ways into the collection and out of it. Usually it is a tab like the others. Another flow may borrow it, as a
// wish-list box does: then the tabs are away, and going back returns to that flow.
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
  void GoToSongTagFilteredList(const config::SongTag& tag);

  bool IsBorrowed() const { return mode.OnCloseCustomCallback || mode.UiContainer || mode.OpeningWishlistBox; }
  void ShowMode();
  void UpdateWishListBoxStates();
  void OnLikedBetmapsUpdated(const logic::LikedBeatmapsUpdatedEvent&);
  void OnBackKey();
  void OnBackButtonPressed();
  void ReturnToOwnPlace();

  void OnAutoFillWishlilstButtonClicked();
  void OnAutoFillWishlilstConfirmed();

  Inject<EventBus> eventBus;
  Inject<ICoroutineRunner> coroutineRunner;
  Inject<MainMenuController> mainMenu;
  Inject<SongCollectionFilterController> filterController;
  Inject<logic::IVexorTime> time;
  Inject<logic::LikedBeatmapsSystem> likedBeatmaps;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<logic::LikedBeatmapsUpdatedEvent>> likesUpdated;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<ShowPopupWithButtonsEvent>> showPopup;

  Ref<SongCollectionScreen> songCollection;
  Ref<UIButton> backButton, showWishListButton, showCasesInventoryButton, autoFillWishlistButton, wishlistReadyButton;
  std::vector<Ref<UIButton>> showSongListButtons;
  std::vector<Ref<SceneObject>> notWishlistRelated;  // filters, cases
  std::vector<Ref<SceneObject>> onlyAsATab;          // the room of the tabs, settings
  Ref<SceneObject> wishlistBoxBar;
  Ref<FlowMotion> openingWishlistBoxReadyNowAni;
  Ref<Toggle> songTagListToggle;
  Ref<SceneObject> songTagList;
  std::string openingWishlistBoxTrigger;

  JumpToSongCollectionEvent mode;  // as it was last asked for; forgotten when it closes
  Ref<Transform> originalParent;   // while it is lent to another container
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
