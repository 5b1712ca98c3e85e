#pragma once

namespace lumaro {

// Fired on the event bus at every change of a song's state, for services that hold back while notes are falling.
struct SongPlayingEvent {
  bool IsPlaying = false;
};

}  // namespace lumaro
