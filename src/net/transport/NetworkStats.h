#pragma once
#include <array>

namespace lumaro::net {

// Counts the work of one transport, for the report that is sent with a failure.
struct NetworkStats {
  // Bucket i counts round trips from 2^i milliseconds up to twice that time. The last bucket also counts all longer
  // ones.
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
