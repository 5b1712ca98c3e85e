#include "art/SongArt.h"
#include "engine/render/Texture2D.h"
#include "engine/ui/Button.h"
#include "game/componentlibrary/shapes/TintGroup.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/componentlibrary/widgets/ImageFillBar.h"
#include "game/text/SwayText.h"

namespace lumaro {

namespace {

// Provides the pictures "Quarter1" to "Quarter4", which are filled to that height.
void ProvideQuarters() {
  for (int quarters = 1; quarters <= 4; ++quarters) {
    const Ref<Texture2D> picture = Texture2D::Create(1, 4);
    for (int row = 0; row < 4; ++row)
      picture->Pixels()[static_cast<std::size_t>(row)] = row < quarters ? 0xff6bb3ff : 0x30ffffff;
    picture->filter = TextureFilter::Point;
    picture->Apply();
    Resources::Provide(Concat("Quarter", quarters), Sprite::Create(picture, {0, 0, 1, 4}));
  }
}

const AddStage effects("shape effects for templates", [](Stage& stage) {
  UseTexts({});
  ProvideSongArt();
  ProvideQuarters();
  SceneObject& page = ShowExhibits(
      stage,
      {{"AnimatedExtension",
        R"("children": [{"name": "Picture", "rect": {"sizeDelta": [120, 120]}, "components": [{"type": "FlowImage", "fields": {"flowImageMutators": ["@Picture"]}},
          {"type": "AnimatedExtension", "fields": {"framesPerSecond": 4, "sprites": ["Quarter1", "Quarter2", "Quarter3", "Quarter4"]}}]}])"},
       {"ImageFillBar",
        R"("components": [{"type": "ImageFillBar", "fields": {"fillImages": ["@1", "@2", "@3"], "fillSource": ["Quarter1", "Quarter2", "Quarter3", "Quarter4"], "fillAmount": 0.8}}], "children": [
          {"name": "1", "rect": {"anchoredPosition": [-110, 0, 0]}, "components": [{"type": "Image"}]}, {"name": "2", "rect": {}, "components": [{"type": "Image"}]},
          {"name": "3", "rect": {"anchoredPosition": [110, 0, 0]}, "components": [{"type": "Image"}]}])"},
       {"BlurExtension",
        R"("components": [{"type": "MoveTransformCustomAction", "fields": {"target": "@Piece", "from": [-180, 0, 0], "to": [180, 0, 0]}},
          {"type": "FlowMotion", "fields": {"Settings": {"LoopSettings": {"Enabled": true, "LoopType": "Yoyo", "LoopCount": -1}},
            "Steps": [{"Target": "@Piece", "Duration": 0.8, "actions": [{"type": "UIAnimCustomAction", "fields": {"customActions": ["@."], "ease": {"Ease": "InOutSine"}}}]}]}}],
          "children": [{"name": "Piece", "rect": {"sizeDelta": [70, 70]}, "components": [{"type": "FlowImage", "fields": {"color": "#FFB36BFF", "flowImageMutators": ["@Piece"]}}, {"type": "BlurExtension"}]}])"},
       {"TintGroup",
        R"("components": [{"type": "TintGroup", "fields": {"tint": "#6FC8FFFF"}}], "children": [
          {"name": "Left", "rect": {"anchoredPosition": [-90, 0, 0]}, "components": [{"type": "FlowImage", "fields": {"flowImageMutators": ["@Left"]}}, {"type": "TintExtension"}]},
          {"name": "Right", "rect": {"anchoredPosition": [90, 0, 0]}, "components": [{"type": "FlowImage", "fields": {"color": "#FFFFFF80", "flowImageMutators": ["@Right"]}}, {"type": "TintExtension"}]}])"},
       {"SpriteMeshRaycastFilter",
        R"("children": [{"name": "Star", "rect": {"sizeDelta": [200, 200]}, "components": [{"type": "Image", "fields": {"sprite": "Star"}}, {"type": "Button"}, {"type": "SpriteMeshRaycastFilter"}], "children": [
          {"name": "Corner", "rect": {"sizeDelta": [20, 20], "anchoredPosition": [-80, -80, 0]}},
          {"use": "widgets/HeadText", "rect": {"sizeDelta": [100, 80]}, "set": {"SwayText": {"alignment": "Center", "text": "0"}}}]}])"}},
      /*height=*/180);
  auto* star = PartOf<Button>(page, "Star");
  star->OnClick.Add(
      {star, [star, touches = 0]() mutable { star->GetComponentInChildren<SwayText>()->SetText(Concat(++touches)); }});
  stage.Wait(0.5f);
  stage.Step("the bar is half full", [bar = PartOf<ImageFillBar>(page, "ImageFillBar")] { bar->SetFillAmount(0.5f); });
  stage.Tap(FindInChildren(page, "Corner"));
  stage.Expect(
      "a touch beside the star does nothing", [=] { return star->GetComponentInChildren<SwayText>()->Text() == "0"; });
  stage.Tap(*star);
  stage.Expect("the star counts touches", [=] { return star->GetComponentInChildren<SwayText>()->Text() == "1"; });
  stage.Step("the group gets another tint", [group = PartOf<TintGroup>(page, "TintGroup")] {
    group->SetTint({1, 0.55f, 0.4f, 1});
  });
});

}  // namespace

}  // namespace lumaro
