#pragma once
#include "core/time/Clock.h"

namespace lumaro::server {

// The machine's time, which a developer can move forwards, for example to open a box. It never goes back, not even
// after a restart of the server, because the rules refuse a command that is older than the profile.
class ServerClock final : public Object, public IClock {
 public:
  explicit ServerClock(const std::string& dataFolder);
  DateTime Now() const override { return SystemClock::Read() + shift; }
  void MoveOnTo(DateTime moment);  // does nothing if that time has passed

 private:
  const std::string path;
  TimeSpan shift;
};

}  // namespace lumaro::server
