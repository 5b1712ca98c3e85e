#pragma once
#include "core/geometry/Vec.h"
#include "engine/EngineClasses.h"
#include "engine/input/FingerKeys.h"
#include "engine/input/TouchSource.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BaseSwitchHoldInteraction;
class PerfectLine;
class TouchRouting;
class VisibleInteractions;

// Turns keys into fingers, so that chords can be played without a touch screen. The song sees ordinary touches, each
// with the time of its key event.
// - A lane's key holds a finger on that lane's perfect point, while the song takes touches.
// - An arrow swipes all fingers that are down. Two arrows together swipe diagonally.
// - During a switch hold another lane's key joins the finger that holds it, unless a note is due in that lane. The
//   finger follows the path between the lanes of its keys, and lifts with the last of them.
class KeyboardFingers final : public Object, public IDiDestroyedHandler {
 public:
  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  static constexpr int kLanes = 3;
  struct Finger {
    int id = 0;
    std::array<bool, kLanes> keys{};  // by lane index: the keys that hold it down
    float side = 0;                   // on the perfect line
    bool IsDown() const { return std::ranges::count(keys, true) > 0; }
  };

  void ReadKeys();
  void PressLane(int lane, double timestamp);
  void ReleaseLane(int lane, double timestamp);
  void PressArrow(FingerKey arrow, double timestamp);
  void Swipe(const Finger& finger, double timestamp);
  void FollowPath(Finger& finger);
  void Send(const Finger& finger, TouchPhase phase, double timestamp, Vec2 swipe = {});

  bool SongTakesTouches() const;
  bool IsCoveredByUI(float side) const;
  bool IsNoteDue(int lane) const;
  const BaseSwitchHoldInteraction* SwitchHoldOf(const Finger& finger) const;
  double SongTimeOfThisFrame() const;

  Inject<GameController> gameController;
  Inject<PerfectLine> perfectLine;
  Inject<TouchRouting> touchRouting;
  Inject<VisibleInteractions> visibleInteractions;
  Inject<EventSystem> eventSystem{optional};

  // The highest finger ids that the input controller knows. The mouse and a touch screen count up from 0.
  std::array<Finger, kLanes> fingers{{{.id = 8}, {.id = 9}, {.id = 10}}};
  std::vector<FingerKey> arrowsDown;
  Vec2 swipeDirection;        // of the latest arrow
  double swipeTimestamp = 0;  // ms
};

}  // namespace lumaro
