#include "game/robot/careless/LongFrames.h"

#include <ctime>

#include "engine/render/Display.h"

namespace lumaro {

static constexpr double kLongSeconds = 0.033;

static double SecondsOf(clockid_t clock) {
  timespec now{};
  clock_gettime(clock, &now);
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

void LongFrames::Run(const std::function<void()>& frame, const std::string& step) {
  Display* const display = Display::Current();
  if (!display) return frame();
  const double start = SecondsOf(CLOCK_MONOTONIC), worked = SecondsOf(CLOCK_THREAD_CPUTIME_ID);
  frame();
  display->Present();
  const Frame done{SecondsOf(CLOCK_MONOTONIC) - start, SecondsOf(CLOCK_THREAD_CPUTIME_ID) - worked, step};
  ++count;
  if (done.seconds <= kLongSeconds) return;
  ++longCount;
  longest.insert(std::ranges::upper_bound(longest, done.seconds, std::greater(), &Frame::seconds), done);
  if (longest.size() > kReported) longest.pop_back();
}

std::vector<std::string> LongFrames::Report() const {
  if (count == 0) return {};
  std::vector<std::string> lines{
      Concat(longCount, " of ", count, " frames took more than ", kLongSeconds * 1000, " ms")};
  for (const Frame& frame : longest)
    lines.push_back(Concat(std::lround(frame.seconds * 1000), " ms, processor ", std::lround(frame.ofProcessor * 1000),
                           " ms:", frame.step));
  return lines;
}

}  // namespace lumaro
