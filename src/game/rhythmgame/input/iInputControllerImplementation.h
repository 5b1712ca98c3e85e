#pragma once
#include "core/geometry/Vec.h"
#include "game/rhythmgame/input/InputListener.h"

namespace lumaro {

class GameInputLogger;

// Told by an implementation of each change; the input controller passes it on to everybody.
class iInputControllerImplementationListener : public InputListener {
 protected:
  ~iInputControllerImplementationListener() = default;
};

class iTouchInputProvider {
 public:
  virtual TouchInput& GetTouchInput(int fingerId) = 0;  // made when the finger is new

 protected:
  ~iTouchInputProvider() = default;
};

// One way of getting touches from the device.
class iInputControllerImplementation {
 public:
  virtual void Dispose() = 0;
  virtual void SetListener(iInputControllerImplementationListener* listener) = 0;
  virtual void SetTouchInputProvider(iTouchInputProvider* provider) = 0;
  virtual void Tick() = 0;  // hands over what has happened since the last call
  virtual void StartImplementation() = 0;
  virtual void StopImplementation() = 0;
  virtual void SetLogger(GameInputLogger* logger) = 0;
  virtual double GetSystemTime() = 0;  // seconds, on the clock of the touches' timestamps

 protected:
  ~iInputControllerImplementation() = default;
};

// What all implementations share: who is told, and how one raw touch becomes calls.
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
    int phase = 0;         // as in engine::TouchPhase; any other number is ignored
    Vec2 position;         // pixels of the engine's screen from the bottom left
    double timestamp = 0;  // seconds
  };
  void Handle(const RawTouch& touch, double now, EndDelta endDelta);
  virtual bool StartsOnUI(Vec2 position) { return false; }

 private:
  Weak<iInputControllerImplementationListener> listener;
  Weak<iTouchInputProvider> touchInputProvider;
  Weak<GameInputLogger> logger;
  int touchesReceived = 0;  // numbers them in the log
};

}  // namespace lumaro
