#include "engine/render/Texture2D.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/ui/images/ImagesFeature.h"
#include "game/ui/shapes/EqualizerCore.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

namespace {

constexpr const char* kEmber =
    R"("gradient": {"colors": [{"color": "#FFF6DCFF", "time": 0}, {"color": "#E98A35FF", "time": 0.4}, {"color": "#840E35FF", "time": 1}]})";

// A shape with its name below it.
std::string Shape(std::string_view core, std::string_view fields, std::string_view image = "",
                  std::string_view more = "", std::string_view children = "") {
  return Concat(
      R"({"name": ")", core,
      R"(", "rect": {}, "components": [{"type": "FlowImage", "fields": {"flowImageCore": "@Grid/)", core, R"(")", image,
      R"(}}, {"type": ")", core, R"(", "fields": {)", fields, "}}", more,
      R"(], "children": [{"use": "widgets/SmallText", "set": {"SwayText": {"text": ")", core,
      R"(", "alignment": "Center"}}, "rect": {"anchorMin": [0, 0], "anchorMax": [1, 0], "pivot": [0.5, 1], "anchoredPosition": [0, -34, 0], "sizeDelta": [40, 48]}})",
      children, "]}");
}

// The points of a line, relative to the middle of its shape.
constexpr const char* kPoints =
    R"(,{"name": "1", "rect": {"anchoredPosition": [-130, -90, 0]}}, {"name": "2", "rect": {"anchoredPosition": [-50, 70, 0]}},
  {"name": "3", "rect": {"anchoredPosition": [40, -60, 0]}}, {"name": "4", "rect": {"anchoredPosition": [130, 90, 0]}})";

// A light tile with a dark border. The shapes must not stretch the border.
Ref<Sprite> Tile() {
  constexpr int kSide = 32, kRim = 8;
  Ref<Texture2D> picture = Texture2D::Create(kSide, kSide);
  auto pixels = picture->Pixels().begin();
  for (int y = 0; y < kSide; ++y)
    for (int x = 0; x < kSide; ++x) {
      const bool rim = std::min({x, y, kSide - 1 - x, kSide - 1 - y}) < kRim;
      *pixels++ = rim ? 0xff3ca0f0 : 0xffdcf6ff;
    }
  picture->Apply();
  return Sprite::Create(picture, {0, 0, kSide, kSide}, {0.5f, 0.5f}, 100, {kRim, kRim, kRim, kRim});
}

const AddStage shapes("shapes", [](Stage& stage) {
  ImagesFeature::RegisterTypes();
  ComponentLibraryFeature::RegisterTypes();
  constexpr const char* kSliced = R"(, "type": "Sliced", "fillAmount": 0.7)";
  const std::string all[] = {
      Shape("GradientCore", Concat(kEmber, R"(, "gradientDirection": "Vertical")")),
      Shape("GradientCircleCore", Concat(kEmber, R"(, "innerRadius": 0.4, "segmentSize": 270)")),
      Shape("CircleCore", R"("innerRadius": 0.6, "startAngle": 90, "anticlockwise": true, "observeFillAmount": true)",
            kSliced),
      Shape("BendCore", R"("angle": 20, "padding": {"top": 90, "bottom": 50})", kSliced),
      Shape("StarburstCore", R"("radius": 100, "numSegments": 16)"),
      Shape("ProgressBarCore", "", kSliced),
      Shape("PercentileCore", R"("sizePercent": 0.3, "direction": "Vertical")", kSliced),
      Shape("AudioEqualizerCore", R"("equalizerInfo": {"shape": "Line", "gapFraction": 0.4})"),
      Shape(
          "LineCore",
          R"("width": 24, "lineType": "CatmullRom", "nodeTransforms": ["@Grid/LineCore/1", "@Grid/LineCore/2", "@Grid/LineCore/3", "@Grid/LineCore/4"])",
          "", "", kPoints),
      Shape("ExtrusionCore", R"("extrusionInfos": [{"Side": "Bottom", "MinPos": 0.4, "MaxPos": 0.6, "Distance": 30}])",
            R"(, "flowImageMutators": ["@Grid/ExtrusionCore"])",
            R"(, {"type": "WonkyExtension", "fields": {"topRightOffset": [20, 30]}})"),
      Shape("ClipCore", R"("ClipLeft": 0.3, "ClipTop": 0.1)"),
      Shape("FrameCore", ""),
      Shape("SpotlightCore", R"("extrusionLength": 20)")};
  std::string children;
  for (const std::string& shape : all) children += (children.empty() ? "" : ",") + shape;
  SceneObject& page = ShowWidgets(
      stage, Concat(R"({"name": "Grid", "rect": {}, "components": [{"type": "GridLayoutGroup", "fields": {
      "cellSize": [290, 200], "spacing": [50, 120], "columns": 3}}], "children": [)",
                    children, "]}"));
  for (const char* name : {"CircleCore", "BendCore", "StarburstCore", "ProgressBarCore", "PercentileCore",
                           "ExtrusionCore", "ClipCore", "FrameCore", "SpotlightCore"})
    PartOf<Image>(page, name)->SetPicture(Tile());
  PartOf<AudioEqualizerCore>(page, "AudioEqualizerCore")
      ->SetSamples(std::vector{0.3f, 0.7f, 1.0f, 0.6f, 0.8f, 0.4f, 0.5f, 0.2f});
  stage.Step("fill a third", [ring = PartOf<Image>(page, "CircleCore"), bar = PartOf<Image>(page, "ProgressBarCore")] {
    for (Image* each : {ring, bar}) each->SetFillAmount(1 / 3.0f);
  });
});

}  // namespace

}  // namespace lumaro
