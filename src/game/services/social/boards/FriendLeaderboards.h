#pragma once
#include "game/services/social/boards/LeaderboardDataEntry.h"
#include "logic/friends/LeaderboardNaming.h"
#include "model/vantor.commands/friends.fwd.h"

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

// The friends' scores on a song. These boards are short, so one request loads a whole board, which is then kept for the
// session. A loaded board always contains the local player, even without a score.
class FriendLeaderboards final : public Object {
 public:
  struct Ranks {
    int Before = 1, After = 1;
    int NumEntries = 0;
  };

  // After an error, the board stays the same. If a friend who has sent a brag now has a higher score, the brag is
  // updated.
  void SyncLeaderboard(const logic::LeaderboardInfo& leaderboard, Callback<SyncResult> onLoaded = {});
  // Empty until it is loaded.
  const LeaderboardEntries& GetCachedLeaderboard(const logic::LeaderboardInfo& leaderboard);
  const LeaderboardEntries& GetCachedLeaderboard(BeatmapTemplate& beatmap);

  // Adds a new score without a request. An equal score counts as beaten.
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
