#pragma once
#include "engine/audio/SoundBank.h"
#include "engine/audio/VorbisFile.h"

namespace engine::audio {

// One run through a song's file. Where there is nothing to hear, before a song has media or past its end, it goes on in
// silence, since notes and cues follow its position.
class MusicStream {
 public:
  // frames; to 0: no loop
  struct Loop {
    std::int64_t from = 0, to = 0;
  };
  MusicStream(const Media& media, std::int64_t from, Loop loop, float bpm);

  void Read(std::span<std::array<float, 2>> frames);
  std::int64_t Position() const { return position; }  // of the next frame
  // A beat of the song begins within so many frames from here.
  bool BeatWithin(std::int64_t frames) const;

 private:
  void ReadStraight(std::span<std::array<float, 2>> frames);

  std::unique_ptr<VorbisFile> file;
  std::int64_t position;
  std::int64_t decoded = 0;  // where the file's decoder stands
  Loop loop;
  double framesPerBeat;
};

}  // namespace engine::audio
