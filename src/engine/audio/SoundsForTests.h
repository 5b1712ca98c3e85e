#pragma once
// Creates banks, sounds and songs whose positions can be recognised in the mixed sound.
#include <vorbis/vorbisenc.h>

#include "engine/assets/PackWriter.h"
#include "engine/audio/SoundBank.h"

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
  vorbis_info info;
  vorbis_info_init(&info);
  vorbis_encode_init_vbr(&info, 1, kRate, 0.6f);
  vorbis_comment comment;
  vorbis_comment_init(&comment);
  vorbis_dsp_state state;
  vorbis_analysis_init(&state, &info);
  vorbis_block block;
  vorbis_block_init(&state, &block);
  ogg_stream_state stream;
  ogg_stream_init(&stream, 1);
  std::vector<std::uint8_t> file;
  ogg_page page;
  auto append = [&] {
    file.insert(file.end(), page.header, page.header + page.header_len);
    file.insert(file.end(), page.body, page.body + page.body_len);
  };
  ogg_packet first, second, third;
  vorbis_analysis_headerout(&state, &comment, &first, &second, &third);
  for (ogg_packet* packet : {&first, &second, &third}) ogg_stream_packetin(&stream, packet);
  while (ogg_stream_flush(&stream, &page)) append();
  for (int i = 0; i <= seconds; ++i) {
    if (i < seconds) {
      std::span<float> frames(vorbis_analysis_buffer(&state, kRate)[0], kRate);
      std::fill(frames.begin(), frames.end(), 0.f);
      play(i, frames);
      vorbis_analysis_wrote(&state, kRate);
    } else {
      vorbis_analysis_wrote(&state, 0);
    }
    while (vorbis_analysis_blockout(&state, &block) == 1) {
      vorbis_analysis(&block, nullptr);
      vorbis_bitrate_addblock(&block);
      for (ogg_packet packet; vorbis_bitrate_flushpacket(&state, &packet);) {
        ogg_stream_packetin(&stream, &packet);
        while (ogg_stream_pageout(&stream, &page)) append();
      }
    }
  }
  while (ogg_stream_flush(&stream, &page)) append();
  ogg_stream_clear(&stream);
  vorbis_block_clear(&block);
  vorbis_dsp_clear(&state);
  vorbis_comment_clear(&comment);
  vorbis_info_clear(&info);
  return file;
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
