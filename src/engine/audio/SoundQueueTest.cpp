#include "engine/audio/SoundQueue.h"

#include <gtest/gtest.h>

#include "engine/audio/SoundsForTests.h"

namespace engine::audio {

namespace {

// Plays the queue as a sound server does: it takes a block, and plays it while it asks for the next one.
class SoundQueueTest : public testing::Test {
 protected:
  void SetUp() override {
    const auto song = std::make_shared<const std::vector<std::uint8_t>>(ClickSong(8));
    mixer.Send(
        Mixer::ChangeMusic{std::make_shared<MusicStream>(Media{song, *song}, 0, MusicStream::Loop(), 0.f), 1, {}});
    Answer();
  }

  // The game answers after so many blocks. With one block it keeps up.
  void Play(double seconds, int blocksUntilAnswer) {
    for (const std::size_t end = played.size() + static_cast<std::size_t>(seconds * kRate); played.size() < end;) {
      for (int i = 0; i < blocksUntilAnswer; ++i) {
        queue.resize(std::max<std::size_t>(queue.size(), SoundQueue::kBlock));
        played.insert(played.end(), queue.begin(), queue.begin() + SoundQueue::kBlock);
        queue.erase(queue.begin(), queue.begin() + SoundQueue::kBlock);
        const std::int64_t ahead = mixer.PositionAt(Now()).frame - FrameNow();
        leastAhead = std::min(leastAhead, ahead);
        mostAhead = std::max(mostAhead, ahead);
      }
      Answer();
    }
  }
  void Answer() {
    const SoundQueue::Answer answer = filler.Fill(
        {.missing = SoundQueue::kLength - static_cast<int>(queue.size()),
         .now = Now(),
         .untilEnd = SoundQueue::Seconds(static_cast<double>(queue.size() + SoundQueue::kBlock) / kRate) + error,
         .uncertainty = error});
    const auto replaced = static_cast<std::size_t>(answer.replaced);
    const std::size_t tooLate = replaced - std::min(replaced, queue.size());  // frames that have been played
    queue.resize(queue.size() + tooLate - replaced);
    queue.insert(queue.end(), answer.frames.begin() + static_cast<std::ptrdiff_t>(tooLate), answer.frames.end());
  }
  // The last block that the server has taken begins now.
  std::int64_t FrameNow() const { return static_cast<std::int64_t>(played.size()) - SoundQueue::kBlock; }
  SoundQueue::Clock::time_point Now() const {
    return start + std::chrono::microseconds(FrameNow() * 1'000'000 / kRate);
  }
  std::int64_t FirstSound(std::int64_t from) const {
    for (auto i = static_cast<std::size_t>(from); i < played.size(); ++i)
      if (std::abs(played[i][0]) > 0.1f) return static_cast<std::int64_t>(i);
    return -1;
  }

  Mixer mixer;
  SoundQueue filler{mixer};
  std::vector<Frame> queue, played;
  SoundQueue::Seconds error{};  // of the server's figures
  const SoundQueue::Clock::time_point start = SoundQueue::Clock::now();
  std::int64_t leastAhead = kRate, mostAhead = 0;  // by how many frames the clock was ahead of the music
};

constexpr int kKeepsUp = 1, kLate = 3, kVeryLate = 30, kTooLate = 100;

TEST_F(SoundQueueTest, LateAnswersLeaveNoGapInTheMusicAndDoNotMoveItsClock) {
  Play(1.5, kKeepsUp);
  Play(1, kLate);
  Play(1, kVeryLate);
  error = SoundQueue::Seconds(0.01);
  Play(1, kKeepsUp);
  error = {};
  Play(0.5, kKeepsUp);
  for (int second = 1; second < 5; ++second)
    EXPECT_EQ(FirstSound(second * kRate - kRate / 2), FirstSound(kRate / 2) + (second - 1) * kRate);
  // Judgement must not shift by more than a millisecond. The clock is always ahead by one block.
  EXPECT_GE(leastAhead, SoundQueue::kBlock - 48);
  EXPECT_LE(mostAhead, SoundQueue::kBlock + 48);
  filler.Paused(Now());
  EXPECT_NEAR(mixer.PositionAt(Now() + std::chrono::seconds(1)).frame, FrameNow(), SoundQueue::kBlock + 48);
}

TEST_F(SoundQueueTest, MusicGoesOnWhileTheServerHangs) {
  constexpr std::int64_t kHangs = kRate, kStep = kRate / 100;
  Play(0.5, kKeepsUp);
  const std::int64_t before = FrameNow();
  for (std::int64_t left = kHangs; left > 0; left -= kStep) {
    played.resize(played.size() + kStep);
    filler.GoOnUnheard(Now());
  }
  EXPECT_NEAR(mixer.PositionAt(Now()).frame, before + kHangs, SoundQueue::kBlock + 48);
  Answer();  // the server still has the sound from before
  Play(2, kKeepsUp);
  EXPECT_NEAR(mixer.PositionAt(Now()).frame, FrameNow(), SoundQueue::kBlock + 48);
  EXPECT_NEAR(FirstSound(kRate), 2 * kRate, SoundQueue::kBlock + 48);
}

TEST_F(SoundQueueTest, MusicDoesNotJumpWhenTheServerHasRestarted) {
  constexpr std::int64_t kStep = kRate / 100;
  Play(1, kKeepsUp);
  const std::int64_t before = mixer.PositionMixed().frame;
  SoundQueue ofNextServer(mixer);
  ofNextServer.Paused(Now());  // every server begins with a pause, and does not ask at once after it
  ofNextServer.GoOnUnheard(Now() + std::chrono::milliseconds(10));
  EXPECT_NEAR(mixer.PositionMixed().frame, before + kStep, 1);
}

TEST_F(SoundQueueTest, ATouchIsHeardEarlyAndFromItsStart) {
  const auto samples = std::make_shared<Samples>(Samples{{{16384, 16384}}});
  auto delayOfTouch = [&](int blocksUntilAnswer) {
    const std::int64_t touched = FrameNow() + SoundQueue::kBlock;
    mixer.Send(Mixer::Voice{.samples = samples});
    Play(0.2, blocksUntilAnswer);
    return FirstSound(touched) - touched;
  };
  Play(0.3, kKeepsUp);
  const std::int64_t usual = delayOfTouch(kKeepsUp);
  EXPECT_LE(usual, SoundQueue::kBlock);
  EXPECT_LE(delayOfTouch(kVeryLate), (kVeryLate + 2) * SoundQueue::kBlock) << "after the answer";
  Play(0.6, kKeepsUp);
  EXPECT_LE(delayOfTouch(kKeepsUp), usual + 2 * SoundQueue::kBlock) << "a single delay adds little";
  Play(3.7, kKeepsUp);
  EXPECT_EQ(delayOfTouch(kKeepsUp), usual);
  Play(0.4, kTooLate);
  EXPECT_LE(delayOfTouch(kKeepsUp), usual + 2 * SoundQueue::kBlock) << "after a gap";
}

}  // namespace

}  // namespace engine::audio
