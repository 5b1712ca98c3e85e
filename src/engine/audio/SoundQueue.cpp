#include "engine/audio/SoundQueue.h"

namespace engine::audio {

static SoundQueue::Clock::duration DurationOf(SoundQueue::Seconds seconds) {
  return std::chrono::duration_cast<SoundQueue::Clock::duration>(seconds);
}
static SoundQueue::Seconds LengthOf(std::size_t frames) {
  return SoundQueue::Seconds(static_cast<double>(frames) / kRate);
}

SoundQueue::Answer SoundQueue::Fill(const Request& request) {
  if (std::exchange(unheard, false)) musicAlone = std::clamp(request.length - request.missing, 0, musicAlone);
  const int left = CompleteLeft(request);
  AdaptReserve(request, left);
  const int replaced = musicAlone;
  answer.resize(static_cast<std::size_t>(replaced + request.missing));
  std::span<Frame> rest(answer);
  heardUntil = HeardFrom(request);
  auto mix = [&](int count, auto how) {
    const std::span<Frame> frames = rest.first(std::min(rest.size(), static_cast<std::size_t>(std::max(count, 0))));
    (mixer.*how)(frames, heardUntil);
    heardUntil += DurationOf(LengthOf(frames.size()));
    rest = rest.subspan(frames.size());
  };
  // Where the music has already played alone, a new sound would lose its start.
  if (left < 0) mix(-left, &Mixer::Continue);
  mix(request.block + reserve - std::max(left, 0), &Mixer::Mix);
  mixer.MusicAhead(rest);
  musicAlone = static_cast<int>(rest.size());
  return {answer, replaced};
}

void SoundQueue::Paused(Clock::time_point now) {
  answeredAt.reset();  // the time until the next request says nothing
  pausedAt = now;
  mixer.StandStill(now);
}

void SoundQueue::GoOnUnheard(Clock::time_point until) {
  constexpr Seconds kLongest{0.5};  // after a longer delay of the server's thread, the music does not jump
  heardUntil = std::max({heardUntil, pausedAt, until - DurationOf(kLongest)});
  answer.resize(static_cast<std::size_t>(std::max(Seconds(until - heardUntil).count(), 0.0) * kRate));
  mixer.Mix(answer, heardUntil);
  heardUntil += DurationOf(LengthOf(answer.size()));
  answeredAt.reset();
  unheard = true;
}

// Returns how many frames of complete sound are left in the queue. Negative: so many frames of the music have already
// played alone. Requests can be late too, so the clock also counts.
int SoundQueue::CompleteLeft(const Request& request) {
  constexpr int kDelivery = 48;  // frames that are played before the answer reaches the server
  const int before = request.length - musicAlone;
  const std::optional<Clock::time_point> last = std::exchange(answeredAt, request.now);
  const int played = last ? static_cast<int>(Seconds(request.now - *last).count() * kRate) : 0;
  return std::max(before - std::max(request.missing, played - request.block + kDelivery), -musicAlone);
}

// A single delay is hardly heard, so it adds only one block. If delays are frequent, the reserve soon covers them.
void SoundQueue::AdaptReserve(const Request& request, int left) {
  constexpr Seconds kPatience{1};
  constexpr int kLongest = 4800;
  if (left < 0) reserve = std::min(reserve + request.block, kLongest);
  else if (request.now - changedAt > kPatience) reserve = std::max(reserve - request.block, 0);
  else return;
  changedAt = request.now;
}

// When the first complete frame of the answer will be heard, less the delay that always exists. The player's
// calibration contains that one. The server's figures are a little uneven, so they only steer the time.
SoundQueue::Clock::time_point SoundQueue::HeardFrom(const Request& request) {
  constexpr Seconds kJump{0.02};
  constexpr double kSteering = 0.02;
  if (!request.untilEnd) return std::max(heardUntil, request.now);
  const Clock::time_point latest =
      request.now + DurationOf(*request.untilEnd - LengthOf(static_cast<std::size_t>(musicAlone + kBlock)));
  const Seconds difference = std::clamp(heardUntil, latest - DurationOf(request.uncertainty), latest) - heardUntil;
  return std::abs(difference.count()) > kJump.count() ? latest : heardUntil + DurationOf(difference * kSteering);
}

}  // namespace engine::audio
