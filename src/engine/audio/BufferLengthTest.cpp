#include "engine/audio/BufferLength.h"

#include <gtest/gtest.h>

namespace engine::audio {

TEST(BufferLength, GrowsBeforeTheMusicStopsAndShrinksWhenItIsQuiet) {
  BufferLength buffer;
  double now = 0;
  auto playFor = [&](double seconds, int late) {
    for (const double end = now + seconds; now < end; now += 0.005) buffer.Tell(now, late);
  };
  playFor(600, 20);
  EXPECT_EQ(buffer.Frames(), BufferLength::kShortest) << "the device keeps up";
  playFor(0.005, 150);
  const int grown = buffer.Frames();
  EXPECT_GT(grown, BufferLength::kShortest) << "nearly too late";
  playFor(60, 140);
  EXPECT_GT(buffer.Frames(), 2 * 140) << "still needed";
  const double quietFrom = now;
  while (buffer.Frames() > BufferLength::kShortest && now < quietFrom + 20) playFor(0.005, 20);
  EXPECT_EQ(buffer.Frames(), BufferLength::kShortest) << "quiet again";
  playFor(0.005, 150);
  playFor(8, 20);
  EXPECT_EQ(buffer.Frames(), grown) << "it has shrunk too early, so it waits longer";
  playFor(1, 10000);
  EXPECT_EQ(buffer.Frames(), BufferLength::kLongest);
}

}  // namespace engine::audio
