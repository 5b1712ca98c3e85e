#include "engine/render/Screen.h"
#include "engine/stage/Stage.h"
#include "engine/ui/Gui.h"

namespace engine {

namespace {

class SampleTool final : public Component {
 public:
  void OnGui() override {
    GuiStyle box = Gui::DefaultSkin().box, large = Gui::DefaultSkin().button, line;
    box.background = {0, 0, 0, 0.8f};
    large.fontSize = line.fontSize = 28;
    large.text = {0.8f, 0.6f, 0, 1};
    line.wraps = true;
    const std::string menu[] = {"Level", "Channel", "Search", "Menu"};
    Gui::BeginArea({0, 0, static_cast<float>(Screen::Width()), 870}, box);
    menuIndex = Gui::Toolbar(menuIndex, menu, large, {.height = 60});
    search = Gui::TextField("search", search, large, {.minWidth = 500, .height = 50});
    Gui::BeginHorizontal();
    if (Gui::Button("Clear", large)) search.clear();
    Gui::Label("12 lines, 3 warnings", line);
    Gui::EndHorizontal();
    Gui::BeginScrollView(position, {.height = 700});
    for (int i = 0; i < 40; ++i) {
      line.text = i % 7 == 3 ? Color{1, 0.47f, 0.47f, 1} : Color{0.94f, 1, 0.78f, 1};
      Gui::Label(
          Concat(
              i,
              "  Song 'kites' has no audio, left out of the list. Ein längerer Satz, der umbrochen wird, weil er nicht in eine Zeile passt."),
          line);
    }
    Gui::EndScrollView();
    Gui::EndArea();
  }
  int menuIndex = 1;
  std::string search = "kites";
  Vec2 position{0, 1e30f};  // scrolls to the end
  using Authored = Fields<Component>;
};

const AddStage tools("developer tools", [](Stage& stage) {
  Gui::SwitchOn();
  stage.Add<SampleTool>();
  stage.Wait(0.2f);
});

}  // namespace

}  // namespace engine
