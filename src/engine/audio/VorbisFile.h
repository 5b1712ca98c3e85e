#pragma once
#include <array>
#include <memory>
#include <span>
#include <vector>

namespace engine::audio {

using BankFile = std::shared_ptr<const std::vector<std::uint8_t>>;

// An Ogg Vorbis file within a sound bank. The bank's file stays in memory as long as a part of it is used.
struct Media {
  BankFile file;
  std::span<const std::uint8_t> bytes;  // empty: silence
};

// Reads an Ogg Vorbis file in memory, from any frame on. Invalid bytes throw an Error.
class VorbisFile {
 public:
  explicit VorbisFile(Media media);
  ~VorbisFile();
  VorbisFile(const VorbisFile&) = delete;

  std::int64_t Frames() const;
  void Seek(std::int64_t frame);
  void Read(std::span<std::array<float, 2>> frames);  // after the end it gives silence

 private:
  struct Decoder;
  std::unique_ptr<Decoder> decoder;
};

}  // namespace engine::audio
