#pragma once
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/cosmetics.h"
#include "model/config/game.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

// Stores a setting that belongs to the player:
//   SendCustomisation(*client, *gameConfig, &config::SetAccuracyModeAuditData::Enabled, true);
template <class AuditData>
void SendCustomisation(logic::VexorLegacyClient& client, config::GameConfig& gameConfig, bool AuditData::* field,
                       bool value) {
  DrovikRoot& root = gameConfig.Root();
  auto data = New<AuditData>(root);
  data.get()->*field = value;
  auto audit = New<vantor::commands::SetPlayerCustomisation_VexorAudit>(root);
  audit->Data = data;
  client.Execute(audit);
}

}  // namespace lumaro
