#include "game/services/social/boards/SocialLeaderboards.h"

#include "game/services/social/SocialEvents.h"
#include "game/services/social/SocialNames.h"
#include "game/services/social/SocialPlayer.h"
#include "game/services/social/SocialPlayers.h"
#include "game/services/social/boards/LeaderboardEvents.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/friends/LeaderboardNaming.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/SongEvents.h"
#include "model/config/events.h"
#include "model/vantor.commands/friends.h"
#include "model/vantor.model.h"
#include "model/vantor.model/social.h"

namespace lumaro {

using logic::LeaderboardInfo;

void SocialLeaderboards::OnInjected() {
  highScoreChanged->Add(this, &SocialLeaderboards::OnUserHighScoreChanged);
  connectionsChanged->Add(this, &SocialLeaderboards::OnSocialConnectionListChanged);
}

// ---- Pages

SyncResult SocialLeaderboards::TryLoadNext(
    const LeaderboardInfo& leaderboard, int targetTotalListCount, Callback<SyncResult> onLoaded) {
  LeaderboardCacheData& board = entriesByName[CacheKey(leaderboard)];
  board.IsFriendsList = leaderboard.FriendsOnly;
  const int pageSize = NextPageSize(board, targetTotalListCount);
  if (pageSize < 1) {
    const SyncResult cached{/*WasResultError=*/false, board.List, board.PlayerEntry};
    if (onLoaded) onLoaded(cached);
    return cached;
  }

  const int placeholders = std::clamp(leaderboardsConfig->numLoadingRows, 1, pageSize);
  for (int i = 0; i < placeholders; ++i) board.List.push_back(New<LeaderboardDataEntry>());
  SortAndNumber(board.List);
  board.LastLoadedTime = time->Now();
  const SyncResult meanwhile{/*WasResultError=*/false, board.List, board.PlayerEntry};
  const int startIndex = board.CountFromServer;
  getLeaderboardDispatcher->Dispatch(
      {leaderboard, startIndex, pageSize, {this, [=, this](Ptr<commands::LeaderboardWithViews_Resp> page) {
                                             const SyncResult result = OnDataLoaded(leaderboard, startIndex, *page);
                                             if (onLoaded) onLoaded(result);
                                           }}});
  return meanwhile;
}

int SocialLeaderboards::NextPageSize(const LeaderboardCacheData& board, int targetTotalListCount) const {
  if (board.ReachedEnd || (!board.List.empty() && !board.List.back()->Loaded)) return 0;
  const int usual = leaderboardsConfig->countPerFetch;
  return targetTotalListCount > 0 ? std::min(usual, targetTotalListCount - static_cast<int>(board.List.size())) : usual;
}

SyncResult SocialLeaderboards::OnDataLoaded(
    const LeaderboardInfo& leaderboard, int startIndex, const commands::LeaderboardWithViews_Resp& page) {
  auto found = entriesByName.find(CacheKey(leaderboard));
  if (found != entriesByName.end() && found->second.CountFromServer > startIndex)
    Logger::Warn(Concat("Not expecting to receive data for index ", startIndex, ". supposed to be loaded already"));
  // The board was cleared meanwhile.
  if (found == entriesByName.end() || found->second.CountFromServer != startIndex) return {.WasResultError = true};
  LeaderboardCacheData& board = found->second;
  if (page.isError) {
    Logger::WarnCh("Leaderboards", Concat("LeaderboardWithViews_Resp.IsError for leaderboard with key ", found->first));
    return {/*WasResultError=*/true, board.List, board.PlayerEntry};
  }

  if (const auto& own = page.playerLeaderboardInfo) {
    board.PlayerEntry = New<LeaderboardDataEntry>(players->User(), own->score);
    board.PlayerEntry->Position = own->position;
    board.PlayerEntry->Percentile = own->percentile;
  }
  AddPage(board, page);
  const LeaderboardDataEntry* ownInList = FindEntry(board.List, players->User());
  AddSelfToListIfRequired(leaderboard, board.List);
  SortAndNumber(board.List);
  if (ownInList && board.PlayerEntry) board.PlayerEntry->Position = ownInList->Position;

  const SyncResult result{/*WasResultError=*/false, board.List, board.PlayerEntry};
  listChangedDispatcher->Dispatch({leaderboard, result.AvailableResults, result.PlayerEntry});
  return result;
}

// Scores may change between two pages, so a player may occur twice. The later entry counts.
void SocialLeaderboards::AddPage(LeaderboardCacheData& board, const commands::LeaderboardWithViews_Resp& page) {
  std::erase_if(board.List, [](const Ref<LeaderboardDataEntry>& entry) { return !entry->Loaded; });
  for (const model::PlayerAndScoreTO& result : page.results) {
    if (!result.player) continue;
    SocialPlayer& player = players->UpdateOrCreatePlayer(result.player);
    if (LeaderboardDataEntry* known = FindEntry(board.List, player)) known->Score = result.score;
    else board.List.push_back(New<LeaderboardDataEntry>(player, result.score));
  }
  board.CountFromServer += static_cast<int>(page.results.size());
  board.ReachedEnd = page.results.empty();
}

void SocialLeaderboards::AddSelfToListIfRequired(const LeaderboardInfo& leaderboard, LeaderboardEntries& list) {
  if (!leaderboard.FriendsOnly || FindEntry(list, players->User())) return;
  const int score = OwnScoreOn(leaderboard, *beatmaps);
  if (score > 0) list.push_back(New<LeaderboardDataEntry>(players->User(), score));
}

// ---- The cache

const SocialLeaderboards::LeaderboardCacheData* SocialLeaderboards::GetDataForLeaderboard(
    const LeaderboardInfo& leaderboard) const {
  auto found = entriesByName.find(CacheKey(leaderboard));
  return found == entriesByName.end() ? nullptr : &found->second;
}

bool SocialLeaderboards::ClearLeaderboardIfExpired(const LeaderboardInfo& leaderboard) {
  const LeaderboardCacheData* board = GetDataForLeaderboard(leaderboard);
  if (!board || time->Now() - board->LastLoadedTime <= leaderboardsConfig->clearCacheDuration()) return false;
  ClearLeaderboard(leaderboard);
  Logger::Info("Cleared leaderboard cache as the data has expired.");
  return true;
}

void SocialLeaderboards::ClearLeaderboard(const LeaderboardInfo& leaderboard) {
  auto found = entriesByName.find(CacheKey(leaderboard));
  if (found == entriesByName.end()) return;
  found->second.List.clear();
  found->second.CountFromServer = 0;
  found->second.ReachedEnd = false;
}

void SocialLeaderboards::OnUserHighScoreChanged(const logic::HighScoreChangedEvent& event) {
  for (bool friendsOnly : {false, true}) {
    for (auto type : {config::BeatmapVariantType::Regular, config::BeatmapVariantType::Promode})
      entriesByName.erase(CacheKey(leaderboardNaming->GetGlobalLeaderboardInfo(type, friendsOnly)));
    if (event.Song)
      entriesByName.erase(CacheKey(leaderboardNaming->GetBeatmapLeaderboardInfo(*event.Song, friendsOnly)));
  }
}

void SocialLeaderboards::OnSocialConnectionListChanged(const SocialConnectionListChanged&) {
  int expired = 0;
  for (auto& [key, board] : entriesByName) {
    if (!board.IsFriendsList) continue;
    board.LastLoadedTime = DateTime();
    ++expired;
  }
  if (expired > 0) Logger::Info(Concat("Expired ", expired, " friend leaderboard caches due to social list changing"));
}

}  // namespace lumaro
