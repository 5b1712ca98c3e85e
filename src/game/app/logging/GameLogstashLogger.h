#pragma once
#include "core/logging/remote/LogFields.h"

namespace lumaro {

// The values that the game adds to every record for the log collector: the player, the device and the content.
// They are plain values, because the log may exist longer than other objects.
struct GameLogstashLogger {
  std::optional<std::string> PlayerName, EndPointName;  // nullopt before the first session
  std::string PlayerClide, GameConfigVersion;           // before the first session: the values of the last run
  int PlayerHubStatus = -1;

  void PopulateFields(LogFields& fields) const;

 private:
  static void AddLogstashPerformanceFields(LogFields& fields);
  static void AddLocalisedCampaignField(LogFields& fields);
};

}  // namespace lumaro
