#pragma once
#include <thread>

#include "engine/loop/FrameLoop.h"
#include "engine/video/VideoFile.h"

namespace engine {

// A video of one second with ten frames. The upper half is blue. The lower half is red, with the frame's number times
// 20.
inline Bytes CountingVideo(VideoFormat format = VideoFormat::Mp4, int width = 64, int height = 48, int frames = 10) {
  const auto paint = [=](int frame) {
    std::vector<std::uint32_t> pixels(std::size_t(width) * height, 0xffff0000);
    std::fill_n(pixels.begin(), pixels.size() / 2, 0xff000000 | (20 * frame));
    return pixels;
  };
  return EncodeVideo({format, width, height, /*framesPerSecond=*/10, frames, paint});
}

inline int CountedFrame(std::span<const std::uint32_t> pixels) { return int((pixels.front() & 255) + 10) / 20; }

// Runs frames until `holds` returns true, for at most two minutes, because a busy machine decodes slowly.
inline bool TickUntil(const std::function<bool()>& holds, float secondsPerFrame = 0.01f) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(2);
  while (!holds() && std::chrono::steady_clock::now() < end) {
    FrameLoop::Tick(secondsPerFrame);
    std::this_thread::yield();
  }
  return holds();
}

}  // namespace engine
