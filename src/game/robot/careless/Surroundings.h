#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class GameController;

// What a player sees and can reach right now. It is found from the scenes, so a new screen needs no line here.
struct Surroundings {
  struct Control {
    std::string path;  // "ShopScreen/Frame/Page/Buy"
    Vec2 middle;       // pixels from the bottom left
  };

  static std::vector<Control> Controls();     // all that take a tap or a drag and that no other object covers
  static std::vector<std::string> Screens();  // the classes of the open screens, sorted
  static std::vector<std::string> AllScreenClasses();
  static bool IsTyping();         // a text field has the keyboard
  static GameController* Song();  // none in the menus
};

}  // namespace lumaro
