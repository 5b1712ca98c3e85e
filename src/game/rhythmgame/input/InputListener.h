#pragma once

namespace lumaro {

struct TouchInput;

// Hears what every finger does. A touch starts, is dragged any number of times, and ends.
// It comes as OnTouchStart, OnDragStart, OnDragUpdate..., OnDragEnd, OnTouchEnd.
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
