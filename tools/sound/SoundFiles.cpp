#include "SoundFiles.h"

#include <string_view>

#include "engine/audio/VorbisEncoder.h"

std::vector<std::uint8_t> ToWav(const Stereo& sound) {
  std::vector<std::uint8_t> file;
  const auto text = [&](std::string_view letters) { file.insert(file.end(), letters.begin(), letters.end()); };
  const auto number = [&](std::uint32_t value, int size) {
    for (int i = 0; i < size; ++i) file.push_back(static_cast<std::uint8_t>(value >> (i * 8)));
  };
  const auto size = static_cast<std::uint32_t>(sound.size() * 4), rate = static_cast<std::uint32_t>(kRate);
  text("RIFF");
  number(size + 36, 4);
  text("WAVEfmt ");
  number(16, 4);
  number(1, 2);
  number(2, 2);
  number(rate, 4);
  number(rate * 4, 4);
  number(4, 2);
  number(16, 2);
  text("data");
  number(size, 4);
  Noise dither(1);
  for (const Frame& frame : sound)
    for (float value : frame) {
      const float fuzzy = value * 32767 + (dither() + dither()) * 0.5f;
      number(static_cast<std::uint32_t>(std::lrint(std::clamp(fuzzy, -32768.f, 32767.f))), 2);
    }
  return file;
}

std::vector<std::uint8_t> ToVorbis(const Stereo& sound) {
  constexpr float kQuality = 0.5f;
  constexpr int kPiece = 4096;
  std::size_t at = 0;
  return engine::EncodeVorbis(2, static_cast<int>(kRate), kQuality, kPiece, [&](float** channels) {
    const std::size_t length = std::min<std::size_t>(kPiece, sound.size() - at);
    for (std::size_t i = 0; i < length; ++i)
      for (std::size_t side : {0, 1}) channels[side][i] = sound[at + i][side];
    at += length;
    return static_cast<int>(length);
  });
}
