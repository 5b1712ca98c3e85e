#include "engine/render/Screen.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/RawImage.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/componentlibrary/widgets/ChildRearranger.h"
#include "game/componentlibrary/widgets/RawImageSizer.h"

namespace lumaro {

namespace {

// An exhibit on a faint ground. `children` are its parts.
Exhibit Layout(std::string component, std::string_view fields, std::string_view more, std::string_view children) {
  std::string parts = Concat(
      R"("components": [{"type": "Image", "fields": {"color": "#FFFFFF20"}}, {"type": ")", component,
      R"(", "fields": {)", fields, "}}", more, R"(], "children": [)", children, "]");
  return {std::move(component), std::move(parts)};
}

std::string Tile(const char* name) {
  return Concat(
      R"({"name": ")", name,
      R"(", "rect": {"sizeDelta": [70, 70]}, "components": [{"type": "Image", "fields": {"color": "#FFB36BFF"}}]})");
}
std::string Tiles(std::initializer_list<const char*> names) {
  std::string tiles;
  for (const char* name : names) tiles += (tiles.empty() ? "" : ",") + Tile(name);
  return tiles;
}

// Four stripes, twice as wide as high.
Ref<Texture2D> Stripes() {
  Ref<Texture2D> picture = Texture2D::Create(8, 4);
  constexpr std::uint32_t kColours[] = {0xff3ca0f0, 0xffdcf6ff, 0xff6b7bff, 0xffffb36b};
  for (std::size_t i = 0; i < 32; ++i) picture->Pixels()[i] = kColours[i % 8 / 2];
  picture->Apply();
  return picture;
}

const AddStage layouts("layouts for templates", [](Stage& stage) {
  constexpr const char* kPicture = R"({"name": "Picture", "rect": {}, "components": [{"type": "RawImage"}]})";
  constexpr const char* kShowsPicture = R"("parent": "@.", "target": "@Picture", "image": "@Picture")";
  SceneObject& page = ShowExhibits(
      stage,
      {Layout("FitTextureInParentElement", kShowsPicture, "", kPicture),
       Layout("EnvelopeTextureInParentElement", kShowsPicture, "", kPicture),
       {"RawImageSizer",
        R"("components": [{"type": "RawImage"}, {"type": "RawImageSizer", "fields": {"fitType": "FitKeepAspectRatio"}}])"},
       {"AspectRatioFitterLayoutElement",
        R"("components": [{"type": "VerticalLayoutGroup", "fields": {"alignment": [0.5, 0.5]}}], "children": [
          {"name": "Strip", "rect": {}, "components": [{"type": "Image", "fields": {"color": "#FFB36BFF"}}, {"type": "LayoutElement", "fields": {"preferredWidth": 460}},
            {"type": "AspectRatioFitterLayoutElement", "fields": {"aspectMode": "WidthControlsHeight", "ratio": 0.25, "target": "@."}}]}])"},
       Layout(
           "LayoutGridCellStretch", R"("minWidth": 90, "maxColumns": 6)",
           R"(, {"type": "GridLayoutGroup", "fields": {"cellSize": [90, 60], "spacing": [10, 10], "padding": {"left": 10, "right": 10, "top": 10}}})",
           Tiles({"1", "2", "3", "4", "5", "6", "7"})),
       Layout(
           "ChildRearranger", "",
           R"(, {"type": "GridLayoutGroup", "fields": {"cellSize": [90, 90], "spacing": [10, 0], "alignment": [0.5, 0.5]}})",
           R"({"use": "widgets/Medal"},)" + Tiles({"b", "c", "d"})),
       Layout(
           "FixedLayout", R"("targetsParent": "@Targets")", "",
           R"({"name": "Targets", "rect": {}, "components": [{"type": "LayoutElement", "fields": {"ignoreLayout": true}}], "children": [
                {"rect": {"anchoredPosition": [-120, 0, 0], "sizeDelta": [60, 90]}}, {"rect": {"anchoredPosition": [0, 30, 0], "sizeDelta": [40, 40]}},
                {"rect": {"anchoredPosition": [120, 0, 0], "sizeDelta": [100, 60]}}]},)" +
               Tiles({"a", "b", "c"})),
       Layout("MatchRectTransformElement", R"("onChanged": true, "source": "@Source", "toMatch": "@Follower")", "",
              R"({"name": "Source", "rect": {"anchoredPosition": [0, 0, 0], "sizeDelta": [300, 40]}},)" +
                  Tile("Follower")),
       Layout("OrientationLayout", "", "",
              R"({"name": "Turning", "rect": {}, "components": [{"type": "Image", "fields": {"color": "#FFB36BFF"}},
          {"type": "OrientationLayout", "fields": {
            "portrait": {"saved": true, "anchoredPosition": [-150, 0], "sizeDelta": [80, 160]},
            "landscape": {"saved": true, "anchoredPosition": [0, -50], "sizeDelta": [400, 60]}}}]})")},
      /*height=*/200);
  for (const char* component : {"FitTextureInParentElement", "EnvelopeTextureInParentElement"})
    PartOf<RawImage>(*FindInChildren(page, component), "Picture")->SetPicture(Stripes());
  RawImageExtensions::SetImage(
      PartOf<RawImage>(page, "RawImageSizer"), Stripes(), eRawImageFitType::FitKeepAspectRatio);
  auto* items = PartOf<ChildRearranger>(page, "ChildRearranger");
  stage.Step("the first item moves to the end", [=] {
    items->StartCoroutine(items->MoveChildAtIndexCoroutine(0, 3, /*moveTime=*/0.5f));
  });
  stage.Wait(0.25f);
  auto* turning = PartOf<RectTransform>(page, "Turning");
  auto turnPhone = [] { Screen::SetResolution(Screen::Height(), Screen::Width(), Screen::IsFullScreen()); };
  const bool beginsWide = Screen::Width() >= Screen::Height();
  for (bool isWide : {!beginsWide, beginsWide}) {
    stage.Step(isWide ? "the phone is turned on its side" : "the phone is held upright", turnPhone);
    stage.Expect(
        "the layout follows", [=] { return (turning->Rect().width > turning->Rect().height) == isWide; },
        /*withinSeconds=*/0.5f);
  }
});

}  // namespace

}  // namespace lumaro
