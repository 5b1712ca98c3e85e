#include "game/services/roosters/UserRoostersClient.h"

#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

void UserRoostersClient::Add(const logic::RoosterQuery& query) {
  auto audit = New<vantor::commands::AddRooster_VexorAudit>(gameConfig->Root());
  audit->query = query.Query;
  audit->openEnded = query.OpenEnded;
  client->Execute(audit);
}

void UserRoostersClient::SetSeen(const logic::RoosterQuery& query) {
  if (!Contains(query)) return;
  auto audit = New<vantor::commands::MarkSeenRooster_VexorAudit>(gameConfig->Root());
  audit->query = query.Query;
  audit->openEnded = query.OpenEnded;
  client->Execute(audit);
}

void UserRoostersClient::SetSeenDated(logic::DatedRoosterType type, std::optional<DateTime> date) {
  auto audit = New<vantor::commands::MarkSeenDatedRooster_VexorAudit>(gameConfig->Root());
  audit->key = static_cast<int>(type);
  audit->set_date(date.value_or(time->Now()));
  client->Execute(audit);
  seenDateChanged->Dispatch({type});
}

}  // namespace lumaro
