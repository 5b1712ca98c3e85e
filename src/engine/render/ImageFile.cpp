#include "engine/render/ImageFile.h"

#include <csetjmp>
#include <cstdio>
#include <cstdlib>
#include <cstring>

#include <jpeglib.h>
#include <png.h>

namespace engine {

static constexpr std::size_t kLargestSide = 8192;

static void TurnOver(std::vector<std::uint32_t>& pixels, int width, int height) {
  for (int row = 0; row < height / 2; ++row)
    std::swap_ranges(pixels.begin() + std::size_t(row) * width, pixels.begin() + std::size_t(row + 1) * width,
                     pixels.begin() + std::size_t(height - 1 - row) * width);
}

static std::optional<DecodedImage> DecodePng(std::span<const std::uint8_t> file, bool onlySize) {
  png_image header{};
  header.version = PNG_IMAGE_VERSION;
  if (!png_image_begin_read_from_memory(&header, file.data(), file.size())) return {};
  const bool fits = header.width <= kLargestSide && header.height <= kLargestSide;
  DecodedImage image{static_cast<int>(header.width), static_cast<int>(header.height), {}};
  if (onlySize || !fits) {
    png_image_free(&header);
    return fits ? std::optional(image) : std::nullopt;
  }
  header.format = PNG_FORMAT_RGBA;
  image.pixels.resize(std::size_t(header.width) * header.height);
  if (!png_image_finish_read(&header, nullptr, image.pixels.data(), 0, nullptr)) return {};
  return image;
}

namespace {
struct JpegFailure {
  jpeg_error_mgr manager;
  std::jmp_buf back;
};
}  // namespace

// For a broken file the library leaves this function with longjmp. So no variable here may need a destructor.
static bool ReadJpeg(std::span<const std::uint8_t> file, bool onlySize, DecodedImage& image) {
  jpeg_decompress_struct reader;
  JpegFailure failure;
  reader.err = jpeg_std_error(&failure.manager);
  failure.manager.error_exit = [](j_common_ptr broken) {
    std::longjmp(reinterpret_cast<JpegFailure*>(broken->err)->back, 1);
  };
  failure.manager.output_message = [](j_common_ptr) {};
  jpeg_create_decompress(&reader);
  if (setjmp(failure.back)) {
    jpeg_destroy_decompress(&reader);
    return false;
  }
  jpeg_mem_src(&reader, file.data(), file.size());
  jpeg_read_header(&reader, TRUE);
  bool fits = reader.image_width <= kLargestSide && reader.image_height <= kLargestSide;
  image.width = static_cast<int>(reader.image_width);
  image.height = static_cast<int>(reader.image_height);
  if (fits && !onlySize) {
    reader.out_color_space = JCS_EXT_RGBA;
    jpeg_start_decompress(&reader);
    image.pixels.resize(std::size_t(reader.output_width) * reader.output_height);
    while (reader.output_scanline < reader.output_height) {
      auto* row =
          reinterpret_cast<JSAMPROW>(image.pixels.data() + std::size_t(reader.output_scanline) * reader.output_width);
      jpeg_read_scanlines(&reader, &row, 1);
    }
    jpeg_finish_decompress(&reader);
  }
  jpeg_destroy_decompress(&reader);
  return fits;
}

static std::optional<DecodedImage> Read(std::span<const std::uint8_t> file, bool onlySize) {
  std::optional<DecodedImage> image;
  if (file.size() > 8 && png_sig_cmp(file.data(), 0, 8) == 0) {
    image = DecodePng(file, onlySize);
  } else if (file.size() > 3 && file[0] == 0xff && file[1] == 0xd8) {
    image.emplace();
    if (!ReadJpeg(file, onlySize, *image)) image.reset();
  }
  return image;
}

std::optional<DecodedImage> DecodeImage(std::span<const std::uint8_t> file) {
  std::optional<DecodedImage> image = Read(file, /*onlySize=*/false);
  if (image) TurnOver(image->pixels, image->width, image->height);
  return image;
}

std::optional<DecodedImage> ReadImageSize(std::span<const std::uint8_t> file) { return Read(file, /*onlySize=*/true); }

std::vector<std::uint8_t> EncodePng(std::span<const std::uint32_t> pixels, int width, int height) {
  png_image header{};
  header.version = PNG_IMAGE_VERSION;
  header.width = width;
  header.height = height;
  header.format = PNG_FORMAT_RGBA;
  // The distance between two rows in bytes; negative, because the file starts with the top row.
  const int fromBottom = -width * 4;
  png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(header);
  std::vector<std::uint8_t> file(size);
  if (!png_image_write_to_memory(&header, file.data(), &size, 0, pixels.data(), fromBottom, nullptr))
    throw Error(Concat("A picture of ", width, " x ", height, " cannot be written: ", header.message));
  file.resize(size);
  return file;
}

std::vector<std::uint8_t> EncodeJpeg(std::span<const std::uint32_t> pixels, int width, int height, int quality) {
  jpeg_compress_struct writer;
  jpeg_error_mgr errors;
  writer.err = jpeg_std_error(&errors);  // ends the program if memory runs out, which is the only possible error
  jpeg_create_compress(&writer);
  unsigned char* file = nullptr;
  unsigned long size = 0;
  jpeg_mem_dest(&writer, &file, &size);
  writer.image_width = static_cast<JDIMENSION>(width);
  writer.image_height = static_cast<JDIMENSION>(height);
  writer.input_components = 3;
  writer.in_color_space = JCS_RGB;
  jpeg_set_defaults(&writer);
  jpeg_set_quality(&writer, quality, TRUE);
  jpeg_start_compress(&writer, TRUE);
  std::vector<JSAMPLE> row(std::size_t(width) * 3);
  for (int y = height - 1; y >= 0; --y) {
    for (int x = 0; x < width; ++x)
      for (int channel = 0; channel < 3; ++channel)
        row[std::size_t(x) * 3 + channel] = static_cast<JSAMPLE>(pixels[std::size_t(y) * width + x] >> (8 * channel));
    JSAMPROW start = row.data();
    jpeg_write_scanlines(&writer, &start, 1);
  }
  jpeg_finish_compress(&writer);
  std::vector<std::uint8_t> bytes(file, file + size);
  std::free(file);
  jpeg_destroy_compress(&writer);
  return bytes;
}

}  // namespace engine
