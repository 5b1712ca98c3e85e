#pragma once
#include "core/logging/remote/LogFields.h"

namespace lumaro {

// What the game adds to every record for the log collector: who plays, on which device, with which content.
// Plain values, since the log may outlive everything else.
struct GameLogstashLogger {
  std::optional<std::string> PlayerName, EndPointName;  // none before the first session
  std::string PlayerClide, GameConfigVersion;           // before it: those of the last run
  int PlayerHubStatus = -1;

  void PopulateFields(LogFields& fields) const;

 private:
  static void AddLogstashPerformanceFields(LogFields& fields);
  static void AddLocalisedCampaignField(LogFields& fields);
};

}  // namespace lumaro
