#pragma once
#include "logic/RuleRecords.h"
#include "model/config/events.h"
#include "model/vantor.commands.h"

namespace lumaro::logic {

using commands::ShowdownTO;

// A room of an event's leaderboard, and who has which score in it.
struct ShowdownUtils {
  using Entry = commands::ShowdownPlayerEntry;
  using Scores = List<commands::ShowdownPlayerScore>;
  // whether it changed
  static bool SetScore(Scores& scores, const config::BeatmapTemplate& beatmap, int score, bool keepHighest);
  static int GetScore(const Scores& scores, const config::BeatmapTemplate& beatmap);
  static int GetTotalScore(const Entry& entry);
  static Entry* Find(const ShowdownTO& room, std::string_view clide);
  static void SortPlayersList(ShowdownTO& room, std::string_view userClide);  // the best first; of equals the player
  // 1, 2, 2, 4; the last for somebody who is not there
  static int FindPositionOfClide(const ShowdownTO& room, std::string_view clide);
  // players of like skill meet
  static config::LiveOpsLeaderboardEventMatchMakingBucket* FindBucket(
      const GameConfig& gameConfig, int skillPercent3dp);
};

// What the server needs to find a room for a player, or to open one.
struct LeaderboardGameRoomSetup {
  std::string Shard;  // players of one shard may meet
  std::vector<config::BeatmapTemplate*> Beatmaps;
  Ptr<config::LiveOpsLeaderboardEventMatchMakingBucket> BucketInfo;
  TimeSpan RoomDuration, MaxOpenDuration;
  int MaxNumPlayers = 1;
};

struct ShowdownAnswer {
  Ptr<ShowdownTO> Room;  // none: there is none
  std::string Error;     // empty: it went well
};

// The rooms, on the server. Every answer may come later.
class IShowdownMultiplayerProvider {
 public:
  virtual ~IShowdownMultiplayerProvider() = default;
  virtual void JoinShowdown(const LeaderboardGameRoomSetup& setup, Ptr<commands::ShowdownPlayerEntry> player,
                            Callback<ShowdownAnswer> callback) = 0;
  virtual void GetShowdownTO(const std::string& id, Callback<ShowdownAnswer> callback) = 0;
  virtual void SetStatus(const std::string& leaderboardId, const commands::ShowdownPlayerStatus& status) = 0;
};

}  // namespace lumaro::logic
