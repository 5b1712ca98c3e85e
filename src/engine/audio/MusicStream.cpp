/*
 * Delivers a song's frames in order from a chosen position, and returns to the start of a loop
 * when its end is reached. Read first empties the queue that ReadAhead has filled and decodes the
 * rest, so looking ahead does not change what is heard later. `position` counts what was
 * delivered, `next` what was decoded into the queue or beyond it, and `decoded` is where the
 * file's decoder stands.
 */
#include "engine/audio/MusicStream.h"

namespace engine::audio {

// The sound is faded over this many frames at both ends of a loop, because a sudden jump would click.
static constexpr std::int64_t kSeam = 96;

MusicStream::MusicStream(const Media& media, std::int64_t from, Loop loop, float bpm)
    : position(std::max<std::int64_t>(from, 0)),
      next(position),
      loop(loop),
      framesPerBeat(bpm > 0 ? 60.0 * kRate / bpm : 0) {
  if (media.bytes.empty()) return;
  file = std::make_unique<VorbisFile>(media);
  file->Seek(position);
  decoded = position;
}

void MusicStream::Read(std::span<std::array<float, 2>> frames) {
  const std::size_t known = std::min(frames.size(), ahead.size());
  std::ranges::copy(std::span(ahead).first(known), frames.begin());
  ahead.erase(ahead.begin(), ahead.begin() + static_cast<std::ptrdiff_t>(known));
  Decode(frames.subspan(known));
  position = After(position, frames.size());
}

void MusicStream::ReadAhead(std::span<std::array<float, 2>> frames) {
  if (const std::size_t known = ahead.size(); known < frames.size()) {
    ahead.resize(frames.size());
    Decode(std::span(ahead).subspan(known));
  }
  std::ranges::copy(std::span(ahead).first(frames.size()), frames.begin());
}

// With a loop from 100 to 300, 20 frames after 290 lead to 310, which becomes 100 + 10 % 200 =
// 110. A position at or after the loop's end goes straight on. `loop.to` must be greater than
// `loop.from`, or the remainder has no valid divisor.
std::int64_t MusicStream::After(std::int64_t frame, std::size_t frames) const {
  const std::int64_t after = frame + static_cast<std::int64_t>(frames);
  if (loop.to <= 0 || frame >= loop.to || after < loop.to) return after;
  return loop.from + (after - loop.to) % (loop.to - loop.from);
}

void MusicStream::Decode(std::span<std::array<float, 2>> frames) {
  while (!frames.empty()) {
    const bool loops = loop.to > 0 && next < loop.to;
    // A piece stops at the loop's end, so that its frames are contiguous in the file.
    const auto length = loops ? std::min(frames.size(), static_cast<std::size_t>(loop.to - next)) : frames.size();
    std::span<std::array<float, 2>> piece = frames.first(length);
    DecodeStraight(piece);
    for (std::size_t i = 0; loops && i < piece.size(); ++i) {
      const std::int64_t frame = next + static_cast<std::int64_t>(i);
      // 24 frames from either end the factor is 24 / 96 = 0.25. Frames before the loop have a
      // negative distance and keep their volume.
      const std::int64_t fromSeam = std::min(frame - loop.from, loop.to - frame);
      if (fromSeam < 0 || fromSeam >= kSeam) continue;
      for (float& side : piece[i]) side *= static_cast<float>(fromSeam) / kSeam;
    }
    next = After(next, length);
    frames = frames.subspan(length);
  }
}

void MusicStream::DecodeStraight(std::span<std::array<float, 2>> frames) {
  if (!file || next >= file->Frames()) return std::fill(frames.begin(), frames.end(), std::array<float, 2>{});
  // Seeks only after a jump, such as a return to the loop's start.
  if (decoded != next) file->Seek(next);
  file->Read(frames);
  decoded = std::min(next + static_cast<std::int64_t>(frames.size()), file->Frames());
}

bool MusicStream::BeatWithin(std::int64_t frames) const {
  if (framesPerBeat <= 0) return false;
  // The first beat at or after the position. At 120 bpm a beat has 24,000 frames, so from 30,000
  // the next one is at 48,000.
  const double before = std::ceil(static_cast<double>(position) / framesPerBeat);
  return before * framesPerBeat < static_cast<double>(position + frames);
}

}  // namespace engine::audio
