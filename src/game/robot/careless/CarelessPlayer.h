#pragma once
#include <map>

#include "core/random/QVRandom.h"
#include "game/robot/careless/AutomaticPlayer.h"
#include "game/robot/careless/BookKeeper.h"
#include "game/robot/careless/ServerControls.h"
#include "game/robot/careless/Surroundings.h"

namespace lumaro {

class ScriptedFinger;

// An automatic player that acts at random, like an impatient person, and stops at the first fault. Without a server,
// the same seed always gives the same walk.
class CarelessPlayer final : private AutomaticPlayer {
 public:
  enum class Trouble { Rare, Outages, Clock };  // what happens far more often than usual
  struct Plan {
    int seed = 1;
    int steps = 0;
    std::string serverControls;  // the web address of the local server; empty: the game is offline
    Trouble trouble = Trouble::Rare;
    GameProcess game;
  };
  explicit CarelessPlayer(Plan walkPlan);

  // Prints the names of all screens. After a fault it also prints the last steps, and returns false.
  bool Walk();

 private:
  using Controls = std::vector<Surroundings::Control>;

  void OnFrame() override;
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
  void GoToBackground();
  void LetDaysPass();
  void LetSomethingEnd();
  void LoseSession();
  void ForgetUnsavedThings();
  void LiftFinger();
  void LoseConnection();
  void LoseServer();
  void AwaitServer();
  void FindServerAgain();
  void Relaunch(float secondsClosed = 0);
  void SetClockBetweenSessions();
  void ReceiveLatePurchase();
  void ChangeFriends();
  void BecomeRich();
  void LiveToSeeNextWeek();
  void CompareWithServer();

  const Surroundings::Control& Choose(const Controls& controls);
  bool OneIn(int cases) { return chance.Range(0, cases) == 0; }
  float Between(float least, float most);

  const Plan plan;
  QVRandom chance;
  bool hasTouchScreen = false;
  bool hasLostConnection = false;
  bool ownsNearlyEverything = false;
  bool isNextWeek = false;
  std::optional<ServerControls> server;
  std::optional<DateTime> outageEnd;       // nullopt: the server answers
  std::map<std::string, int> timesChosen;  // the key is the path of a control
  Ref<GameController> playedSong;          // the song that `finger` plays
  Ref<ScriptedFinger> finger;
  logic::Books books;
  Ref<BookKeeper> keeper = New<BookKeeper>(books);  // as long as the game runs
};

}  // namespace lumaro
