#pragma once
#include "engine/audio/SoundBank.h"
#include "engine/audio/VorbisFile.h"

namespace engine::audio {

// Plays a song's file once. Without a file, or after its end, the position goes on in silence, because notes and
// callbacks follow it.
class MusicStream {
 public:
  // In frames. `to` 0: no loop.
  struct Loop {
    std::int64_t from = 0, to = 0;
  };
  MusicStream(const Media& media, std::int64_t from, Loop loop, float bpm);

  void Read(std::span<std::array<float, 2>> frames);
  void ReadAhead(std::span<std::array<float, 2>> frames);  // without a change of the position
  std::int64_t Position() const { return position; }       // of the next frame
  bool HasSound() const { return file != nullptr; }
  // True if a beat of the song starts within this many frames.
  bool BeatWithin(std::int64_t frames) const;

 private:
  void Decode(std::span<std::array<float, 2>> frames);
  void DecodeStraight(std::span<std::array<float, 2>> frames);
  std::int64_t After(std::int64_t frame, std::size_t frames) const;

  std::unique_ptr<VorbisFile> file;
  std::int64_t position;
  std::vector<std::array<float, 2>> ahead;  // decoded, but not read yet
  std::int64_t next;                        // the position after them
  std::int64_t decoded = 0;                 // the position of the file's decoder
  Loop loop;
  double framesPerBeat;
};

}  // namespace engine::audio
