#pragma once
#include "game/frontend/songcollection/SongCollectionEvents.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "logic/Systems.h"

namespace lumaro::logic {
struct SongCollectionDataChanged;
}

namespace lumaro {

class CaseInventoryList;
class FlyingCurrencies;
class PlaySongScreenController;
class SongCollectionFilterController;
class SongCollection_DeluxeFilterToggle;
class SongCollection_SongListFiller;
class SongCollection_WishListFiller;
class UserRoostersClient;
class WishlistProgressElement;
struct FtueStateInvalidatedEvent;
struct SongCollectionFilterChangedSignal;

// All songs of the game over the home screen, and beside them the wish list and the cases. It opens on the songs,
// unfiltered.
class SongCollectionScreen final : public UIAnimationScreen {
 public:
  bool IsShowingCollection() const { return State() == ScreenState::Active || State() == ScreenState::TransitioningIn; }
  bool IsShowingSongList() const { return songList->ActiveSelf(); }
  void ShowSongList();
  void ShowWishList();
  void ShowCasesInventory();
  void OverrideDeluxeToggleBarVisibility(bool visible);

  Signal<> BackKeyPressed;  // whoever opened it decides what that means
  BackKey OnBackKey() override;
  std::string AnalayticsTrackingName() const override { return "SongCollection"; }
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;
  void OnUpdate() override;

 protected:
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  void OnTransitionOutComplete() override;

 private:
  void OnHandleShowSongCollectionEvent(const ShowSongCollectionEvent& event);
  void ShowPane(const Ref<SceneObject>& pane);
  void RefreshSongs();
  void HandleLikeAdded(RectTransform* heart);
  void Tell(bool isVisible);

  Inject<FlyingCurrencies> flyingCurrencies;
  Inject<PlaySongScreenController> playSong;
  Inject<SongCollectionFilterController> filterController;
  Inject<UserRoostersClient> roosters;
  Inject<logic::Requirements> requirements;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Inject<Signal<logic::SongCollectionDataChanged>> collectionChanged;
  Inject<Signal<FtueStateInvalidatedEvent>> ftueInvalidated;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;

  Ref<SceneObject> songList, wishList, casesInventory;
  Ref<CaseInventoryList> caseInventoryList;
  Ref<SongCollection_SongListFiller> songListFiller;
  Ref<SongCollection_WishListFiller> wishListFiller;
  Ref<SongCollection_DeluxeFilterToggle> deluxeFilterToggle;
  Ref<WishlistProgressElement> wishlistProgressElement;
  bool collectionIsDirty = false;

 public:
  using Self = SongCollectionScreen;
  using Authored =
      Fields<UIAnimationScreen, &Self::songList, &Self::wishList, &Self::songListFiller, &Self::wishListFiller,
             &Self::casesInventory, &Self::caseInventoryList, &Self::deluxeFilterToggle,
             &Self::wishlistProgressElement>;
};

}  // namespace lumaro
