#include "engine/audio/MusicStream.h"

namespace engine::audio {

// The sound is faded over this many frames at both ends of a loop, because a sudden jump would click.
static constexpr std::int64_t kSeam = 96;

MusicStream::MusicStream(const Media& media, std::int64_t from, Loop loop, float bpm)
    : position(std::max<std::int64_t>(from, 0)), loop(loop), framesPerBeat(bpm > 0 ? 60.0 * kRate / bpm : 0) {
  if (media.bytes.empty()) return;
  file = std::make_unique<VorbisFile>(media);
  file->Seek(position);
  decoded = position;
}

void MusicStream::Read(std::span<std::array<float, 2>> frames) {
  while (!frames.empty()) {
    const bool loops = loop.to > 0 && position < loop.to;
    const auto length = loops ? std::min(frames.size(), static_cast<std::size_t>(loop.to - position)) : frames.size();
    std::span<std::array<float, 2>> piece = frames.first(length);
    const std::int64_t start = position;
    ReadStraight(piece);
    if (loops) {
      for (std::size_t i = 0; i < piece.size(); ++i) {
        const std::int64_t fromSeam =
            std::min(start + static_cast<std::int64_t>(i) - loop.from, loop.to - start - static_cast<std::int64_t>(i));
        if (fromSeam < 0 || fromSeam >= kSeam) continue;
        for (float& side : piece[i]) side *= static_cast<float>(fromSeam) / kSeam;
      }
      if (position == loop.to) position = loop.from;
    }
    frames = frames.subspan(length);
  }
}

void MusicStream::ReadStraight(std::span<std::array<float, 2>> frames) {
  if (file && position < file->Frames()) {
    if (decoded != position) file->Seek(position);
    file->Read(frames);
    decoded = std::min(position + static_cast<std::int64_t>(frames.size()), file->Frames());
  } else {
    std::fill(frames.begin(), frames.end(), std::array<float, 2>{});
  }
  position += static_cast<std::int64_t>(frames.size());
}

bool MusicStream::BeatWithin(std::int64_t frames) const {
  if (framesPerBeat <= 0) return false;
  const double before = std::ceil(static_cast<double>(position) / framesPerBeat);
  return before * framesPerBeat < static_cast<double>(position + frames);
}

}  // namespace engine::audio
