#pragma once
#include "game/app/logging/OVConsoleLogger.h"

namespace lumaro {

// Which log lines the console shows. Both views ask it, so they show the same lines.
struct LogFilter {
  LogLevel viewingLevel = OVConsoleLogger::defaultConsoleLevel;  // and all above
  std::vector<std::string> viewingChannels{};                    // as the console lists them; empty: all
  std::string searchTerm{};                                      // found whatever its case; empty: all

  bool ShouldShow(const LogEntry& log) const;
  bool HasChannel(std::string_view channel) const;
  void ToggleChannel(const std::string& channel);  // " * " shows all again
  bool ShowsTheSameAs(const LogFilter& other) const;
};

}  // namespace lumaro
