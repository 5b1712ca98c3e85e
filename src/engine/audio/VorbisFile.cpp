#include "engine/audio/VorbisFile.h"

#include <vorbis/vorbisfile.h>

#include "engine/audio/SoundBank.h"

namespace engine::audio {

struct VorbisFile::Decoder {
  Media media;
  std::size_t position = 0;
  OggVorbis_File file{};
  std::int64_t frames = 0;

  static std::size_t ReadBytes(void* to, std::size_t size, std::size_t count, void* self) {
    auto& from = *static_cast<Decoder*>(self);
    const std::size_t length = std::min(size * count, from.media.bytes.size() - from.position);
    std::ranges::copy(from.media.bytes.subspan(from.position, length), static_cast<std::uint8_t*>(to));
    from.position += length;
    return size ? length / size : 0;
  }
  static int SeekBytes(void* self, ogg_int64_t offset, int whence) {
    auto& from = *static_cast<Decoder*>(self);
    const auto size = static_cast<std::int64_t>(from.media.bytes.size());
    const std::int64_t to =
        offset + (whence == SEEK_SET   ? 0
                  : whence == SEEK_CUR ? static_cast<std::int64_t>(from.position)
                                       : size);
    if (to < 0 || to > size) return -1;
    from.position = static_cast<std::size_t>(to);
    return 0;
  }
  static long TellBytes(void* self) { return static_cast<long>(static_cast<Decoder*>(self)->position); }
};

VorbisFile::VorbisFile(Media media) : decoder(std::make_unique<Decoder>()) {
  decoder->media = std::move(media);
  if (ov_open_callbacks(decoder.get(), &decoder->file, nullptr, 0,
                        {&Decoder::ReadBytes, &Decoder::SeekBytes, nullptr, &Decoder::TellBytes}) != 0)
    throw Error("not an Ogg Vorbis file");
  decoder->frames = ov_pcm_total(&decoder->file, -1);
  const vorbis_info* info = ov_info(&decoder->file, -1);
  if (decoder->frames < 0 || !info || info->rate != kRate || info->channels < 1 || info->channels > 2) {
    ov_clear(&decoder->file);
    throw Error("Ogg Vorbis file is not mono or stereo at 48000 Hz");
  }
}

VorbisFile::~VorbisFile() { ov_clear(&decoder->file); }

std::int64_t VorbisFile::Frames() const { return decoder->frames; }

void VorbisFile::Seek(std::int64_t frame) {
  ov_pcm_seek(&decoder->file, std::clamp<std::int64_t>(frame, 0, decoder->frames));
}

void VorbisFile::Read(std::span<std::array<float, 2>> frames) {
  int damaged = 0;
  while (!frames.empty()) {
    float** channels = nullptr;
    int stream = 0;
    const long read =
        ov_read_float(&decoder->file, &channels, static_cast<int>(std::min<std::size_t>(frames.size(), 4096)), &stream);
    if (read == OV_HOLE && ++damaged < 100) continue;  // skips a damaged piece
    if (read <= 0) break;
    const vorbis_info* info = ov_info(&decoder->file, -1);
    const float* right = channels[info->channels > 1 ? 1 : 0];
    for (long i = 0; i < read; ++i) frames[static_cast<std::size_t>(i)] = {channels[0][i], right[i]};
    frames = frames.subspan(static_cast<std::size_t>(read));
  }
  std::fill(frames.begin(), frames.end(), std::array<float, 2>{});
}

}  // namespace engine::audio
