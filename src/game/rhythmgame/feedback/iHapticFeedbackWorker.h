#pragma once
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

// Receives the events of notes and decides which of them make the device vibrate.
class iHapticFeedbackWorker {
 public:
  virtual void Setup(bool hapticsEnabled) = 0;
  virtual void SetHapticsEnabled(bool enabled) = 0;
  virtual void Feel(const NoteEvent& event) = 0;  // not for misses

 protected:
  ~iHapticFeedbackWorker() = default;
};

}  // namespace lumaro
