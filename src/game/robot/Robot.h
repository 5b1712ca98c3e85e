#pragma once
#include "core/tasks/TaskRunner.h"
#include "engine/render/Display.h"
#include "game/app/events/FtueTriggerEvent.h"

namespace lumaro {

class GameController;
class GameResultPlayerData;
class UIScreen;

// Plays the game by itself, through the touch source like a player's finger: to the menu, into a song, to its result,
// and back to the menu. For tests, and for whoever wants to see the game at a glance.
class Robot final : public Object {
 public:
  struct Wishes {
    std::string song;                // by its label, "kites"; empty: the one that the menu shows
    double accuracy = 1;             // 0: misses nearly everything
    int seed = 1;                    // of its mistakes
    bool twoThumbs = false;          // else it is like a mouse, for which a song starts by itself
    bool buysGems = false;           // and plays no song
    std::string pictures;            // a folder for pictures of each screen on the way; empty: none
    bool drawsOnlyPictures = false;  // nobody watches the frames between them
  };
  Robot(Wishes wishes, Display* display) : wishes(std::move(wishes)), display(display) {}

  void Start();  // once the first scene is on its way; it ends the game when it is done
  bool HasReturnedToMenu() const { return returnedToMenu; }

 private:
  Task<> Play();
  Task<> GetPastTheTitle();
  Task<> AnswerDialogs();
  Task<> BuyGems();
  Task<> ReadLesson(FtueTriggerEventType moment);
  template <class T> Task<Ref<T>> Look(std::string name);  // at a screen, and takes its picture
  Task<> LookAround();
  Task<> PressBack();
  Task<> ChooseSong(Ref<UIScreen> home);
  Task<> PassIntro();
  Task<> PlaySong();
  Task<> AnswerFail(Ref<GameController> game);
  Task<> Tap(Ref<UIScreen> screen, std::string buttonName);
  Task<> Press(Vec2 place);  // for 50 ms
  void TakePicture(const std::string& name);
  static void Report(const GameResultPlayerData& result);

  const Wishes wishes;
  Display* const display;  // none: nothing is seen
  TaskRunner runner;
  int picturesTaken = 0;
  bool hasContinued = false, returnedToMenu = false;
};

}  // namespace lumaro
