#pragma once
#include "logic/Systems.h"

namespace lumaro::logic {
class UserFtueFlags;
}

namespace lumaro {

// All that may wait for the player at home, in the order in which it is shown.
enum class HomePopup {
  SongEndCleanUp,  // shows nothing: what the song gave has been presented by now
  UnclaimedBoxes,
  PendingPurchases,
  RestoredPurchases,
  DeeplinkRewards,  // shows nothing: they are collected, and presented as Rewards
  ReactivationBundle,
  Rewards,
  AutoShuffle,  // shows nothing but the next song
  VenueUnlock,
  SeasonPremiumPass,
  BonusCards,
  News,
  Interstitial,
  OptionalUpgrade,
  SeasonChange,
  FreeSongChoice,
  DroppedPurchase,
  EventTracker,
  Notices,  // toasts and bookkeeping that hold nobody up
  ShopAlerts
};

// Shows what waits for the player on the home screen, one thing at a time. After each the walk begins at the top
// again, since a popup may have brought something more urgent; so whoever has been shown must not apply again.
//   popups->Add(HomePopup::News, {this, &News::TryShow});
//   bool News::TryShow(Callback<> next) { if (!story) return false; Open(std::exchange(story, {}), /*onClose=*/next);
//   return true; }
class PostTransitionPopups final : public Object {
 public:
  using TryShow = Func<bool, Callback<>>;  // true: it has opened something, and calls back when that has closed
  void Add(HomePopup turn, TryShow tryShow);

  void ShowPostTransitionPopupsIfNotAlready();                           // something new waits
  void ForceTransactionAnimations() { HandleNextTransitionEndPopup(); }  // the same, even while a popup has the turn
  void ShowOutOfTurn(HomePopup turn);  // only that one; the walk does not go on after it
  bool IsShowingPostTransitionPopup() const { return isShowingPostTransitionPopup; }
  int Visit() const { return visit; }  // counts how often the player has come home

  // Instead of calling back, whoever has the turn may say:
  void FinishedPostTransitionPopupsAndCallShowNext() { HandleNextTransitionEndPopup(); }
  void HandleTransitionEndComplete();   // the rest can wait until the player comes home again
  void FinishedPostTransitionPopups();  // another flow has taken the player along

  // While a tutorial has something to say, news and offers wait.
  bool ShouldSkipNonPriorityPopups() const;
  void SetShouldSkipNonPriorityPopups(bool skip);

  Signal<> Idle;  // all has been shown, and no tutorial has led the player away: the moment for a hint

  // For the home screen.
  void SetAtHome(bool atHome);
  Signal<> Completed;  // nothing more is shown: the player has the screen
  Signal<> TakenOver;

 private:
  struct Entry {
    HomePopup turn;
    TryShow tryShow;
  };
  void HandleNextTransitionEndPopup();

  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserFtueFlags> ftueFlags;
  std::vector<Entry> entries;  // by their turn
  int visit = 0;
  bool isAtHome = false, isShowingPostTransitionPopup = false;
};

}  // namespace lumaro
