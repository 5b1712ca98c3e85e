#pragma once

namespace lumaro {

// How fast songs are played: 1 is the speed at which they were recorded.
class PlaybackSpeed final : public Object {
 public:
  float playbackSpeed = 1;
  float GetPlaybackSpeed() const { return playbackSpeed; }
  void UpdatePlaybackSpeed() {}
};

}  // namespace lumaro
