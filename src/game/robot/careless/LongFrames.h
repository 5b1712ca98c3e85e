#pragma once

namespace lumaro {

// Measures the frames of the careless player, and remembers the longest ones. It measures only games with a display,
// because the others do not draw.
class LongFrames {
 public:
  void Run(const std::function<void()>& frame, const std::string& step);
  std::vector<std::string> Report() const;  // the number of long frames, and the longest ones with their steps

 private:
  static constexpr std::size_t kReported = 10;
  struct Frame {
    double seconds = 0;
    double ofProcessor = 0;  // seconds for which the main thread did not wait
    std::string step;
  };
  int count = 0, longCount = 0;
  std::vector<Frame> longest;  // the longest first
};

}  // namespace lumaro
