#include "engine/stage/Stage.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"

namespace engine {

static const AddStage button("button", [](Stage& stage) {
  auto* face = stage.Add<Image>("Press me");
  auto* shown = face->Owner()->AddComponent<Button>();
  shown->targetGraphic = face;
  auto clicks = std::make_shared<int>(0);
  shown->OnClick.Add({shown, [clicks] { ++*clicks; }});

  stage.Tap(*shown);
  stage.Expect("clicked once", [=] { return *clicks == 1; });
  stage.Drag(shown->Owner(), {0, 300});
  stage.Expect("a finger that leaves does not click", [=] { return *clicks == 1; });
});

}  // namespace engine
