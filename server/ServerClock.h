#pragma once
#include "core/time/Clock.h"

namespace lumaro::server {

// The machine's time, moved on by a developer who does not want to wait for a box to open. It never goes back, not even
// when the server starts again: the rules refuse a command that is older than the profile.
class ServerClock final : public Object, public IClock {
 public:
  explicit ServerClock(const std::string& dataFolder);
  DateTime Now() const override { return SystemClock::Read() + shift; }
  void MoveOnTo(DateTime moment);  // nothing if that has passed

 private:
  const std::string path;
  TimeSpan shift;
};

}  // namespace lumaro::server
