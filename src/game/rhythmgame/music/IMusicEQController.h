#pragma once
#include <span>

namespace lumaro {

// Receives the volume of the music as a number of bars, from low to high frequencies. 0 is silence and 1 is the
// maximum.
class IMusicEQChangeListener {
 public:
  virtual ~IMusicEQChangeListener() = default;
  virtual void MusicEQChanged(std::span<const float> values) = 0;  // called in each frame
  // Called on the equaliser's own thread, thirty times per second. It can prepare vertices for the next frame.
  virtual void Thread_EqDataUpdated(std::span<const float> values) {}
};

class IMusicEQController {
 public:
  virtual ~IMusicEQController() = default;
  // Must not be called from a listener. After RemoveListener, neither thread calls the listener again.
  virtual void AddListener(int numBars, IMusicEQChangeListener* callback) = 0;
  virtual void RemoveListener(int numBars, IMusicEQChangeListener* callback) = 0;
  virtual void SetEQShouldBeActive(bool shouldBeActive) = 0;
  virtual void GenerateFakeData() = 0;  // sets random values once, for tests without music
};

}  // namespace lumaro
