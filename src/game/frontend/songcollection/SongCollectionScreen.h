/*
 * Declares a screen with three exchangeable panes and one shared cycle of opening and closing.
 * Public methods change the pane, while the private handlers react to events and signals. Those
 * that change the list's content leave their request in two flags, which RefreshSongs resets. The
 * back key is passed on as a signal instead of being handled here.
 */
#pragma once
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/ui/screens/UIAnimationScreen.h"
#include "logic/Systems.h"

namespace lumaro::logic {
// Forward declarations are enough for the Inject, Ref and Signal members below, which keeps the
// full headers in the .cpp file.
class CasesSystem;
struct SongCollectionDataChanged;
}  // namespace lumaro::logic

namespace lumaro {

class AlbumArtworkFader;
class CaseInventoryList;
class FlyingCurrencies;
class PlaySongScreenController;
class SongCollectionFilterController;
class SongCollection_DeluxeFilterToggle;
class SongCollection_SongListFiller;
class SongCollection_WishListFiller;
class SwayText;
class UserRoostersClient;
class WishlistProgressElement;
struct BeatmapPurchasedSequenceEnded;
struct FtueStateInvalidatedEvent;
struct FtueTriggerEvent;
struct ShopItemDetailsDialogEvent;
struct SongCollectionFilterChangedSignal;

// Shows all songs of the game, the wishlist and the cases. It lies above the home screen. It opens with the list of
// songs, without filters.
class SongCollectionScreen final : public UIAnimationScreen {
 public:
  // True from the start of the opening transition, but false during the closing one. OnUpdate
  // relies on this to leave the list alone while it fades out.
  bool IsShowingCollection() const { return State() == ScreenState::Active || State() == ScreenState::TransitioningIn; }
  // Reads the flag of the song list pane only. It says nothing about whether the screen itself is
  // open.
  bool IsShowingSongList() const { return songList->ActiveSelf(); }
  void ShowSongList();
  void ShowWishList();
  void ShowCasesInventory();
  void ScrollSongCollectionToTop();
  // Passed straight on to deluxeFilterToggle; the screen remembers nothing about it.
  void OverrideDeluxeToggleBarVisibility(bool visible);

  Signal<> BackKeyPressed;  // the code that opened the collection decides what happens
  BackKey OnBackKey() override;
  std::string AnalayticsTrackingName() const override { return "SongCollection"; }
  // The callback is handed to the base class in every case, even if the screen cannot close at
  // this time.
  void Close(Callback<> onComplete = {}) override;
  void OnInjected() override;
  // Refreshes the list when it is dirty and showing. A hidden collection keeps the flag until it
  // opens again.
  void OnUpdate() override;

 protected:
  Task<> InitialiseCoroutineInternal() override;
  Task<> TransitionIn() override;
  void OnTransitionInComplete() override;
  // Clears the filters and the search, so it must not run before the fade has ended.
  void OnTransitionOutComplete() override;

 private:
  void OnHandleShowSongCollectionEvent(const ShowSongCollectionEvent& event);
  // Expects one of songList, wishList or casesInventory. Any other object would leave all three
  // inactive.
  void ShowPane(const Ref<SceneObject>& pane);
  // Rebuilds the list at once and resets both flags. Handlers should set collectionIsDirty instead
  // of calling this, so that several changes share one refresh.
  void RefreshSongs();
  void UpdateSongCount();
  void OnFilterChanged();
  void OnShopItemDialog(ShopItemDetailsDialogEvent event);
  void HandleBeatmapPurchased(const BeatmapPurchasedSequenceEnded& event);
  void ReportCasesThatCannotBeFilled();
  void HandleLikeAdded(RectTransform* heart);
  // Call it with true when opening and with false when closing; the HUD visibility depends on both
  // calls being made.
  void Tell(bool isVisible);

  Inject<FlyingCurrencies> flyingCurrencies;
  Inject<PlaySongScreenController> playSong;
  Inject<SongCollectionFilterController> filterController;
  Inject<UserRoostersClient> roosters;
  Inject<logic::Requirements> requirements;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::CasesSystem> casesSystem;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<Signal<SongCollectionFilterChangedSignal>> filterChanged;
  Inject<Signal<logic::SongCollectionDataChanged>> collectionChanged;
  Inject<Signal<FtueStateInvalidatedEvent>> ftueInvalidated;
  Inject<Signal<FtueTriggerEvent>> ftueTrigger;
  Inject<Signal<ShopItemDetailsDialogEvent>> shopItemDialogEvent;

  // The three panes that ShowPane switches between. A new pane must be added to its list too, or
  // it would stay visible beside the others.
  Ref<SceneObject> songList, wishList, casesInventory;
  Ref<CaseInventoryList> caseInventoryList;
  Ref<SongCollection_SongListFiller> songListFiller;
  Ref<SongCollection_WishListFiller> wishListFiller;
  Ref<SongCollection_DeluxeFilterToggle> deluxeFilterToggle;
  Ref<WishlistProgressElement> wishlistProgressElement;
  // Holds artwork of the owned songs: filled once at initialisation and extended after each
  // purchase that names a beatmap.
  Ref<AlbumArtworkFader> buttonArtworkFader;
  // All of these labels get the same text in UpdateSongCount.
  std::vector<Ref<SwayText>> songUnlockCountLabels;
  // Set by filter changes, data changes and purchases; reset at the start of RefreshSongs.
  bool collectionIsDirty = false;
  bool scrollsToTop = false;  // true: the next refresh scrolls to the top; false: it keeps the position

 public:
  using Self = SongCollectionScreen;
  using Authored =
      Fields<UIAnimationScreen, &Self::songList, &Self::wishList, &Self::songListFiller, &Self::wishListFiller,
             &Self::casesInventory, &Self::caseInventoryList, &Self::deluxeFilterToggle, &Self::wishlistProgressElement,
             &Self::buttonArtworkFader, &Self::songUnlockCountLabels>;
};

}  // namespace lumaro
