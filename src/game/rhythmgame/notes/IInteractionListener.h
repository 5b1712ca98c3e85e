#pragma once
#include "core/math/Vec.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

enum class CollectableType { None, CheckPointStar, TotaliserEvent };

// The star or event tile of a note that was collected or missed. Notes that give everything at once use beat 1 of 1.
struct CollectableCollectionData {
  CollectableType Type = CollectableType::None;
  Ref<lumaro::Interaction> Interaction;
  Vec3 ScreenPosition;
  int BeatNum = 1, NumTotalBeats = 1;
  bool IsLastBeat() const { return BeatNum == NumTotalBeats; }
};

enum class NoteMoment {
  Touched,        // a finger is on a note that must be swiped; it is not judged yet
  Start,          // the note was hit, which completes taps and flicks
  Held,           // a finger follows a note that changes lanes; reported in each tick
  Beat,           // the note was held until a beat that gives points
  HapticBeat,     // the note was held until a beat that the player feels
  End,            // the finger was lifted, or it has made the closing swipe
  Missed,         // the note was never hit
  WronglySwiped,  // the finger has moved in another direction, or too late
  BeatMissed,     // no finger held the note at a beat that gives points
};

// What has happened to a note.
struct NoteEvent {
  Ref<Interaction> note;
  NoteMoment moment{};
  double songTime = 0;    // seconds
  int beat = 0;           // the index of a Beat, a HapticBeat or a BeatMissed
  ScoreType scoreType{};  // the judgement, if the note itself judges how close the finger is to its path
};

// Receives the results of notes and judges them. During Start, Beat and End, it passes the points back to the note. In
// a song, this is the InteractionJudge.
class IInteractionListener {
 public:
  virtual ~IInteractionListener() = default;
  virtual void OnNoteEvent(const NoteEvent& event) = 0;
  virtual void CollectableCollected(const CollectableCollectionData& collectionData) = 0;
  virtual void CollectableMissed(const CollectableCollectionData& collectionData) = 0;
};

// Receives what happens to the star or event tile of one note, for example to let a figure on the stage cheer.
// starIndex is the number of the star; for event tiles it has no meaning.
class ICollectableListener {
 public:
  virtual ~ICollectableListener() = default;
  virtual void OnCollectableCollected(double songTime, Vec3 screenPosition, int starIndex) = 0;
  virtual void OnCollectableMissed(double songTime, Vec3 screenPosition, int starIndex) = 0;
};

// Called when a note becomes visible and when it disappears. Only visible notes can be touched.
class IVisibleInteractionHandler {
 public:
  virtual ~IVisibleInteractionHandler() = default;
  virtual void InteractionVisibleStart(Interaction& note) = 0;
  virtual void InteractionVisibleEnd(Interaction& note) = 0;
};

}  // namespace lumaro
