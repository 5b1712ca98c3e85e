#pragma once
#include "game/app/logging/OVConsoleLogger.h"

namespace lumaro {

// Decides which log lines the console shows. Both views of the console use the same filter.
struct LogFilter {
  LogLevel viewingLevel = OVConsoleLogger::defaultConsoleLevel;  // the lowest level that is shown
  // Names from the console's list of channels; empty: all channels.
  std::vector<std::string> viewingChannels{};
  std::string searchTerm{};  // ignores upper and lower case; empty: all lines

  bool ShouldShow(const LogEntry& log) const;
  bool HasChannel(std::string_view channel) const;
  void ToggleChannel(const std::string& channel);  // " * " selects all channels
  bool ShowsTheSameAs(const LogFilter& other) const;
};

}  // namespace lumaro
