#pragma once

namespace lumaro {

// The link to the workstation in which an author edits the current beatmap. It is only bound if the app was started for
// beatmapping.
class IReaperGameController {
 public:
  virtual ~IReaperGameController() = default;
  virtual bool ReaperConnected() const = 0;  // true: the workstation starts and stops the music
};

}  // namespace lumaro
