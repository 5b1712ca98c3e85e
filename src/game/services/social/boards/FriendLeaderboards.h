#pragma once
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "logic/leaderboards/LeaderboardNaming.h"

namespace lumaro::logic {
class FeatureFlags;
class UserBeatmaps;
class UserFriendBrags;
class VexorLegacyClient;
}  // namespace lumaro::logic

namespace lumaro {

class SocialPlayers;
struct GetLeaderboardEvent;
struct LeaderboardListChangedEvent;
struct RequestSocialPlayerLoadEvent;

// How the player's friends have done on a song: a short board that comes whole in one call, and is kept for the
// session. The local player always stands on one that has come, even without a score.
class FriendLeaderboards final : public Object {
 public:
  struct Ranks {
    int Before = 1, After = 1;
    int NumEntries = 0;
  };

  // A failure leaves the board as it was. Friends who have bragged and become better since raise their brags.
  void SyncLeaderboard(const logic::LeaderboardInfo& leaderboard, Callback<SyncResult> onLoaded = {});
  const LeaderboardEntries& GetCachedLeaderboard(const logic::LeaderboardInfo& leaderboard);  // empty until it has come
  const LeaderboardEntries& GetCachedLeaderboard(BeatmapTemplate& beatmap);

  // Enters a play without asking the server again. A friend with an equal score is passed.
  Ranks RanksWith(BeatmapTemplate& beatmap, int newScore);
  void UpdateUserScore(BeatmapTemplate& beatmap, int newScore);

 private:
  Task<> OnDataLoaded(logic::LeaderboardInfo leaderboard, Ptr<commands::Leaderboard_Resp> answer,
                      Callback<SyncResult> onLoaded);
  SyncResult Update(const logic::LeaderboardInfo& leaderboard, const commands::Leaderboard_Resp& answer);
  void RaiseBrags(BeatmapTemplate* beatmap, const commands::Leaderboard_Resp& answer);
  LeaderboardEntries& BoardOf(BeatmapTemplate& beatmap);

  Inject<ICoroutineRunner> coroutine;
  Inject<SocialPlayers> players;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::LeaderboardNaming> leaderboardNaming;
  Inject<logic::UserBeatmaps> beatmaps;
  Inject<logic::UserFriendBrags> userFriendBrags;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<Signal<GetLeaderboardEvent>> getLeaderboardDispatcher;
  Inject<Signal<LeaderboardListChangedEvent>> listChangedDispatcher;
  Inject<Signal<RequestSocialPlayerLoadEvent>> loadSocialPlayerDispatcher;

  std::unordered_map<std::string, LeaderboardEntries> entriesByName;
};

}  // namespace lumaro
