#include "engine/assets/ObjectTemplate.h"
#include "engine/stage/Stage.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

// Draws the pictures for stores:
//   ./play --shots DIR --stage "app icon" --size 1024x1024
//   ./play --shots DIR --stage "page title" --size 1080x1920
static const AddStage icon("app icon", [](Stage& stage) {
  UseWidgets();
  ObjectTemplate::Provide("stages/icon", R"({"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
      "components": [{"type": "KeyPicture", "fields": {"isIcon": true}}], "children": [
        {"rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]},
         "components": [{"type": "KeyNotes", "fields": {"isIcon": true}}]}]})");
  stage.Show("stages/icon");
});

}  // namespace lumaro
