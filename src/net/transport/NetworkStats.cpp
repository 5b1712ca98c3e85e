#include "net/transport/NetworkStats.h"

#include <bit>
#include <climits>

namespace lumaro::net {

static constexpr int kLastBucket = 15;

static std::string upperRangeString(int bucket) {
  const int milliseconds = bucket == kLastBucket ? INT_MAX : 1 << bucket;
  return milliseconds <= 1000 ? Concat(milliseconds) : Concat(milliseconds / 1000, "k");
}

void NetworkStats::Histogram::Record(TimeSpan time) {
  const std::int64_t milliseconds = time.WholeMilliseconds();
  if (milliseconds > 0) ++buckets[std::min<int>(std::bit_width(std::uint64_t(milliseconds)) - 1, kLastBucket)];
}

void NetworkStats::CollateTo(std::string& report) const {
  report += Concat(
      "\nConnection Success:\t", ConnectionSuccess, "\nConnection Failures:\t", ConnectionFailures,
      "\nConnection Fatals:\t", ConnectionFatalFailures, "\nSends:\t", Sends, "\nSend Timeouts:\t", SendTimeouts,
      "\nResends:\t", Resends, "\nSend Bytes:\t", SentBytes, "\nReceived Bytes:\t", ReceivedBytes, "\nMax Send:\t",
      MaxSend, "\nMax Receive:\t", MaxReceived, "\nRTT Histogram:\n");
  for (int i = 0; i <= kLastBucket; ++i)
    report += Concat(i == 0 ? "0" : upperRangeString(i), "-", i + 1 < kLastBucket ? upperRangeString(i + 1) : "", "\t");
  report += "\n";
  for (int count : rttHistogram.buckets) report += Concat(count, "\t");
  report += "\n\n";
}

}  // namespace lumaro::net
