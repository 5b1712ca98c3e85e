#pragma once

namespace engine::audio {

// Decides how much sound lies ready in front of the device. With little, the sound of a touch is heard early. On a busy
// machine the mixing thread comes late, and more is needed, or the music has a gap.
class BufferLength {
 public:
  static constexpr int kShortest = 384, kLongest = 4800;  // frames: 8 ms and 100 ms

  int Frames() const { return frames; }
  // Call this whenever the device asks for sound, with the time in seconds and the frames that it still had. Returns
  // true if the length has changed.
  bool Tell(double now, int left);

 private:
  static constexpr double kShortPatience = 40, kLongPatience = 640;  // seconds

  int frames = kShortest;
  double quietSince = 0;
  double patience = kShortPatience;  // how long it must be quiet before the length shrinks
  bool justShrunk = false;
};

}  // namespace engine::audio
