#pragma once
#include "core/math/Vec.h"
#include "game/rhythmgame/input/InputListener.h"

namespace lumaro {

class GameInputLogger;

// Receives the touch events of an implementation. The InputController passes them on to its own listeners.
class iInputControllerImplementationListener : public InputListener {
 protected:
  ~iInputControllerImplementationListener() = default;
};

class iTouchInputProvider {
 public:
  virtual TouchInput& GetTouchInput(int fingerId) = 0;  // creates the object for a new finger

 protected:
  ~iTouchInputProvider() = default;
};

// A source of touches.
class iInputControllerImplementation {
 public:
  virtual void Dispose() = 0;
  virtual void SetListener(iInputControllerImplementationListener* listener) = 0;
  virtual void SetTouchInputProvider(iTouchInputProvider* provider) = 0;
  virtual void Tick() = 0;  // delivers the events since the last call
  virtual void StartImplementation() = 0;
  virtual void StopImplementation() = 0;
  virtual void SetLogger(GameInputLogger* logger) = 0;
  virtual double GetSystemTime() = 0;  // seconds; the clock for the timestamps of touches

 protected:
  ~iInputControllerImplementation() = default;
};

// The base class of all implementations. It turns raw touches into calls of the listener.
class InputControllerImplementation : public Object, public iInputControllerImplementation {
 public:
  void Dispose() override;
  void SetListener(iInputControllerImplementationListener* to) override { listener = to; }
  void SetTouchInputProvider(iTouchInputProvider* from) override { touchInputProvider = from; }
  void SetLogger(GameInputLogger* to) override;

 protected:
  enum class EndDelta { Zero, LastMovement };
  struct RawTouch {
    int fingerId = 0;
    int phase = 0;         // a value of engine::TouchPhase; other numbers are ignored
    Vec2 position;         // pixels of the engine's screen, from the bottom left
    double timestamp = 0;  // seconds
  };
  void Handle(const RawTouch& touch, double now, EndDelta endDelta);
  virtual bool StartsOnUI(Vec2 position) { return false; }

 private:
  Weak<iInputControllerImplementationListener> listener;
  Weak<iTouchInputProvider> touchInputProvider;
  Weak<GameInputLogger> logger;
  int touchesReceived = 0;  // used to number the touches in the log
};

}  // namespace lumaro
