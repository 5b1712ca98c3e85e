#pragma once
#include "Topics.h"
#include "logic/liveevents/Showdown.h"

namespace lumaro::server {

// The rooms of leaderboard events, for one player's batch. Each player stores only their own seat, and a room consists
// of all seats with its id. So a batch never changes another player. Other players learn of a change through the room's
// topic.
class Showdowns final : public Object, public logic::IShowdownMultiplayerProvider {
 public:
  Showdowns(const Players& players, Topics& topics, Batch& batch, DateTime now)
      : players(players), topics(topics), batch(batch), now(now) {}

  void JoinShowdown(const logic::LeaderboardGameRoomSetup& setup, Ptr<commands::ShowdownPlayerEntry> entry,
                    Callback<logic::ShowdownAnswer> callback) override;
  void GetShowdownTO(const std::string& id, Callback<logic::ShowdownAnswer> callback) override {
    callback({Room(id), ""});
  }
  void SetStatus(const std::string& id, const commands::ShowdownPlayerStatus& status) override;
  void SetScore(const std::string& id, const config::BeatmapTemplate& beatmap, int score);
  Ptr<commands::ShowdownTO> Room(const std::string& id) const;  // null if the player has no seat in that room

 private:
  const Seat* FindOpenRoom(const logic::LeaderboardGameRoomSetup& setup) const;
  bool ChangeEntry(const std::string& id,
                   // Returns false if the player has no seat there.
                   const std::function<void(commands::ShowdownPlayerEntry&)>& change);
  void Tell(const std::string& id, Ptr<Topics::Notification> news);

  const Players& players;
  Topics& topics;
  Batch& batch;  // not used after the batch
  const DateTime now;
};

}  // namespace lumaro::server
