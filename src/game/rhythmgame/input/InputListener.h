#pragma once

namespace lumaro {

struct TouchInput;

// Receives the events of all touches. The order for each touch is OnTouchStart, OnDragStart, OnDragUpdate (any number),
// OnDragEnd, OnTouchEnd.
class InputListener {
 public:
  virtual void OnTouchStart(TouchInput& touch) = 0;
  virtual void OnDragStart(TouchInput& touch) = 0;
  virtual void OnDragUpdate(TouchInput& touch) = 0;
  virtual void OnDragEnd(TouchInput& touch) = 0;
  virtual void OnTouchEnd(TouchInput& touch) = 0;

 protected:
  ~InputListener() = default;
};

}  // namespace lumaro
