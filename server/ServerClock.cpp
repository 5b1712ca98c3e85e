/*
 * Keeps the shift of the server's clock in a file, so that it survives a restart. Missing or
 * unreadable text counts as 0.
 */
#include "ServerClock.h"

#include "core/storage/Files.h"
#include "core/text/ParseNumber.h"

namespace lumaro::server {

ServerClock::ServerClock(const std::string& dataFolder) : path(dataFolder + "/clock-shift-ms") {
  const Bytes stored = ReadFile(path).value_or(Bytes());
  const std::string text(stored.begin(), stored.end());
  shift = TimeSpan::FromMilliseconds(ParseNumber<std::int64_t>(text).value_or(0));
}

void ServerClock::MoveOnTo(DateTime moment) {
  const TimeSpan ahead = moment - Now();
  // The clock never goes back; an earlier moment is ignored.
  if (ahead <= TimeSpan()) return;
  shift += ahead;
  // Rounds up, so the clock is not behind after a restart: 1500.4 ms is stored as 1501.
  WriteTextFile(path, Concat(shift.WholeMilliseconds() + 1));
}

}  // namespace lumaro::server
