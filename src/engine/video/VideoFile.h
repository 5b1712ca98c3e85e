// Reads and writes video files in memory. Only codec/VideoCodec.cpp uses FFmpeg.
#pragma once
#include <functional>

#include "core/storage/Files.h"

namespace engine {

struct VideoFrame {
  int width = 0;
  int height = 0;
  double time = 0;                    // seconds after the first frame
  std::vector<std::uint32_t> pixels;  // red in the lowest byte, rows from the bottom, as textures have them
};

class VideoPictures;

// Decodes the pictures of an MP4 or WebM file and ignores its sound. The file may come from the network: the decoder
// opens no other file or address, and refuses other formats and pictures above kMostPixels.
// Any thread may use a decoder, but only one at a time.
class VideoDecoder {
 public:
  static constexpr int kMostPixels = 4096 * 2304;

  explicit VideoDecoder(std::shared_ptr<const Bytes> file);  // throws an Error if the file is not such a video
  ~VideoDecoder();

  // Returns the first unread frame at or after `time` (seconds), or the last one before the end. Returns nullopt after
  // the last frame. A damaged file ends at the damage. A size of 0 means the video's own size.
  std::optional<VideoFrame> Read(double time = 0, int width = 0, int height = 0);
  void Rewind();
  double Length() const;  // in seconds; 0 if the file does not say

 private:
  std::shared_ptr<const Bytes> file;
  std::unique_ptr<VideoPictures> pictures;
};

enum class VideoFormat { Mp4, WebM };

struct VideoRecipe {
  VideoFormat format = VideoFormat::Mp4;
  int width = 0;   // must be even
  int height = 0;  // must be even
  int framesPerSecond = 25;
  int frameCount = 0;
  std::function<std::vector<std::uint32_t>(int frame)> paint;  // returns pixels as in VideoFrame
};

// For building the content and for tests. Throws an Error if the video cannot be written.
Bytes EncodeVideo(const VideoRecipe& recipe);

}  // namespace engine
