#pragma once
#include "game/rhythmgame/notes/InteractionUtils.h"

namespace lumaro {

class GameInteractionData;

// The flick at the end of a held note. It counts within a time window around the end of the note. It also counts at any
// time if the finger is lifted with it.
class ClosingFlick final {
 public:
  explicit ClosingFlick(const char* noteKind) : noteKind(noteKind) {}  // the name is for the log

  void Setup(const InteractionInfo& info);
  void Reset() { isOpen = false; }
  void MoveWindow(double hitZoneStart);  // song time

  void Begin(const TouchInput& touch);
  bool IsOwnDragUpdate(const TouchInput& touch) const;  // false for another finger
  // False for another finger, or if the note is complete.
  bool IsOwnDragEnd(const TouchInput& touch, bool logicComplete) const;
  void TouchEnd() const;                             // only logs; the note stays held
  void Carry(float pixels) { carried.x += pixels; }  // how far the finger has moved to the right to follow the path
  bool DragUpdate(const TouchInput& touch);          // true: the flick is complete
  bool DragEnd(const TouchInput& touch);             // true: the flick is complete, false: the note is missed

  void Open() { isOpen = true; }
  bool IsOpen() const { return isOpen; }
  double HitZoneStart() const { return hitZoneStart; }
  double HitZoneEnd() const { return hitZoneStart + length; }
  const FlickData& Flick() const { return flick; }

 private:
  template <class... Parts> void Log(const Parts&... parts) const;
  bool IsSwipe(Vec3 from, Vec3 to) const;
  Vec3 From(const TouchInput& touch) const;

  const char* noteKind;
  Inject<GameInteractionData> gameInteractionData;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  FlickData flick;
  double hitZoneStart = 0, length = 0;
  bool isOpen = false;
  int touchFingerId = 0;
  Vec3 cachedStartPosition;  // the position of the finger when the window opened
  Vec3 carried;              // the distance passed to Carry since then
};

}  // namespace lumaro
