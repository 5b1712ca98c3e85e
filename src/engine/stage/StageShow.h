#pragma once
#include "engine/stage/StagePlayer.h"

namespace engine {

// The stages for a person at the window. Space presses the next step and Enter all that are left; Left and Right go to
// the other stages, and F5 opens this one anew.
class StageShow final : public Object {
 public:
  // The name of a stage, or of any registered class, which is then shown with a part for each of its references. Empty:
  // the first. One that does not exist is an error, which names all.
  explicit StageShow(std::string_view name);

  // Writes DIR/button.png once all steps are pressed, without a window and in a moment. With a name also one picture
  // after each step. The answer is what has failed.
  static std::vector<std::string> SavePictures(std::string_view name, const std::string& folder);

 private:
  struct Entry {
    std::string name;
    std::function<Ref<StagePlayer>()> open;
  };
  static std::vector<Entry> Entries(std::string_view name);  // all, the named one first; it alone when it is a class
  void Open(int index);
  void OnFrame();
  Task<> Press(bool all);
  std::vector<Entry> stages;
  int current = 0;
  Ref<StagePlayer> player;
};

}  // namespace engine
