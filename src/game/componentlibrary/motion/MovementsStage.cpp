#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/componentlibrary/testing/LibraryStages.h"

namespace lumaro {

namespace {

// An animation that runs to and fro. Its step runs the custom action, which moves the piece.
Exhibit Movement(std::string action, std::string_view fields) {
  std::string parts = Concat(R"("components": [{"type": ")", action, R"(", "fields": {)", fields, R"(}},
  {"type": "FlowMotion", "fields": {"Settings": {"LoopSettings": {"Enabled": true, "LoopType": "Yoyo", "LoopCount": -1}},
    "Steps": [{"Target": "@Piece", "Duration": 1.2, "actions": [{"type": "UIAnimCustomAction", "fields": {"customActions": ["@."], "ease": {"Ease": "InOutSine"}}}]}]}}],
  "children": [
  {"name": "From", "rect": {"anchoredPosition": [-170, 0, 0], "sizeDelta": [80, 80]}, "components": [{"type": "Image", "fields": {"color": "#FFFFFF20"}}]},
  {"name": "Above", "rect": {"anchoredPosition": [0, 40, 0], "sizeDelta": [60, 60]}},
  {"name": "To", "rect": {"anchoredPosition": [180, 0, 0], "sizeDelta": [40, 40]}, "components": [{"type": "Image", "fields": {"color": "#FFFFFF20"}}]},
  {"name": "Piece", "rect": {"anchoredPosition": [-170, 0, 0], "sizeDelta": [80, 80]},
   "components": [{"type": "CanvasGroup"}, {"type": "Image", "fields": {"color": "#FFB36BFF"}}]}])");
  return {std::move(action), std::move(parts)};
}

// All that an animation can change about the piece.
auto LookOf(const SceneObject& piece) {
  const auto& place = *As<RectTransform>(piece.Transform());
  return std::tuple(place.LocalPosition(), place.Pivot(), place.LocalScale(), place.SizeDelta(), place.LocalRotation(),
                    piece.GetComponent<CanvasGroup>()->Alpha(), piece.GetComponent<Image>()->Tint());
}

const AddStage movements("movements for templates", [](Stage& stage) {
  const std::vector<Exhibit> movements = {
      Movement("MoveTransformCustomAction", R"("target": "@Piece", "from": [-170, 0, 0], "to": [180, 0, 0])"),
      Movement("MoveToTransformCustomAction",
               R"("UseLocalPosition": true, "target": "@Piece", "from": "@From", "to": "@To")"),
      Movement("MoveCurveCustomAction",
               R"("UseLocalPosition": true, "target": "@Piece", "from": "@From", "to": "@To",
        "curve": {"keys": [{"time": 0, "value": 0}, {"time": 0.5, "value": 0.1}, {"time": 1, "value": 0}]})"),
      Movement("MoveRelativeCustomAction",
               R"("target": "@Piece", "fromRect": "@From", "toRect": "@To", "animateOut": true)"),
      Movement("FlowCustomTransformPathAction", R"("target": "@Piece", "settings": {"respectRectSize": true},
        "pathTargets": [{"targetTransform": "@From"}, {"targetTransform": "@Above"}, {"targetTransform": "@To"}])"),
      Movement("LerpToRectTransform", R"("target": "@Piece", "from": "@From", "to": "@To")"),
      Movement("LerpPivotCustomAction", R"("target": "@Piece", "from": [0.5, 0.5], "to": [-0.5, 0.5])"),
      Movement("RotateCustomAction", R"("target": "@Piece", "offset": [0, 0, 90])"),
      Movement("LerpScaleCustomAction", R"("scaleTransform": "@Piece", "from": [1, 1, 1], "to": [1.6, 0.6, 1])"),
      Movement("ResizeRectCustomAction", R"("target": "@Piece", "from": [-1, -1], "to": [200, 40])"),
      Movement("CanvasGroupFadeCustomAction", R"("canvasGroup": "@Piece", "from": 1, "to": 0.1)"),
      Movement("ChangeColorCustomAction", R"("image": "@Piece", "from": "#FFB36BFF", "to": "#6FC8FFFF")")};
  SceneObject& page = ShowExhibits(stage, movements, /*height=*/140);
  for (const Exhibit& movement : movements) {
    const SceneObject* piece = FindInChildren(*FindInChildren(page, movement.component), "Piece");
    const auto moves = [piece, before = LookOf(*piece)] { return LookOf(*piece) != before; };
    stage.Expect(movement.component + " moves", moves, /*withinSeconds=*/0.5f);
  }
});

}  // namespace

}  // namespace lumaro
