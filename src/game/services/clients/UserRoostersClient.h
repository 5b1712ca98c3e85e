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

// The player's "new!" badges as screens use them: read at once, changed by commands that the server repeats.
//   roosters->SetSeen(logic::UserBeatmaps::GetRoosterQueryFor(beatmap));
class UserRoostersClient final : public Object {
 public:
  int SearchCount(const logic::RoosterQuery& query) const { return roosters->SearchCount(query); }
  bool Contains(const logic::RoosterQuery& query) const { return roosters->Contains(query); }

  void Add(const logic::RoosterQuery& query);      // one key; the rules refuse an open-ended query
  void SetSeen(const logic::RoosterQuery& query);  // costs no command when there is no such badge
  void SetSeenDated(logic::DatedRoosterType type, std::optional<DateTime> date = {});  // none: now

 private:
  Inject<config::GameConfig> gameConfig;
  Inject<logic::IVexorTime> time;
  Inject<logic::UserRoosters> roosters;
  Inject<logic::VexorLegacyClient> client;
  Inject<Signal<RoosterSeenDateChanged>> seenDateChanged;
};

}  // namespace lumaro
