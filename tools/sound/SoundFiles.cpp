#include "SoundFiles.h"

#include <vorbis/vorbisenc.h>

#include <stdexcept>
#include <string_view>

std::vector<std::uint8_t> ToWav(const Stereo& sound) {
  std::vector<std::uint8_t> file;
  const auto text = [&](std::string_view letters) { file.insert(file.end(), letters.begin(), letters.end()); };
  const auto number = [&](std::uint32_t value, int size) {
    for (int i = 0; i < size; ++i) file.push_back(static_cast<std::uint8_t>(value >> (i * 8)));
  };
  const auto size = static_cast<std::uint32_t>(sound.size() * 4), rate = static_cast<std::uint32_t>(kRate);
  text("RIFF"), number(size + 36, 4), text("WAVEfmt "), number(16, 4), number(1, 2), number(2, 2);
  number(rate, 4), number(rate * 4, 4), number(4, 2), number(16, 2), text("data"), number(size, 4);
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
  constexpr std::size_t kPiece = 4096;
  vorbis_info info;
  vorbis_info_init(&info);
  if (vorbis_encode_init_vbr(&info, 2, static_cast<long>(kRate), kQuality) != 0)
    throw std::runtime_error("the Vorbis encoder does not start");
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
  const auto append = [&] {
    file.insert(file.end(), page.header, page.header + page.header_len);
    file.insert(file.end(), page.body, page.body + page.body_len);
  };
  ogg_packet headers[3];
  vorbis_analysis_headerout(&state, &comment, &headers[0], &headers[1], &headers[2]);
  for (ogg_packet& header : headers) ogg_stream_packetin(&stream, &header);
  while (ogg_stream_flush(&stream, &page)) append();

  for (std::size_t at = 0, length = 1; length > 0; at += length) {
    length = std::min(kPiece, sound.size() - at);
    float** channels = vorbis_analysis_buffer(&state, static_cast<int>(length));
    for (std::size_t i = 0; i < length; ++i)
      for (std::size_t side : {0, 1}) channels[side][i] = sound[at + i][side];
    vorbis_analysis_wrote(&state, static_cast<int>(length));  // 0 marks the end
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
