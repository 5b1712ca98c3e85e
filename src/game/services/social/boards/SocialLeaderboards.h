#pragma once
#include "game/services/social/boards/LeaderboardDataEntry.h"

namespace lumaro::logic {
class IVexorTime;
class LeaderboardNaming;
class UserBeatmaps;
struct HighScoreChangedEvent;
struct LeaderboardInfo;
}  // namespace lumaro::logic

namespace lumaro {

class SocialPlayers;
struct GetLeaderboardWithViewsEvent;
struct LeaderboardListChangedEvent;
struct SocialConnectionListChanged;

// The large boards, loaded page by page as far as the player has scrolled. One page of a board is on its way at a time;
// entries that are not loaded keep its place. A new high score or friend makes them load anew.
class SocialLeaderboards final : public Object {
 public:
  struct LeaderboardCacheData {
    LeaderboardEntries List;
    Ref<LeaderboardDataEntry> PlayerEntry;
    int CountFromServer = 0;  // where the next page begins: the list may hold the local player besides
    DateTime LastLoadedTime;
    bool IsFriendsList = false;
    bool ReachedEnd = false;
  };

  // Answers what is there now. `onLoaded` hears of the page, or at once when none is asked for. Without a target count
  // the board has no limit.
  SyncResult TryLoadNext(const logic::LeaderboardInfo& leaderboard, int targetTotalListCount,
                         Callback<SyncResult> onLoaded = {});
  const LeaderboardCacheData* GetDataForLeaderboard(const logic::LeaderboardInfo& leaderboard) const;
  bool HasLeaderboardCached(const logic::LeaderboardInfo& leaderboard) const {
    return GetDataForLeaderboard(leaderboard);
  }
  bool ClearLeaderboardIfExpired(const logic::LeaderboardInfo& leaderboard);
  void ClearLeaderboard(const logic::LeaderboardInfo& leaderboard);

  void OnInjected() override;

 private:
  int NextPageSize(const LeaderboardCacheData& board, int targetTotalListCount) const;
  SyncResult OnDataLoaded(const logic::LeaderboardInfo& leaderboard, int startIndex,
                          const commands::LeaderboardWithViews_Resp& page);
  void AddPage(LeaderboardCacheData& board, const commands::LeaderboardWithViews_Resp& page);
  void AddSelfToListIfRequired(const logic::LeaderboardInfo& leaderboard, LeaderboardEntries& list);
  void OnUserHighScoreChanged(const logic::HighScoreChangedEvent& event);
  void OnSocialConnectionListChanged(const SocialConnectionListChanged&);

  Inject<SocialPlayers> players;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::IVexorTime> time;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
  Inject<logic::UserBeatmaps> beatmaps;
  Inject<Signal<GetLeaderboardWithViewsEvent>> getLeaderboardDispatcher;
  Inject<Signal<LeaderboardListChangedEvent>> listChangedDispatcher;
  Inject<Signal<logic::HighScoreChangedEvent>> highScoreChanged;
  Inject<Signal<SocialConnectionListChanged>> connectionsChanged;

  std::unordered_map<std::string, LeaderboardCacheData> entriesByName;
};

}  // namespace lumaro
