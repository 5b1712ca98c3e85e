#pragma once
#include "engine/audio/Mixer.h"

namespace engine::audio {

// The one endless piece of music: which song, which part of it, and whether it stands still. Banks change it by
// actions. It answers from what has been asked of it, not from what the mixer has reached: right after a change its
// position is already the new one.
class MusicSystem {
 public:
  explicit MusicSystem(Mixer& mixer) : mixer(mixer) {}

  void Start();  // Glue, of no song yet
  void Stop();

  void GoTo(Part part);  // from its start, and not paused
  void Pause(int reason);
  void Resume(int reason);
  void Seek(int ms);  // any place: before the start is the start, after the end is silence

  // The song under the current switch; none: there is no bank for it, and it runs in silence. A song that arrives late
  // takes over where the music is.
  void SetSong(bool chosen, const Song* found);
  void SongArrived(const Song& found);

  Part CurrentPart() const { return part; }
  bool IsPlaying() const { return (part == Part::Game || part == Part::Preview) && pauses == 0; }
  float SongKey() const { return song.key; }
  // In ms of the song's file; Glue stands at 0.
  int Position(bool byTheClock) const;

  // A part has really begun, and no other was asked for since.
  bool IsCurrent(std::uint32_t partNumber) const { return partNumber == partChanges; }

 private:
  void Change(std::int64_t frame, bool newPart, bool isSeek);

  Mixer& mixer;
  Song song;
  Part part = Part::Glue;
  unsigned pauses = 0;  // a bit for each reason
  std::uint32_t changes = 0, partChanges = 0;
  std::int64_t startedAt = 0;  // frame of the last change
};

}  // namespace engine::audio
