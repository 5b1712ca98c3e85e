#pragma once
#include <span>

namespace engine {

struct DecodedImage {
  int width = 0, height = 0;
  std::vector<std::uint32_t> pixels;  // red in the lowest byte, rows from the bottom
};

// Pictures as files have them. Files start at the top row, everything else here at the bottom: they are turned over
// here and nowhere else. Files come from the network, so size and content are checked.
std::optional<DecodedImage> DecodeImage(std::span<const std::uint8_t> pngOrJpeg);  // none when it cannot be read
std::vector<std::uint8_t> EncodePng(std::span<const std::uint32_t> pixels, int width, int height);
// what is clear turns black
std::vector<std::uint8_t> EncodeJpeg(std::span<const std::uint32_t> pixels, int width, int height);

}  // namespace engine
