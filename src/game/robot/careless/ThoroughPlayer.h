#pragma once
#include <map>
#include <set>

#include "game/robot/careless/AutomaticPlayer.h"
#include "game/robot/careless/LookLog.h"

namespace lumaro {

// An automatic player that leaves nothing out. It taps every control of a place, drags every list to its end, and then
// taps every control that has appeared, or that now says something else. Each time the game has just started. Each
// button must change something that the player notices, and each screen must have one that closes it. A screen that
// opens for the second time must keep nothing of what was shown before. Afterwards the player goes back to the home
// screen, where all must be well. It reports all faults that it meets.
class ThoroughPlayer final : private AutomaticPlayer {
 public:
  enum class Place {
    New,     // the home screen of a new player
    Middle,  // the home screen of a player who has some songs and gems. The places below belong to this player.
    Rich,    // the home screen of a player who has everything
    Song,
    Results,
    Popups,   // the dialogs that open by themselves on the home screen, after an absence or a song
    Overlay,  // the home screen with the testers' overlay
    Console   // the player presses each entry of the developers' console twice
  };
  struct ConsoleMenu {
    std::function<std::vector<std::string>()> entries;
    std::function<void(const std::string& entry)> press;
  };
  ThoroughPlayer(Place firstPlace, GameProcess gameProcess, ConsoleMenu developersConsole, const std::string& lookFile);

  bool TapEverything();  // false: there was a fault

 private:
  using Names = std::vector<std::string>;
  struct Visit {
    Names way;
    std::map<std::string, int> texts;  // the number of each text that was visible
  };

  Names FirstSteps();
  void PrepareProfile();
  void Enrich(int gems, int songsLeft);
  void TakePartInEvents();
  void StartAgain(TimeSpan absence = {});
  void GoToPlace();
  void PlaySong(const std::string& button);
  void PlaySongToItsEnd();

  bool HasLeftPlace() const;
  // Taps the controls, and drags on if the last one is a list. Returns the names of the controls that appeared then.
  Names Try(Names& way);
  void Attempt(const std::function<void()>& steps);
  void Follow(const Names& controls);
  void FollowPopups(const Names& controls);
  void WaitForPopup();
  void Tap(const std::string& name);
  void CheckLooks();
  void Report(const std::string& fault);
  void PressEntry(const std::string& name);
  Names TakeNewControls();
  void VisitAgain();
  void GoHome();
  bool TryAllUntil(const std::function<bool()>& isDone, bool hasBackKey);  // false: it never was
  void Leave();
  void CheckHome();
  void CheckWaysOut();

  const Place place;
  const GameProcess game;
  const ConsoleMenu console;
  const std::string dataFolder, savedFolder;  // every start begins with a copy of the saved folder
  DateTime savedAt;
  std::set<std::string> known;                   // the names of all controls that the player has found
  std::set<std::string> reported;                // faults after which the walk has gone on
  Names wayHere;                                 // the controls that were tapped since the game started
  std::set<std::string> closedByTap;             // the names of screens
  std::map<std::string, Names> closedByBackKey;  // the name of each screen, and the way there
  bool hasOnlyOpened = false;                    // whether each tap has opened a screen, and changed nothing else
  Visit lastVisit;
  LookLog looks;
  std::string moment;  // all taps since the game started
  int faults = 0;
};

}  // namespace lumaro
