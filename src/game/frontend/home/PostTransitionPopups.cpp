#include "game/frontend/home/PostTransitionPopups.h"

#include "logic/profile/UserFtueFlags.h"
#include "model/config/game.h"

namespace lumaro {

static bool IsNonPriority(HomePopup popup) {
  using enum HomePopup;
  constexpr HomePopup kCanWait[] = {
      ReactivationBundle, BonusCards, News, Interstitial, OptionalUpgrade, FreeSongChoice};
  return std::ranges::count(kCanWait, popup) > 0;
}

static bool IsNews(HomePopup popup) { return popup == HomePopup::News || popup == HomePopup::OptionalUpgrade; }

static bool IsOffer(HomePopup popup) {
  using enum HomePopup;
  return popup == BonusCards || popup == Interstitial || popup == ShopAlerts;
}

void PostTransitionPopups::Add(HomePopup turn, TryShow tryShow) {
  entries.insert(std::ranges::upper_bound(entries, turn, {}, &Entry::turn), {turn, std::move(tryShow)});
}

void PostTransitionPopups::SetAtHome(bool atHome, bool showsRewardsOfSong) {
  hasPlayed = hasPlayed || showsRewardsOfSong;
  newsWait = !hasPlayed;
  offersWait = !hasPlayed || showsRewardsOfSong;
  isAtHome = atHome;
  isShowingPostTransitionPopup = false;
}

void PostTransitionPopups::ShowPostTransitionPopupsIfNotAlready() {
  if (isShowingPostTransitionPopup) return;
  if (!ArePresentingRewards()) HandleNextTransitionEndPopup();
  else if (untilRewardsAreShown.Done()) untilRewardsAreShown = runner->StartCoroutine(ShowAfterRewards());
}

Task<> PostTransitionPopups::ShowAfterRewards() {
  while (ArePresentingRewards()) co_await NextFrame();
  ShowPostTransitionPopupsIfNotAlready();
}

void PostTransitionPopups::ShowOutOfTurn(HomePopup turn) {
  for (const Entry& entry : std::vector(entries))
    if (isAtHome && entry.turn == turn) entry.tryShow({this, [] {}});
}
void PostTransitionPopups::HandleNextTransitionEndPopup() {
  if (!isAtHome) return;  // a popup has opened the shop or a song, so no other popup may open now
  Logger::LogCh("UI", "PlaySongScreen - post transition popups started.");
  isShowingPostTransitionPopup = true;
  for (const Entry& entry : std::vector(entries)) {
    if (IsNonPriority(entry.turn) && ShouldSkipNonPriorityPopups()) continue;
    const bool mustWait = (IsNews(entry.turn) && newsWait) || (IsOffer(entry.turn) && offersWait);
    if (mustWait && !gameConfig->GetSharedRequirementById("offers_may_open")) continue;
    if (!entry.tryShow({this, &PostTransitionPopups::HandleNextTransitionEndPopup})) continue;
    if (IsNews(entry.turn) || IsOffer(entry.turn)) newsWait = offersWait = true;
    return;
  }
  Logger::LogCh("UI", "PlaySongScreen - post transition popups done.");
  HandleTransitionEndComplete();
}

void PostTransitionPopups::HandleTransitionEndComplete() {
  isShowingPostTransitionPopup = false;
  SetShouldSkipNonPriorityPopups(false);
  if (isAtHome) Completed.Dispatch();
}

void PostTransitionPopups::FinishedPostTransitionPopups() {
  isShowingPostTransitionPopup = false;
  TakenOver.Dispatch();
}

bool PostTransitionPopups::ShouldSkipNonPriorityPopups() const {
  const config::FtueFlag* flag = gameConfig->FtueConfig->songScreenPrioritizeFtueBubbleFlag();
  return flag && ftueFlags->IsFlagSet(flag);
}

void PostTransitionPopups::SetShouldSkipNonPriorityPopups(bool skip) {
  if (const config::FtueFlag* flag = gameConfig->FtueConfig->songScreenPrioritizeFtueBubbleFlag())
    ftueFlags->SetLocalClientFlag(flag, skip);
}

}  // namespace lumaro
