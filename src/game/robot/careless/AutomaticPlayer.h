#pragma once
#include <deque>

#include "engine/input/Keyboard.h"
#include "game/robot/careless/FaultWatch.h"
#include "game/robot/careless/LongFrames.h"

namespace lumaro {

// Starts and ends the game inside one process, like a player who closes it and comes back.
struct GameProcess {
  std::function<void()> start;
  std::function<void()> end;
  std::function<void()> useNextContent{};  // from the next start on; empty: there is no other content
};

// The base of the players that look for faults. It runs the frame loop itself, as fast as possible, on clocks that only
// the player moves. A fault ends the function in which it is found with an Error.
class AutomaticPlayer {
 protected:
  explicit AutomaticPlayer(bool isOnline);
  virtual ~AutomaticPlayer() = default;
  virtual void OnFrame() {}  // called after every frame

  void Press(Vec2 place);
  void Drag(Vec2 from, Vec2 way, float secondsHeld = 0);  // until the finger is lifted
  void PressKey(Key key);
  void PressBack();

  void Wait(float seconds);
  void Skip(float seconds);  // moves the clocks forward and runs one frame
  void SetSystemClock(DateTime moment) const;

  void Note(const std::string& step);
  // Prints to the game's log. Each line begins with "walk", so that tools/walk finds it there.
  static void Print(const std::string& text);
  void PrintFault(const std::string& player, const std::string& fault) const;  // with the last steps
  void PrintSummary() const;  // the names of all screens, and the longest frames

  static constexpr float kFrameSeconds = 1 / 30.0f;

  FaultWatch watch;
  DateTime now;
  int stepsDone = 0;

 private:
  const bool isOnline;
  LongFrames longFrames;
  std::deque<std::string> lastSteps;
};

}  // namespace lumaro
