#pragma once
#include "logic/Systems.h"
#include "logic/profile/UserRoosters.h"

namespace lumaro::logic {
class IVexorTime;
}

namespace lumaro {

struct RoosterSeenDateChanged {
  logic::DatedRoosterType RoosterType;
};

// The player's "new" badges for screens. Badges are read directly, and changed by commands, which the server runs too.
//   roosters->SetSeen(logic::UserBeatmaps::GetRoosterQueryFor(beatmap));
class UserRoostersClient final : public Object {
 public:
  int SearchCount(const logic::RoosterQuery& query) const { return roosters->SearchCount(query); }
  bool Contains(const logic::RoosterQuery& query) const { return roosters->Contains(query); }

  void Add(const logic::RoosterQuery& query);      // accepts only a single key, no prefix
  void SetSeen(const logic::RoosterQuery& query);  // sends no command if there is no such badge
  // Without a date, uses the current time.
  void SetSeenDated(logic::DatedRoosterType type, std::optional<DateTime> date = {});

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::IVexorTime> time;
  Inject<logic::UserRoosters> roosters;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<RoosterSeenDateChanged>> seenDateChanged;
};

}  // namespace lumaro
