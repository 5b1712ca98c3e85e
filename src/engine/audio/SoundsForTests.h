#pragma once
// Creates banks, sounds and songs whose positions can be recognised in the mixed sound.
#include "engine/assets/PackWriter.h"
#include "engine/audio/SoundBank.h"
#include "engine/audio/VorbisEncoder.h"

namespace engine::audio {

inline std::vector<std::uint8_t> BytesOf(std::string_view text) { return {text.begin(), text.end()}; }

// A WAV file with a click of one frame at its start.
inline std::vector<std::uint8_t> ClickWav(int frames, std::int16_t height = 16384) {
  std::vector<std::uint8_t> wav = BytesOf("RIFF....WAVEfmt ");
  auto number = [&](std::uint32_t value, int size) {
    for (int i = 0; i < size; ++i) wav.push_back(static_cast<std::uint8_t>(value >> (i * 8)));
  };
  number(16, 4);
  number(1, 2);
  number(1, 2);
  number(kRate, 4);
  number(kRate * 2, 4);
  number(2, 2);
  number(16, 2);
  for (char letter : std::string_view("data")) wav.push_back(static_cast<std::uint8_t>(letter));
  number(static_cast<std::uint32_t>(frames) * 2, 4);
  for (int i = 0; i < frames; ++i) number(static_cast<std::uint16_t>(i == 0 ? height : 0), 2);
  return wav;
}

// A Vorbis file with a wave for each second.
inline std::vector<std::uint8_t> Recorded(
    int seconds, const std::function<void(int second, std::span<float> frames)>& play) {
  int second = 0;
  return EncodeVorbis(1, kRate, 0.6f, kRate, [&](float** channels) {
    if (second == seconds) return 0;
    const std::span<float> frames(channels[0], kRate);
    std::ranges::fill(frames, 0.f);
    play(second++, frames);
    return kRate;
  });
}

// A song with a click at each second.
inline std::vector<std::uint8_t> ClickSong(int seconds) {
  return Recorded(seconds, [](int, std::span<float> frames) {
    for (std::size_t i = 0; i < 24; ++i) frames[i] = i % 2 ? -0.8f : 0.8f;
  });
}

inline std::vector<std::uint8_t> Bank(
    std::string_view json, std::vector<std::pair<std::string, std::vector<std::uint8_t>>> media = {}) {
  PackWriter pack;
  pack.Add("bank.json", "", "TextAsset", BytesOf(json));
  for (auto& [name, bytes] : media) pack.Add(name, "", "media", bytes);
  return pack.Finish();
}

}  // namespace engine::audio
