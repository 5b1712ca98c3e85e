#pragma once
#include "core/tasks/TaskRunner.h"
#include "engine/render/Display.h"
#include "game/app/events/FtueTriggerEvent.h"

namespace lumaro {

class GameController;
class GameResultPlayerData;
class UIScreen;

// An automatic player. It uses the same touch source as a person. It goes through the menus, plays a song, and returns
// from the results to the menu. Tests use it, and `./play --robot` shows it.
class Robot final : public Object {
 public:
  struct Wishes {
    std::string song;                // the beatmap's label, such as "kites"; empty: the song that the menu shows
    double accuracy = 1;             // 1: no mistakes; 0: misses nearly every note
    int seed = 1;                    // other seeds make other mistakes
    bool twoThumbs = false;          // false: plays with a mouse, for which the song starts without an intro
    bool buysGems = false;           // buys gems instead of playing a song
    std::string pictures;            // the folder for a picture of each screen; empty: no pictures
    bool drawsOnlyPictures = false;  // skips drawing the frames between the pictures
  };
  Robot(Wishes wishes, Display* display) : wishes(std::move(wishes)), display(display) {}

  void Start();  // call this when the first scene is loading; the robot ends the game when it has finished
  bool HasReturnedToMenu() const { return returnedToMenu; }

 private:
  Task<> Play();
  Task<> GetPastTheTitle();
  Task<> AnswerDialogs();
  Task<> BuyGems();
  Task<> ReadLesson(FtueTriggerEventType moment);
  Task<> ReadAboutLights();
  template <class T> Task<Ref<T>> Look(std::string name);  // waits for a screen and takes its picture
  Task<> LookAround();
  Task<> PressBack();
  Task<> ChooseSong(Ref<UIScreen> home);
  Task<> PassIntro();
  Task<> PlaySong();
  Task<> AnswerFail(Ref<GameController> game);
  Task<> DeclineNextSong();
  Task<> Tap(Ref<UIScreen> screen, std::string buttonName);
  Task<> Press(Vec2 place);  // for 50 ms
  void TakePicture(const std::string& name);
  static void Report(const GameResultPlayerData& result);

  const Wishes wishes;
  Display* const display;  // null: the game runs without a picture
  TaskRunner runner;
  int picturesTaken = 0;
  bool hasContinued = false, returnedToMenu = false;
};

}  // namespace lumaro
