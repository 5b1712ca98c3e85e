#pragma once
#include <span>

namespace engine {

struct DecodedImage {
  int width = 0, height = 0;
  std::vector<std::uint32_t> pixels;  // red in the lowest byte, rows from the bottom
};

// Converts picture files to pixels and back. Files start with the top row, and all other code with the bottom row, so
// these functions turn pictures over. Files may come from the network, so their size and content are checked.
std::optional<DecodedImage> DecodeImage(std::span<const std::uint8_t> pngOrJpeg);  // nullopt if the file is invalid
// The same without the pixels. Only the start of the file is read.
std::optional<DecodedImage> ReadImageSize(std::span<const std::uint8_t> pngOrJpeg);
std::vector<std::uint8_t> EncodePng(std::span<const std::uint32_t> pixels, int width, int height);
// Transparent pixels become black. `quality` is a percentage.
std::vector<std::uint8_t> EncodeJpeg(std::span<const std::uint32_t> pixels, int width, int height, int quality = 90);

}  // namespace engine
