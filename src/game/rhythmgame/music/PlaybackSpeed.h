#pragma once

namespace lumaro {

// The speed of songs. 1 is the normal speed.
class PlaybackSpeed final : public Object {
 public:
  float playbackSpeed = 1;
  float GetPlaybackSpeed() const { return playbackSpeed; }
  void UpdatePlaybackSpeed() {}
};

}  // namespace lumaro
