#pragma once
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/ui/UiFeature.h"
#include "game/ui/images/ImagesFeature.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

// One component of the library, in a small template that shows it.
struct Exhibit {
  std::string component;
  std::string parts;  // the template's "components" and "children". "@." is the exhibit itself
};

// Shows the exhibits in two columns, each 460 units wide, with the names of their components.
inline SceneObject& ShowExhibits(Stage& stage, const std::vector<Exhibit>& exhibits, float height) {
  UiFeature::RegisterTypes();
  ImagesFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  std::string cells;
  for (const auto& [component, parts] : exhibits) {
    ObjectTemplate::Provide(Concat("stages/", component), Concat(R"({"rect": {}, )", parts, "}"));
    cells += Concat(
        cells.empty() ? "" : ",", R"({"rect": {}, "children": [
      {"name": ")",
        component, R"(", "use": "stages/)", component,
        R"(", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}},
      {"use": "widgets/SmallText", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 1], "anchoredPosition": [0, -16, 0], "sizeDelta": [0, 48]},
       "set": {"SwayText": {"text": ")",
        component, R"(", "alignment": "Center"}}}]})");
  }
  return ShowWidgets(stage, Concat(R"({"rect": {}, "components": [{"type": "GridLayoutGroup", "fields": {"columns": 2,
      "alignment": [0.5, 0.5], "spacing": [64, 90], "cellSize": [460, )",
                                   height, R"(]}}], "children": [)", cells, "]}"));
}

}  // namespace lumaro
