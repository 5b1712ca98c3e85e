#include "ServerClock.h"

#include <charconv>

#include "core/Files.h"

namespace lumaro::server {

ServerClock::ServerClock(const std::string& dataFolder) : path(dataFolder + "/clock-shift-ms") {
  const Bytes stored = ReadFile(path).value_or(Bytes());
  const std::string text(stored.begin(), stored.end());
  std::int64_t milliseconds = 0;
  std::from_chars(text.data(), text.data() + text.size(), milliseconds);
  shift = TimeSpan::FromMilliseconds(milliseconds);
}

void ServerClock::MoveOnTo(DateTime moment) {
  const TimeSpan ahead = moment - Now();
  if (ahead <= TimeSpan()) return;
  shift += ahead;
  WriteTextFile(path, Concat(shift.WholeMilliseconds() + 1));
}

}  // namespace lumaro::server
