#include "art/SongArt.h"
#include "engine/assets/Animation.h"
#include "engine/render/Material.h"
#include "engine/render/ParticleSystem.h"
#include "engine/render/Texture.h"
#include "engine/ui/Image.h"
#include "engine/ui/LayoutElement.h"
#include "game/componentlibrary/motion/FlowMotionStore.h"
#include "game/componentlibrary/motion/FunctionCustomActions.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

namespace {

constexpr const char* kPiece =
    R"({"name": "Piece", "rect": {"anchoredPosition": [-170, 0, 0], "sizeDelta": [80, 80]}, "components": [{"type": "Image", "fields": {"color": "#FFB36BFF"}}]})";

// Three places for the piece.
constexpr const char* kPlaces =
    R"({"name": "From", "rect": {"anchoredPosition": [-170, 0, 0], "sizeDelta": [80, 80]}, "components": [{"type": "Image", "fields": {"color": "#FFFFFF20"}}]},
  {"name": "Middle", "rect": {"sizeDelta": [80, 80]}, "components": [{"type": "Image", "fields": {"color": "#FFFFFF20"}}]},
  {"name": "To", "rect": {"anchoredPosition": [170, 0, 0], "sizeDelta": [80, 80]}, "components": [{"type": "Image", "fields": {"color": "#FFFFFF20"}}]},)";

constexpr const char* kSparks =
    R"({"name": "Piece", "rect": {}, "components": [{"type": "ParticleSystem", "fields": {"materials": ["stages/Spark"], "playsOnStart": false, "rate": 0,
    "lifetime": 1, "shape": "Sphere", "shapeScale": [40, 20, 0], "speed": 200, "drag": 0.8, "spin": 200, "startSizeMultiplier": 2.5,
    "colorOverLife": {"alphas": [{"alpha": 1, "time": 0.5}, {"alpha": 0, "time": 1}]}}}]})";

constexpr const char* kWords =
    R"({"name": "Piece", "use": "widgets/HeadText", "rect": {"sizeDelta": [440, 80]}, "set": {"SwayText": {"alignment": "Center", "text": "New record"}},
  "components": [{"type": "RichText_TextColorCustomAction", "fields": {"txt": "@Piece", "toColor": "#FF6FA8FF"}}]})";

// A piece with a neighbour on each side.
constexpr const char* kRow =
    R"({"name": "Row", "use": "widgets/Line", "rect": {"sizeDelta": [400, 80]}, "set": {"HorizontalLayoutGroup": {"alignment": [0.5, 0.5]}}, "children": [
  {"use": "widgets/Badge"},
  {"name": "Piece", "rect": {}, "components": [{"type": "Image", "fields": {"color": "#FFB36BFF"}}, {"type": "LayoutElement", "fields": {"preferredWidth": 60, "preferredHeight": 80}},
    {"type": "ResizeLayoutElementCustomAction", "fields": {"target": "@Row/Piece", "widthTo": 220}}]},
  {"use": "widgets/Badge"}]})";

// Two wheels. Each turns once with the piece and then hands it over to the other.
constexpr const char* kWheels =
    R"({"name": "Left", "rect": {"anchoredPosition": [-80, 0, 0], "sizeDelta": [140, 140]}, "components": [{"type": "Image", "fields": {"sprite": "SoftDisc", "color": "#FFFFFF60"}},
    {"type": "RotateCustomAction", "fields": {"target": "@Left", "offset": [0, 0, 360]}}], "children": [
    {"name": "Piece", "rect": {"anchoredPosition": [80, 0, 0], "sizeDelta": [40, 40]}, "components": [{"type": "Image", "fields": {"color": "#FFB36BFF"}}]}]},
  {"name": "Right", "rect": {"anchoredPosition": [80, 0, 0], "sizeDelta": [140, 140]}, "components": [{"type": "Image", "fields": {"sprite": "SoftDisc", "color": "#FFFFFF60"}},
    {"type": "RotateCustomAction", "fields": {"target": "@Right", "offset": [0, 0, -360]}}]},
  {"name": "ToLeft", "components": [{"type": "SetParentCustomAction", "fields": {"target": "@Left/Piece", "parent": "@Left"}}]},
  {"name": "ToRight", "components": [{"type": "SetParentCustomAction", "fields": {"target": "@Left/Piece", "parent": "@Right"}}]})";

// A text that the stage writes through a custom action.
std::string TextOf(std::string_view action) {
  return Concat(
      R"({"name": "Piece", "use": "widgets/HeadText", "rect": {"sizeDelta": [440, 80]}, "set": {"SwayText": {"alignment": "Center"}}, "components": [{"type": ")",
      action, R"("}]})");
}

// An animation that runs all the time.
Exhibit Endless(std::string component, std::string_view loopType, std::string_view steps, std::string_view children) {
  std::string parts = Concat(
      R"("components": [{"type": "FlowMotion", "fields": {"Settings": {"LayoutGroupFrameDelay": 1, "LoopSettings": {"Enabled": true, "LoopType": ")",
      loopType, R"(", "LoopCount": -1}}, "Steps": [)", steps, R"(]}}], "children": [)", children, "]");
  return {std::move(component), std::move(parts)};
}

// A step with one action for the piece.
std::string Step(std::string_view action, std::string_view fields, float duration = 1.2f) {
  return Concat(R"({"Target": "@Piece", "Duration": )", duration, R"(, "actions": [{"type": ")", action,
                R"(", "fields": {)", fields, "}}]}");
}

// A step that runs the custom action on this object.
std::string Custom(std::string_view object, float duration = 1.2f) {
  return Concat(
      R"({"Duration": )", duration,
      R"(, "actions": [{"type": "UIAnimCustomAction", "fields": {"ease": {"Ease": "Linear"}, "customActions": ["@)",
      object, R"("]}}]})");
}

// Provides a clip that shakes its object, and the material of the sparks.
void ProvideClipAndSparks() {
  const Ref<AnimationClip> nod = New<AnimationClip>();
  nod->length = 1;
  nod->tracks = {{"", AnimationClip::Value::TurnZ, {{{0, 0}, {0.2f, 25}, {0.45f, -20}, {0.7f, 10}, {1, 0}}}},
                 {"", AnimationClip::Value::ScaleY, {{{0, 1}, {0.2f, 1.25f}, {0.45f, 0.85f}, {1, 1}}}}};
  Resources::Provide("stages/Nod", nod);
  const Ref<Material> spark = Material::Copy(*Resources::Load<Material>("TwoColoursMaterial"));
  spark->SetMainTexture(Resources::Load<Texture>("StarTexture"));
  spark->renderQueue = 3070;  // in front of the page
  Resources::Provide("stages/Spark", spark);
}

}  // namespace

static const AddStage animationSteps("animation steps for templates", [](Stage& stage) {
  UseTexts({});
  ProvideSongArt();
  ProvideClipAndSparks();
  // Particles are objects of the scene. They are only seen in front of a canvas that a camera shows.
  auto* canvas = stage.Canvas()->GetComponent<Canvas>();
  canvas->SetViewCamera(stage.Camera());
  canvas->SetMode(CanvasMode::Camera);
  SceneObject& page = ShowExhibits(
      stage,
      {Endless(
           "CurveMoveAction", "Yoyo",
           Step("CurveMoveAction",
                R"("from": "@From", "to": "@To", "curve": {"keys": [{}, {"time": 0.5, "value": 0.15}, {"time": 1}]})"),
           Concat(kPlaces, kPiece)),
       Endless("UIAnimWaitAction", "Yoyo",
               Concat(Step("UIAnimMoveBetweenAction", R"("from": "@From", "to": "@Middle")", 0.3f), ",",
                      Step("UIAnimWaitAction", "", 0.6f), ",",
                      Step("UIAnimMoveBetweenAction", R"("from": "@Middle", "to": "@To")", 0.3f)),
               Concat(kPlaces, kPiece)),
       Endless(
           "UIAnimAnimationAction", "Restart", Step("UIAnimAnimationAction", R"("AnimationClip": "stages/Nod")", 1),
           R"({"name": "Piece", "rect": {"sizeDelta": [160, 80]}, "components": [{"type": "Image", "fields": {"color": "#FFB36BFF"}}, {"type": "Animation"}]})"),
       Endless("UIAnimParticleAction", "Restart", Step("UIAnimParticleAction", R"("action": "Emit", "emitCount": 16)"),
               kSparks),
       Endless(
           "UIAnimMaterialPropertyAction", "Yoyo",
           Step("UIAnimMaterialPropertyAction", R"("Direction": "OutTo", "Properties": [
                 {"PropertyName": "_TopColor", "Type": "Color", "Color": "#6FC8FFFF"}, {"PropertyName": "_BottomColor", "Type": "Color", "Color": "#FF6FA8FF"}])"),
           R"({"name": "Piece", "rect": {"sizeDelta": [400, 100]}, "components": [{"type": "Image", "fields": {"material": "TwoColoursMaterial"}}]})"),
       Endless(
           "FlowMotionStep", "Yoyo",
           R"({"type": "FlowMotionStep", "fields": {"Target": "@Piece", "UIAnimScaleAction": {"Enabled": true, "Direction": "OutTo", "Scale": [0.5, 0.5, 1]},
                 "UIAnimMoveRelativeAction": {"Enabled": true, "Direction": "OutTo", "Movement": [340, 0, 0]}}})",
           kPiece),
       Endless("RichText_TextColorCustomAction", "Yoyo", Custom("Piece"), kWords),
       Endless("ResizeLayoutElementCustomAction", "Yoyo", Custom("Row/Piece"), kRow),
       Endless("SetParentCustomAction", "Restart",
               Concat(Custom("ToLeft", 0.1f), ",", Custom("Left"), ",", Custom("ToRight", 0.1f), ",", Custom("Right")),
               kWheels),
       Endless("LerpFunctionCustomAction", "Yoyo", Custom("Piece"), TextOf("LerpFunctionCustomAction")),
       Endless("TriggerActionCustomAction", "Restart", Custom("Piece"), TextOf("TriggerActionCustomAction")),
       {"FlowMotionStore", Concat(R"("components": [{"type": "FlowMotionStore", "fields": {"Steps": [
            {"type": "FlowMotionStep", "fields": {"Target": "@Piece", "Duration": 0.6, "UIAnimRotateAction": {"Enabled": true, "Direction": "OutTo", "Rotation": [0, 0, 90]}}},
            {"type": "FlowMotionStep", "fields": {"Target": "@Piece", "Duration": 0.6, "UIAnimScaleAction": {"Enabled": true, "Direction": "OutTo", "Scale": [0.5, 0.5, 1]}}}]}},
          {"type": "FlowMotion", "fields": {"Settings": {"Caching": "WithActivation", "Activation": "Never", "LoopSettings": {"Enabled": true, "LoopType": "Yoyo", "LoopCount": -1}}}}],
          "children": [)",
                                  kPiece, "]")}},
      /*height=*/140);
  auto* progress = PartOf<SwayText>(*FindInChildren(page, "LerpFunctionCustomAction"), "Piece");
  progress->GetComponent<LerpFunctionCustomAction>()->Setup(
      {progress, [progress](float share) { progress->SetText(Concat(std::lround(share * 100), " %")); }});
  auto* calls = PartOf<SwayText>(*FindInChildren(page, "TriggerActionCustomAction"), "Piece");
  calls->GetComponent<TriggerActionCustomAction>()->Action = {
      calls, [calls] { calls->SetText(calls->Text().empty() ? "Called" : "Called again"); }};
  auto* stored = PartOf<FlowMotion>(page, "FlowMotionStore");
  stored->Steps = stored->GetComponent<FlowMotionStore>()->Steps;
  stored->PlayFromStart();

  auto pieceOf = [&page](const char* exhibit) { return FindInChildren(*FindInChildren(page, exhibit), "Piece"); };
  stage.Expect(
      "the piece flies in a curve",
      [piece = As<RectTransform>(pieceOf("CurveMoveAction")->Transform())] {
        return piece->AnchoredPosition().y > 30 && piece->AnchoredPosition().x > -100;
      },
      /*withinSeconds=*/0.7f);
  stage.Expect("the sparks fly", [sparks = pieceOf("UIAnimParticleAction")->GetComponent<ParticleSystem>()] {
    return sparks->IsAlive();
  });
  stage.Expect(
      "the clip plays", [piece = pieceOf("UIAnimAnimationAction")->Transform()] { return piece->LocalScale().y != 1; },
      /*withinSeconds=*/0.2f);
  stage.Expect("the stored steps run", [piece = pieceOf("FlowMotionStore")->Transform()] {
    return piece->LocalRotation().EulerAngles().z > 0;
  });
  stage.Expect(
      "the strip and the text have changed their colours",
      [strip = pieceOf("UIAnimMaterialPropertyAction")->GetComponent<Image>(),
       words = pieceOf("RichText_TextColorCustomAction")->GetComponent<Graphic>()] {
        return strip->MaterialForRendering()->values.Get<Color>(Property("_TopColor")).r < 0.5f &&
               words->Tint().g < 0.5f;
      },
      /*withinSeconds=*/0.7f);
  stage.Expect(
      "the piece has changed the wheel",
      [piece = pieceOf("SetParentCustomAction")->Transform()] { return piece->Parent()->Name() == "Right"; },
      /*withinSeconds=*/0.7f);
  stage.Step("the animation with the function is played again",
             [motion = PartOf<FlowMotion>(page, "TriggerActionCustomAction")] {
               motion->RestoreToOriginalState();
               motion->PlayFromStart();
             });
  stage.Expect("it calls the function again", [=] { return calls->Text() == "Called again"; }, /*withinSeconds=*/0.1f);
});

}  // namespace lumaro
