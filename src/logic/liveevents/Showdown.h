#pragma once
#include "logic/RuleRecords.h"
#include "model/config/events.h"
#include "model/vantor.commands/events.h"

namespace lumaro::logic {

using commands::ShowdownTO;

// The room of a leaderboard event, with its players and their scores.
struct ShowdownUtils {
  using Entry = commands::ShowdownPlayerEntry;
  using Scores = List<commands::ShowdownPlayerScore>;
  // Returns whether the score has changed.
  static bool SetScore(Scores& scores, const config::BeatmapTemplate& beatmap, int score, bool keepHighest);
  static int GetScore(const Scores& scores, const config::BeatmapTemplate& beatmap);
  static int GetTotalScore(const Entry& entry);
  static Entry* Find(const ShowdownTO& room, std::string_view clide);
  // The best first; with equal scores, the player comes first.
  static void SortPlayersList(ShowdownTO& room, std::string_view userClide);
  // Positions are counted as 1, 2, 2, 4. A missing player gets the last one.
  static int FindPositionOfClide(const ShowdownTO& room, std::string_view clide);
  // Players with similar skill meet in a room.
  static config::LiveOpsLeaderboardEventMatchMakingBucket* FindBucket(
      const GameConfig& gameConfig, int skillPercent3dp);
};

// The data that the server needs to find or open a room for a player.
struct LeaderboardGameRoomSetup {
  std::string Shard;  // players with the same shard can meet
  std::vector<config::BeatmapTemplate*> Beatmaps;
  Ptr<config::LiveOpsLeaderboardEventMatchMakingBucket> BucketInfo;
  TimeSpan RoomDuration, MaxOpenDuration;
  int MaxNumPlayers = 1;
};

struct ShowdownAnswer {
  Ptr<ShowdownTO> Room;  // null if there is no room
  std::string Error;     // empty on success
};

// Provides the rooms on the server. Each answer may come later.
class IShowdownMultiplayerProvider {
 public:
  virtual ~IShowdownMultiplayerProvider() = default;
  virtual void JoinShowdown(const LeaderboardGameRoomSetup& setup, Ptr<commands::ShowdownPlayerEntry> player,
                            Callback<ShowdownAnswer> callback) = 0;
  virtual void GetShowdownTO(const std::string& id, Callback<ShowdownAnswer> callback) = 0;
  virtual void SetStatus(const std::string& leaderboardId, const commands::ShowdownPlayerStatus& status) = 0;
};

}  // namespace lumaro::logic
