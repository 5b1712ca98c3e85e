#include "Showdowns.h"

#include "Secrets.h"
#include "data/ProtoOutput.h"
#include "model/config/beatmaps.h"
#include "model/vantor.commands/events.h"
#include "model/vantor.model.h"
#include "model/vantor.notifications.h"

namespace lumaro::server {

using commands::ShowdownPlayerEntry;
using commands::ShowdownTO;
using namespace vantor::notifications;

const Seat* Showdowns::FindOpenRoom(const logic::LeaderboardGameRoomSetup& setup) const {
  for (const auto& [clide, other] : players.All()) {
    for (const auto& [id, seat] : other.seats) {
      if (seat.shard != setup.Shard || seat.openUntilMsecs <= now.UnixMilliseconds() || batch.player.seats.contains(id))
        continue;
      const auto sitsThere = [&](const auto& each) { return each.second.seats.contains(id); };
      if (std::ranges::count_if(players.All(), sitsThere) < setup.MaxNumPlayers) return &seat;
    }
  }
  return nullptr;
}

void Showdowns::JoinShowdown(const logic::LeaderboardGameRoomSetup& setup, Ptr<ShowdownPlayerEntry> entry,
                             Callback<logic::ShowdownAnswer> callback) {
  const Seat* neighbour = FindOpenRoom(setup);
  const Ptr<ShowdownTO> room = neighbour ? FromBytes<ShowdownTO>(neighbour->room) : New<ShowdownTO>();
  if (!neighbour) {
    room->id = RandomText(8);
    room->set_bucket(setup.BucketInfo.get());
    room->set_endTime(now + setup.RoomDuration);
  }
  room->players.Clear();
  room->players.Add(entry);
  batch.player.seats[room->id] = {
      setup.Shard, neighbour ? neighbour->openUntilMsecs : (now + setup.MaxOpenDuration).UnixMilliseconds(),
      ToBytes(*room)};

  auto joined = New<JoinShowdown_Notification>();
  joined->player = batch.player.View();
  joined->entry = DeepCopy(entry);
  Tell(room->id, joined);
  callback({Room(room->id), ""});
}

Ptr<ShowdownTO> Showdowns::Room(const std::string& id) const {
  if (!batch.player.seats.contains(id)) return nullptr;
  const auto room = FromBytes<ShowdownTO>(batch.player.seats.at(id).room);
  for (const auto& [clide, other] : players.All())
    if (clide != batch.player.clide && other.seats.contains(id))
      room->players.Add(&FromBytes<ShowdownTO>(other.seats.at(id).room)->players[0]);
  return room;
}

void Showdowns::SetStatus(const std::string& id, const commands::ShowdownPlayerStatus& status) {
  auto news = New<SetShowdownPlayerStatus_Notification>();
  news->clide = batch.player.clide;
  news->status = DeepCopy(status);
  if (ChangeEntry(id, [&](ShowdownPlayerEntry& entry) { entry.status = news->status; })) Tell(id, news);
}

void Showdowns::SetScore(const std::string& id, const config::BeatmapTemplate& beatmap, int score) {
  auto news = New<ShowdownScore_Notification>();
  news->clide = batch.player.clide;
  news->beatmap_id = beatmap.id;
  news->score = score;
  const auto setScore = [&](ShowdownPlayerEntry& entry) {
    logic::ShowdownUtils::SetScore(entry.scores, beatmap, score, /*keepHighest=*/true);
  };
  if (ChangeEntry(id, setScore)) Tell(id, news);
}

bool Showdowns::ChangeEntry(const std::string& id, const std::function<void(ShowdownPlayerEntry&)>& change) {
  const auto seat = batch.player.seats.find(id);
  if (seat == batch.player.seats.end()) return false;
  const auto room = FromBytes<ShowdownTO>(seat->second.room);
  change(room->players[0]);
  seat->second.room = ToBytes(*room);
  return true;
}

void Showdowns::Tell(const std::string& id, Ptr<Topics::Notification> news) {
  topics.PublishAfter(batch, Topics::TopicOfRoom(id), std::move(news));
}

}  // namespace lumaro::server
