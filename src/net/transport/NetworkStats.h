#pragma once
#include <array>

namespace lumaro::net {

// What one transport has done so far, for the report that goes with a failure.
struct NetworkStats {
  // Bucket i counts round trips from 2^i milliseconds up to twice that; the last one all that took longer.
  struct Histogram {
    std::array<int, 16> buckets{};
    void Record(TimeSpan time);
  };

  int ConnectionSuccess = 0, ConnectionAttempts = 0, ConnectionFailures = 0, ConnectionFatalFailures = 0;
  int SendTimeouts = 0, Sends = 0, Resends = 0;
  std::int64_t SentBytes = 0, ReceivedBytes = 0, MaxSend = 0, MaxReceived = 0;
  Histogram rttHistogram;

  void CollateTo(std::string& report) const;
};

}  // namespace lumaro::net
