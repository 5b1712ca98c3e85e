#include "net/transport/Frames.h"

#include <gtest/gtest.h>

#include "net/transport/NetworkStats.h"
#include "net/transport/NetworkUtils.h"
#include "net/transport/RetryStrategies.h"

namespace lumaro::net {

static TimeSpan Ms(std::int64_t milliseconds) { return TimeSpan::FromMilliseconds(milliseconds); }

TEST(Frames, APingIsTheseBytes) {
  auto header = New<ClientServerMessageHeader>();
  header->service = header->tokenid = "ping";
  header->supportsCompression = true;
  EXPECT_EQ(BuildFrame(*header, {}),
            (Bytes{0, 0, 0, 0x12, 0, 0, 0, 0x0e, 0x12, 4, 'p', 'i', 'n', 'g', 0x1a, 4, 'p', 'i', 'n', 'g', 0x30, 1}));
}

TEST(Frames, WhatDoesNotAddUpIsRefused) {
  const struct {
    Bytes body;
    const char* why;
  } cases[] = {
      {{}, "nothing"},
      {{0, 0, 0}, "half a length"},
      {{0, 0, 0, 3, 0x1a, 0}, "a header longer than the frame"},
      {{0xff, 0xff, 0xff, 0xff, 0}, "a negative length"},
      {{0, 0, 0, 2, 0x1a, 9}, "a header that is cut off"},
      {{0, 0, 0, 2, 0x38, 1, 'n', 'o'}, "compressed, and no gzip"}};
  for (auto& c : cases) EXPECT_THROW(DecodeMessageData(c.body), Error) << c.why;
}

TEST(Gzip, ReadsAllMembersAndStopsAtItsLimit) {
  const Bytes zeros(100'000);
  Bytes packed = NetworkUtils::Compress(zeros);
  EXPECT_EQ(NetworkUtils::Decompress(packed, zeros.size()), zeros);
  EXPECT_THROW(NetworkUtils::Decompress(packed, zeros.size() - 1), Error);
  EXPECT_THROW(NetworkUtils::Decompress(std::span(packed).first(packed.size() - 1)), Error) << "cut off";
  for (std::uint8_t byte : NetworkUtils::Compress(Bytes{7})) packed.push_back(byte);
  EXPECT_EQ(NetworkUtils::Decompress(packed).back(), 7);
  EXPECT_EQ(NetworkUtils::Decompress(NetworkUtils::Compress("Grüße")), "Grüße");
}

TEST(Retries, ThePauseDoublesAndCountsFromTheLastAttempt) {
  const ExponentialBackoffStrategy backoff(Ms(50), Ms(2000));
  const struct {
    int attempt, msSince, expected;
  } cases[] = {{1, 0, 50}, {3, 0, 200}, {7, 0, 2000}, {400, 0, 2000}, {6, 1500, 100}, {6, 3000, 0}, {2, -9000, 100}};
  for (auto& c : cases)
    EXPECT_EQ(backoff.DelayBeforeNextRetry(Ms(c.msSince), c.attempt), Ms(c.expected)) << c.attempt << " " << c.msSince;
}

TEST(Stats, RoundTripsAreCountedByPowersOfTwo) {
  NetworkStats stats;
  for (int ms : {-5, 0, 1, 2, 3, 1000, 40'000, 4'000'000}) stats.rttHistogram.Record(Ms(ms));
  std::string report;
  stats.CollateTo(report);
  EXPECT_TRUE(report.ends_with(
      "512-1k\t1k-2k\t2k-4k\t4k-8k\t8k-16k\t16k-\t2147483k-\t\n1\t2\t0\t0\t0\t0\t0\t0\t0\t1\t0\t0\t0\t0\t0\t2\t\n\n"))
      << report;
}

}  // namespace lumaro::net
