#pragma once
#include "core/math/Vec.h"
#include "engine/input/TouchSource.h"
#include "game/rhythmgame/SongClasses.h"

namespace lumaro {

class BeatmapPlayer;
class PerfectLine;

// Plays a song automatically, with the given skill and as many fingers as needed. Like real touches, its touches come
// from the TouchSource and have exact times. It is used by tests, demonstrations and developers.
//   song.Bind<ScriptedFinger>();   ...   finger->PlaySong({.late = 0.05});
class ScriptedFinger final : public Object {
 public:
  struct Skill {
    double late = 0;           // seconds after the perfect time; negative: before it
    double scatter = 0;        // seconds; the maximum random difference of each touch
    int leavesOut = 0;         // the finger leaves out every n-th note; 0: none
    int leavesOutSooner = 0;   // moves the first left-out note forward by this number
    int seed = 7;              // for the random values
    bool liftsEarly = false;   // lifts the finger in the middle of held notes
    bool swipesWrong = false;  // swipes in the opposite direction

    // accuracy 1: no mistakes; 0: misses nearly every note. Other seeds make other mistakes.
    static Skill OfPlayer(double accuracy, int seed);
  };
  void PlaySong(const Skill& skill);  // starts at the current time; also works when the song is played again

  // Single touches on the perfect line. Lanes start at 1. Times are in seconds of the song.
  void Tap(double songTime, int lane, int finger = 0) { Hold(songTime, songTime + 0.05, lane, finger); }
  void Hold(double from, double to, int lane, int finger = 0);
  void Swipe(double songTime, int lane, FlickDirection direction, int finger = 0);
  void TouchNow(TouchPhase phase, int lane, int finger = 0);  // also works while the song is stopped
  void Forget();                                              // deletes all touches that were not sent yet

  void OnInjected() override;

 private:
  struct Touch {
    double songTime = 0;
    TouchPhase phase{};
    int finger = 0;
    float side = 0;  // world units from the centre of the track
    Vec2 swipe;      // pixels
  };
  void Add(const Touch& touch);
  void AddNote(const Interaction& note, int finger, double start, double end, const Skill& skill);
  void AddSwitchHoldPath(const Interaction& note, int finger, double start, double end);
  void TouchWhatIsDue();
  void Send(const Touch& touch, double age);  // age is in seconds
  void LiftAll();
  float SideOfLane(int lane) const;
  Vec2 SwipeFor(FlickDirection direction) const;

  Inject<config::GameConfig> gameConfig;
  Inject<GameController> gameController;
  Inject<GameInteractionController> gameInteractionController;
  Inject<BeatmapPlayer> beatmapPlayer;
  Inject<PerfectLine> perfectLine;

  std::vector<Touch> touches;  // sorted by time
  std::size_t next = 0;        // the index of the next touch
  double expectedSongTime = 0;
  std::array<bool, 11> fingersDown{};
};

}  // namespace lumaro
