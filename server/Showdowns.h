#pragma once
#include "Topics.h"
#include "logic/liveevents/Showdown.h"

namespace lumaro::server {

// The rooms of leaderboard events, as one player's batch sees them. Each player keeps his own seat, and a room is all
// seats with its id: so a batch changes nobody else. The others hear of each change on the room's topic.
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
  Ptr<commands::ShowdownTO> Room(const std::string& id) const;  // none for one in which the player has no seat

 private:
  const Seat* FindOpenRoom(const logic::LeaderboardGameRoomSetup& setup) const;
  bool ChangeEntry(const std::string& id,
                   const std::function<void(commands::ShowdownPlayerEntry&)>& change);  // false: he has none there
  void Tell(const std::string& id, Ptr<Topics::Notification> news);

  const Players& players;
  Topics& topics;
  Batch& batch;  // nothing is asked after its end
  const DateTime now;
};

}  // namespace lumaro::server
