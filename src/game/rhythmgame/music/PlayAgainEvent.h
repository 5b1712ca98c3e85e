#pragma once

namespace lumaro {

// Fired on the event bus when a song is played again, from an earlier time or from its start. Each part of the song
// then forgets the touches, misses and lights of the first time.
struct PlayAgainEvent {
  bool HasNewNotes = false;  // true for a new attempt, whose score is 0
};

}  // namespace lumaro
