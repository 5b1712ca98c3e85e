#pragma once
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "model/vantor.commands/friends.fwd.h"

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

// The large leaderboards. They are loaded page by page, as far as the player scrolls, with one page of a board at a
// time. Placeholders fill the rows that are not loaded. After a new high score or a new friend, the boards are loaded
// again.
class SocialLeaderboards final : public Object {
 public:
  struct LeaderboardCacheData {
    LeaderboardEntries List;
    Ref<LeaderboardDataEntry> PlayerEntry;
    int CountFromServer = 0;  // where the next page starts; the list may contain the local player in addition
    DateTime LastLoadedTime;
    bool IsFriendsList = false;
    bool ReachedEnd = false;
  };

  // Returns the current state. `onLoaded` is called when the page is loaded, or at once if no page is needed. Without
  // targetTotalListCount there is no limit.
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
  Inject<config::LeaderboardsConfig> leaderboardsConfig;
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
