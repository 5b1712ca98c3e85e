#pragma once
#include <vorbis/vorbisenc.h>

#include <cstdint>
#include <functional>
#include <stdexcept>
#include <vector>

namespace engine {

// Returns an Ogg Vorbis file. `writeNext` writes up to `framesAtOnce` frames into the channels, and returns how many.
// If it returns 0, the file ends.
inline std::vector<std::uint8_t> EncodeVorbis(int channelCount, int rate, float quality, int framesAtOnce,
                                              const std::function<int(float** channels)>& writeNext) {
  vorbis_info info;
  vorbis_info_init(&info);
  if (vorbis_encode_init_vbr(&info, channelCount, rate, quality) != 0)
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

  for (int written = 1; written > 0;) {
    written = writeNext(vorbis_analysis_buffer(&state, framesAtOnce));
    vorbis_analysis_wrote(&state, written);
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

}  // namespace engine
