#pragma once
#include "logic/Systems.h"

namespace lumaro::logic {
class UserFtueFlags;
}

namespace lumaro {

// Everything that can be shown when the home screen opens, in this order.
enum class HomePopup {
  SongEndCleanUp,  // shows nothing: marks rewards as seen that have already been presented
  UnclaimedBoxes,
  RestoredPurchases,  // announced before they are presented
  PendingPurchases,
  DeeplinkRewards,  // shows nothing: collects them, so that Rewards presents them
  ReactivationBundle,
  Rewards,
  AutoShuffle,  // only changes the song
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
  Notices,  // short messages and updates that do not block the player
  ShopAlerts
};

// Shows all waiting popups on the home screen, one after another. After each popup it starts again with the first kind,
// because the popup may have caused a more important one. So a popup must not offer itself again at once, even if it
// could not be shown: the player would never reach the home screen. How often there are news and offers is set in
// content/GameConfig/tutorial.json (`offers_may_open`). With the content of an older server, which lacks it, there are
// none before the first song of a session, no offers after a song, and one for each visit.
//   popups->Add(HomePopup::News, {this, &News::TryShow});
//   bool News::TryShow(Callback<> next) {
//     if (!story) return false;
//     Open(std::exchange(story, {}), /*onClose=*/next);
//     return true;
//   }
class PostTransitionPopups final : public Object {
 public:
  using TryShow = Func<bool, Callback<>>;  // returns true if a popup has opened, and calls back when it has closed
  void Add(HomePopup turn, TryShow tryShow);

  // Call it when there is something new to show. While rewards are being presented, the popups wait for their end.
  void ShowPostTransitionPopupsIfNotAlready();
  void ForceTransactionAnimations() { HandleNextTransitionEndPopup(); }  // at once, even while a popup is shown
  void ShowOutOfTurn(HomePopup turn);                                    // shows only this kind of popup
  bool IsShowingPostTransitionPopup() const { return isShowingPostTransitionPopup; }

  // Exists while rewards are being presented, by a popup or by anything else. What comes in meanwhile has to wait,
  // because only one box can open at a time.
  class [[nodiscard]] Presentation {
   public:
    explicit Presentation(PostTransitionPopups* ofPopups) : popups(ofPopups) { ++popups->presentations; }
    Presentation(const Presentation&) = delete;
    ~Presentation() { --popups->presentations; }

   private:
    const Ref<PostTransitionPopups> popups;
  };
  bool ArePresentingRewards() const { return presentations > 0; }

  // A popup can also end in one of these ways, in place of calling back:
  void FinishedPostTransitionPopupsAndCallShowNext() { HandleNextTransitionEndPopup(); }
  void HandleTransitionEndComplete();   // no more popups until the home screen opens again
  void FinishedPostTransitionPopups();  // another screen has opened

  // While a tutorial has something to show, news and offers are skipped.
  bool ShouldSkipNonPriorityPopups() const;
  void SetShouldSkipNonPriorityPopups(bool skip);

  Signal<> Idle;  // dispatched when there are no more popups and no tutorial has started: a good moment for a hint

  // Used by the home screen.
  void SetAtHome(bool atHome, bool showsRewardsOfSong = false);
  Signal<> Completed;  // no more popups: the player can use the screen
  Signal<> TakenOver;

 private:
  struct Entry {
    HomePopup turn;
    TryShow tryShow;
  };
  void HandleNextTransitionEndPopup();
  Task<> ShowAfterRewards();

  Inject<ICoroutineRunner> runner;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::UserFtueFlags> ftueFlags;
  std::vector<Entry> entries;                 // sorted by `turn`
  bool hasPlayed = false;                     // in this session
  bool newsWait = false, offersWait = false;  // until the home screen opens again, if the content sets no pauses
  bool isAtHome = false, isShowingPostTransitionPopup = false;
  int presentations = 0;
  TaskHandle untilRewardsAreShown;
};

}  // namespace lumaro
