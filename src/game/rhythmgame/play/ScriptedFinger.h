#pragma once
#include "core/geometry/Vec.h"
#include "engine/input/TouchSource.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapPlayer;
class PerfectLine;

// Plays songs as well or badly as it is told, with as many fingers as that takes. Its touches come from the touch
// source with the moment at which they happened, like those of a real hand. For tests, demonstrations and developers.
//   song.Bind<ScriptedFinger>();   ...   finger->PlaySong({.late = 0.05});
class ScriptedFinger final : public Object, public IDiDestroyedHandler {
 public:
  struct Skill {
    double late = 0;           // seconds after the perfect moment; negative: before it
    double scatter = 0;        // seconds: every touch comes up to so much earlier or later than that
    int leavesOut = 0;         // every so-many-th note; 0: none
    int leavesOutSooner = 0;   // shifts the notes that are left out
    int seed = 7;              // of what comes by chance
    bool liftsEarly = false;   // lets go of what is held halfway
    bool swipesWrong = false;  // in the other direction
  };
  void PlaySong(const Skill& skill);  // from wherever it is, and again when it is played again

  // Single touches, on the perfect line. Lanes count from 1; seconds of the song.
  void Tap(double songTime, int lane, int finger = 0) { Hold(songTime, songTime + 0.05, lane, finger); }
  void Hold(double from, double to, int lane, int finger = 0);
  void Swipe(double songTime, int lane, FlickDirection direction, int finger = 0);
  void TouchNow(TouchPhase phase, int lane, int finger = 0);  // also while the song stands still
  void Forget();                                              // all that is still to come

  void OnInjected() override;
  void OnDiDestroyed() override;

 private:
  struct Touch {
    double songTime = 0;
    TouchPhase phase{};
    int finger = 0;
    float side = 0;  // world units from the track's middle
    Vec2 swipe;      // pixels
  };
  void Add(const Touch& touch);
  void AddNote(const Interaction& note, int finger, double start, double end, const Skill& skill);
  void AddSwitchHoldPath(const Interaction& note, int finger, double start, double end);
  void TouchWhatIsDue();
  void Send(const Touch& touch, double age);  // seconds
  void LiftAll();
  float SideOfLane(int lane) const;
  Vec2 SwipeFor(FlickDirection direction) const;

  Inject<config::GameConfig> gameConfig;
  Inject<GameController> gameController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<PerfectLine> perfectLine;

  std::vector<Touch> touches;  // in the order of their times
  std::size_t next = 0;        // of those that are still to come
  double expectedSongTime = 0;
  std::array<bool, 11> fingersDown{};
};

}  // namespace lumaro
