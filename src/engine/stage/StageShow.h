#pragma once
#include "engine/stage/StagePlayer.h"

namespace engine {

// Shows the stages in a window. Space runs the next step, and Enter all remaining ones. Left and Right change the
// stage, and F5 starts it again.
class StageShow final : public Object {
 public:
  // Takes the name of a stage, or of any registered class, which is then shown with a part for each of its references.
  // An empty name opens the first stage. An unknown name throws an error that lists all stages.
  explicit StageShow(std::string_view name);

  // Runs all steps without a window and writes a picture such as DIR/button.png. If a name is given, it also writes a
  // picture after each step. Returns the failures.
  static std::vector<std::string> SavePictures(std::string_view name, const std::string& folder);

 private:
  struct Entry {
    std::string name;
    std::function<Ref<StagePlayer>()> open;
  };
  // All stages, with the named one first; only that one if the name is a class.
  static std::vector<Entry> Entries(std::string_view name);
  void Open(int index);
  Task<> ChangeTo(int index);
  void OnFrame();
  Task<> Press(bool all);
  std::vector<Entry> stages;
  int current = 0;
  Ref<StagePlayer> player;  // null while the stage changes, or when it cannot be built
};

}  // namespace engine
