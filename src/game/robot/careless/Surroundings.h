#pragma once
#include "engine/scene/SceneObject.h"
#include "model/config/songs.fwd.h"

namespace lumaro {

class GameController;

// Finds the screens and controls that the player sees now. It searches the loaded scenes, so a new screen needs no
// entry here.
struct Surroundings {
  struct Control {
    std::string path;           // "ShopScreen/Frame/Page/Buy"
    Vec2 middle;                // pixels from the bottom left
    bool canBePressed = false;  // false for a disabled button, a chosen tab, and what only reacts to a drag
    std::string words{};        // what is written on it, without numbers; empty in a list
    Vec2 dragOn{};              // the direction of a drag that shows the next part of a list; zero if there is none
  };

  // Everything that reacts to a tap or a drag and that no other object covers.
  static std::vector<Control> Controls();
  static std::string PathInScreen(const Transform& place);  // starts with the screen's name
  static std::vector<std::string> Screens();                // the classes of the open screens, sorted
  static std::vector<std::string> AllScreenClasses();
  static config::SongTemplate* Music();  // the song that is heard; null: none
  static bool IsTyping();                // true when a text field has the focus
  static GameController* Song();         // null in the menus
};

}  // namespace lumaro
