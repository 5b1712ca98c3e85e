#include "engine/audio/BufferLength.h"

#include <gtest/gtest.h>

namespace engine::audio {

TEST(BufferLength, GrowsBeforeTheMusicStopsAndShrinksWhenItIsQuiet) {
  BufferLength buffer;
  double now = 0;
  auto playFor = [&](double seconds, double shareLeft) {
    for (const double end = now + seconds; now < end; now += 0.005)
      buffer.Tell(now, static_cast<int>(buffer.Frames() * shareLeft));
  };
  playFor(600, 0.5);
  EXPECT_EQ(buffer.Frames(), BufferLength::kShortest);
  playFor(0.01, 0.1);
  const int grown = buffer.Frames();
  EXPECT_GT(grown, BufferLength::kShortest);
  playFor(30, 0.5);
  EXPECT_EQ(buffer.Frames(), grown);
  playFor(200, 0.5);
  EXPECT_EQ(buffer.Frames(), BufferLength::kShortest);
  // It is needed again, so it stays longer this time.
  playFor(0.01, 0);
  playFor(200, 0.5);
  EXPECT_GT(buffer.Frames(), BufferLength::kShortest);
  playFor(1, 0);
  EXPECT_EQ(buffer.Frames(), BufferLength::kLongest);
}

}  // namespace engine::audio
