#pragma once
#include "core/math/Vec.h"
#include "engine/EngineClasses.h"
#include "engine/input/FingerKeys.h"
#include "engine/input/TouchSource.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BaseSwitchHoldInteraction;
class InputController;
class PerfectLine;
class TouchRouting;
class VisibleInteractions;

// Lets the player use keys instead of fingers. It creates normal touches with the times of the key events.
// - The key of a lane puts a finger on the perfect line in this lane.
// - An arrow key swipes with all fingers that are down. Two arrow keys together swipe diagonally.
// - During a switch hold, the key of another lane is added to the finger that holds the note, unless that lane has a
//   note itself. The finger follows the path between the lanes of its keys. It is lifted when all keys are released.
class KeyboardFingers final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  static constexpr int kLanes = 3;
  struct Finger {
    int id = 0;
    std::array<bool, kLanes> keys{};  // which lane keys hold this finger down
    float side = 0;                   // the position on the perfect line
    bool IsDown() const { return std::ranges::count(keys, true) > 0; }
  };

  void ReadKeys();
  void Press(const FingerKeyEvent& event);
  void PressLane(int lane, double timestamp);
  void ReleaseLane(int lane, double timestamp);
  void PressArrow(FingerKey arrow, double timestamp);
  void Swipe(const Finger& finger, double timestamp);
  void FollowPaths(double timestamp);
  void Send(const Finger& finger, TouchPhase phase, double timestamp, Vec2 swipe = {});

  bool SongTakesTouches() const;
  bool IsCoveredByUI(float side) const;
  bool IsNoteDue(int lane, double songTime) const;
  const BaseSwitchHoldInteraction* SwitchHoldOf(const Finger& finger) const;
  double SongTimeAt(double timestamp) const;

  Inject<GameController> gameController;
  Inject<InputController> inputController;
  Inject<PerfectLine> perfectLine;
  Inject<TouchRouting> touchRouting;
  Inject<VisibleInteractions> visibleInteractions;
  Inject<EventSystem> eventSystem{optional};

  // These are the highest ids that the InputController supports. The mouse and touch screens use the lowest ones.
  std::array<Finger, kLanes> fingers{{{.id = 8}, {.id = 9}, {.id = 10}}};
  std::vector<FingerKey> arrowsDown;
  Vec2 swipeDirection;        // the direction of the last arrow key
  double swipeTimestamp = 0;  // milliseconds
};

}  // namespace lumaro
