#pragma once
#include <span>

namespace lumaro {

// Hears how loud the music is, in as many bars as it asked for: low tones first, 0 silent, 1 as loud as can be.
class IMusicEQChangeListener {
 public:
  virtual ~IMusicEQChangeListener() = default;
  virtual void MusicEQChanged(std::span<const float> values) = 0;  // every frame
  // On the equaliser's own thread, thirty times a second: for vertices that are to be ready when the frame comes.
  virtual void Thread_EqDataUpdated(std::span<const float> values) {}
};

class IMusicEQController {
 public:
  virtual ~IMusicEQController() = default;
  // Not from within a delivery. After RemoveListener neither thread calls any more.
  virtual void AddListener(int numBars, IMusicEQChangeListener* callback) = 0;
  virtual void RemoveListener(int numBars, IMusicEQChangeListener* callback) = 0;
  virtual void SetEQShouldBeActive(bool shouldBeActive) = 0;
  virtual void GenerateFakeData() = 0;  // random bars, once: to see something without music
};

}  // namespace lumaro
