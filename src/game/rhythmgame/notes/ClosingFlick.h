#pragma once
#include "game/rhythmgame/notes/InteractionUtils.h"

namespace lumaro {

class GameInteractionData;

// The flick that ends a held note. It counts inside a window around the note's last moment, and at any time when the
// finger lifts with it.
class ClosingFlick final {
 public:
  explicit ClosingFlick(const char* noteKind) : noteKind(noteKind) {}  // for logs

  void Setup(const InteractionInfo& info);
  void Reset() { isOpen = false; }
  void MoveWindow(double hitZoneStart);  // song time

  void Begin(const TouchInput& touch);
  bool IsOwnDragUpdate(const TouchInput& touch) const;                   // false: it is another finger's
  bool IsOwnDragEnd(const TouchInput& touch, bool logicComplete) const;  // false: another finger's, or too late
  void TouchEnd() const;                                                 // the note stays held
  void Carry(float pixels) { carried.x += pixels; }  // so far to the right the finger has only followed its note
  bool DragUpdate(const TouchInput& touch);          // true: flicked
  bool DragEnd(const TouchInput& touch);             // true: flicked, false: the note is lost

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
  Vec3 cachedStartPosition;  // of the finger, when the window opened
  Vec3 carried;              // since then
};

}  // namespace lumaro
