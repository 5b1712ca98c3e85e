#pragma once
#include <deque>
#include <map>

#include "core/math/QVRandom.h"
#include "game/robot/careless/FaultWatch.h"
#include "game/robot/careless/LongFrames.h"
#include "game/robot/careless/ServerControls.h"
#include "game/robot/careless/Surroundings.h"

namespace lumaro {

class ScriptedFinger;

// An automatic player that acts at random, like an impatient person, and stops at the first fault. It runs the frame
// loop itself, as fast as possible. Without a server, the same seed always gives the same walk.
class CarelessPlayer {
 public:
  struct Plan {
    int seed = 1;
    int steps = 0;
    std::string serverControls;      // the web address of the local server; empty: the game is offline
    std::function<void()> relaunch;  // ends the game and starts it again, like a new process
  };
  explicit CarelessPlayer(Plan walkPlan);

  // Prints the names of all screens. After a fault it also prints the last steps, and returns false.
  bool Walk();

 private:
  using Controls = std::vector<Surroundings::Control>;

  void Step();
  void StepInMenus(const Controls& controls);
  void StepInSong(GameController& song, const Controls& controls);
  void ChooseSkill();

  void Tap(const Controls& controls);
  void TapTwice(const Controls& controls);
  void TapWithTwoFingers(const Controls& controls);
  void TapAnywhere();
  void Swipe(const Controls& controls);
  void Type();
  void PressBack();
  void GoToBackground();
  void LetDaysPass();
  void LoseSession();
  void LiftFinger();
  void LoseConnection();
  void Relaunch();
  void BecomeRich();
  void CompareWithServer();

  const Surroundings::Control& Choose(const Controls& controls);
  void Press(Vec2 place);
  void Wait(float seconds);
  void Skip(float seconds);  // moves the clocks forward and runs one frame
  void SetSystemClock(DateTime moment) const;
  void Note(std::string step);
  bool OneIn(int cases) { return chance.Range(0, cases) == 0; }
  float Between(float least, float most);
  void Report(const std::string& fault) const;

  const Plan plan;
  QVRandom chance;
  FaultWatch watch;
  LongFrames longFrames;
  bool hasLostConnection = false;
  std::optional<ServerControls> server;
  DateTime now;
  int stepsDone = 0;
  std::deque<std::string> lastSteps;
  std::map<std::string, int> timesChosen;  // the key is the path of a control
  Ref<GameController> playedSong;          // the song that `finger` plays
  Ref<ScriptedFinger> finger;
};

}  // namespace lumaro
