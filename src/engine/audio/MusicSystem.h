#pragma once
#include "engine/audio/Mixer.h"

namespace engine::audio {

// Controls the music: which song plays, which part of it, and whether it is paused. The actions of sound banks change
// it. Position returns what was requested, not what the mixer has reached: right after a Seek it is already the new
// position.
class MusicSystem {
 public:
  explicit MusicSystem(Mixer& mixer) : mixer(mixer) {}
  bool isSilent = false;  // true: songs that start from now on only keep their time, and are not decoded

  void Start();  // starts with the part Glue and no song
  void Stop();

  // Starts at the start of the part. If the player has left a song while it was paused, this pause ends. Pauses for
  // other reasons go on, for example while the player is away.
  void GoTo(Part part);
  // Lets the song's last bars sound first. If they are more than four seconds away, this is the same as GoTo.
  void GoToAfterSong(Part part);
  void Update(bool byTheClock);  // called in every frame
  void Pause(int reason, int fadeMs);
  void Resume(int reason, int fadeMs);
  void Seek(int ms);  // before the start means the start; after the end there is silence

  // Sets the song for the current switch. Without `found`, no bank has the song, and it runs in silence. A song that is
  // loaded later starts at the current position. A pause in the menus goes on, because previews also follow each other
  // while nobody listens.
  void SetSong(bool chosen, const Song* found);
  void SongArrived(const Song& found);

  Part CurrentPart() const { return part; }
  bool IsPlaying() const { return (part == Part::Game || part == Part::Preview) && pauses == 0; }
  float SongKey(bool byTheClock) const;  // at the current position
  // In milliseconds of the song's file. In the part Glue it is 0.
  int Position(bool byTheClock) const;

  // True if the mixer has started this part and no other part was requested since.
  bool IsCurrent(std::uint32_t partNumber) const { return partNumber == partChanges; }

 private:
  static constexpr int kPauseOfSong = 0;  // the reason of a pause, if a bank names none
  void StartPart(Part to);
  void Change(std::int64_t frame, bool newPart, bool isSeek);

  Mixer& mixer;
  Song song;
  Part part = Part::Glue;
  std::optional<Part> partAfterSong;
  unsigned pauses = 0;  // one bit for each reason
  std::uint32_t changes = 0, partChanges = 0;
  std::int64_t startedAt = 0;  // the frame of the last change
};

}  // namespace engine::audio
