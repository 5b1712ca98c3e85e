#pragma once

namespace engine::audio {

// Decides how much sound lies ready in front of the device. With little, the sound of a touch is heard early. On a busy
// machine the mixing thread comes late, and more is needed, or the music has a gap.
class BufferLength {
 public:
  static constexpr int kShortest = 384, kLongest = 4800;  // frames: 8 ms and 100 ms

  int Frames() const { return frames; }
  // The device asks for sound when half of the buffer is empty. Call this at each answer, with the time in seconds and
  // the frames that were played since that moment. Returns true if the length has changed.
  bool Tell(double now, int late);

 private:
  static constexpr double kShortPatience = 5, kLongPatience = 80;  // seconds

  int frames = kShortest;
  int enough = kShortest;  // since `from`, this length would have been enough
  double from = 0;
  double patience = kShortPatience;  // how long a shorter length must have been enough before it is used
  bool hasShrunk = false;            // at `from`
};

}  // namespace engine::audio
