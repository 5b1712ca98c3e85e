#include "game/devtools/console/LogFilter.h"

#include "core/text/CharUtils.h"

namespace lumaro {

bool LogFilter::ShouldShow(const LogEntry& log) const {
  if (log.level < viewingLevel) return false;
  if (!viewingChannels.empty() && !HasChannel(LogEntryExtensions::GetChannel(log))) return false;
  return searchTerm.empty() || FoldCase(log.message).find(FoldCase(searchTerm)) != std::string::npos;
}

bool LogFilter::HasChannel(std::string_view channel) const {
  return std::ranges::find(viewingChannels, channel) != viewingChannels.end();
}

void LogFilter::ToggleChannel(const std::string& channel) {
  if (channel == OVConsoleLogger::allChannelsName) viewingChannels.clear();
  else if (HasChannel(channel)) std::erase(viewingChannels, channel);
  else viewingChannels.push_back(channel);
}

bool LogFilter::ShowsTheSameAs(const LogFilter& other) const {
  return viewingLevel == other.viewingLevel && FoldCase(searchTerm) == FoldCase(other.searchTerm) &&
         std::ranges::is_permutation(viewingChannels, other.viewingChannels);
}

}  // namespace lumaro
