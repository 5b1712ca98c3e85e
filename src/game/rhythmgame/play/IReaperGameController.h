#pragma once

namespace lumaro {

// The link to the workstation in which an author edits the beatmap that is playing.
// Only the start-up type Beatmapping binds it.
class IReaperGameController {
 public:
  virtual ~IReaperGameController() = default;
  virtual bool ReaperConnected() const = 0;  // then the workstation starts and stops the music
};

}  // namespace lumaro
