#pragma once

namespace lumaro {

// The connection to the audio software in which an author edits the current beatmap. It is only bound if the app was
// started for beatmapping.
class IReaperGameController {
 public:
  virtual ~IReaperGameController() = default;
  virtual bool ReaperConnected() const = 0;  // true: the audio software starts and stops the music
};

}  // namespace lumaro
