#pragma once

namespace lumaro {

// Fired on the event bus when the state of a song changes. Services can use it to pause their work during a song.
struct SongPlayingEvent {
  bool IsPlaying = false;
};

}  // namespace lumaro
