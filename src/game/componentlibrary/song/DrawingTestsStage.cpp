#include "art/SongArt.h"
#include "engine/assets/SceneManager.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/componentlibrary/debug/PBRDebugModeToggle.h"
#include "game/componentlibrary/song/PostEffects.h"
#include "game/componentlibrary/song/RenderTestScene.h"
#include "game/componentlibrary/testing/SceneExhibits.h"
#include "game/graphics/GlobalShaderDefines.h"

namespace lumaro {

// Provides a round face. `smile` is positive for a happy mouth, and `frown` for angry eyebrows.
static void ProvideFace(const char* name, float smile, float frown) {
  constexpr int kSide = 160;
  const Ref<Texture2D> picture = Texture2D::Create(kSide, kSide);
  auto along = [](int pixel) { return (static_cast<float>(pixel) + 0.5f) * 2 / kSide - 1; };
  for (int row = 0; row < kSide; ++row)
    for (int column = 0; column < kSide; ++column) {
      const Vec2 at{std::abs(along(column)), along(row)};  // both halves are alike
      const bool isEye = (at - Vec2{0.35f, 0.2f}).Length() < 0.1f;
      const bool isMouth = at.x < 0.5f && std::abs(at.y + 0.45f - smile * (at.x * at.x - 0.1f)) < 0.05f;
      const bool isBrow = frown > 0 && std::abs(at.x - 0.35f) < 0.2f && std::abs(at.y - 0.25f - frown * at.x) < 0.05f;
      const Color color = isEye || isMouth || isBrow ? Color{0, 0, 0, 1} : light::kLamp;
      picture->Pixels()[static_cast<std::size_t>(row * kSide + column)] = at.Length() < 1 ? Packed(color) : 0;
    }
  picture->Apply();
  Resources::Provide(name, Sprite::Create(picture, {0, 0, kSide, kSide}));
}

static const AddStage drawingTests("drawing tests for templates", [](Stage& stage) {
  ProvideSongArt();
  PrepareScenes();
  ProvideFace("stages/Calm", 0, 0);
  ProvideFace("stages/Happy", 1.5f, 0);
  ProvideFace("stages/Sad", -1.5f, 0);
  ProvideFace("stages/Angry", -1, 0.6f);
  const std::string tower =
      R"({"name": "Tower", "transform": {"rotation": [0, 30, 0]}, "children": [{"use": "stages/Box", "transform": {"position": [0, -1, 0], "scale": [2, 1, 2]}},
        {"use": "stages/Box", "transform": {"scale": [1.4, 1, 1.4]}}, {"use": "stages/Box", "transform": {"position": [0, 1, 0], "scale": [0.8, 1, 0.8]}}]})";
  const std::string ball =
      R"({"name": "Ball", "children": [{"use": "stages/Ball", "transform": {"scale": [3, 3, 3]}}]})";
  ObjectTemplate::Provide(
      "stages/Variants",
      Concat(R"({"rect": {}, )", InScene(Concat(tower, ", ", ball, R"(, {"name": "Gate", "children": [
        {"use": "stages/Box", "transform": {"position": [-1, -0.5, 0], "scale": [0.7, 2, 0.7]}}, {"use": "stages/Box", "transform": {"position": [1, -0.5, 0], "scale": [0.7, 2, 0.7]}},
        {"use": "stages/Box", "transform": {"position": [0, 0.8, 0], "scale": [3, 0.6, 1]}}]})")),
             "}"));
  SceneObject& page = ShowExhibits(
      stage,
      {{"RenderTest",
        R"("components": [{"type": "RenderTest", "fields": {"scenes": ["@World/Scene/Tower", "@World/Scene/Ball", "@World/Scene/Gate"], "face": "@Face",
          "DefaultSprite": "stages/Calm", "HappySprite": "stages/Happy", "SadSprite": "stages/Sad", "AngrySprite": "stages/Angry"}}], "children": [
          {"name": "World", "use": "stages/Variants", "rect": {"anchorMin": [0, 0], "anchorMax": [1, 1], "sizeDelta": [0, 0]}},
          {"name": "Face", "rect": {"anchorMin": [1, 1], "anchorMax": [1, 1], "anchoredPosition": [-60, -60, 0], "sizeDelta": [100, 100]}, "components": [{"type": "Image"}]}])"},
       {"OverlayEffect",
        InScene(Concat(
            R"({"at": "Eye", "set": {"Camera": {"background": "#6FC8FFFF"}}, "components": [{"type": "OverlayEffect", "fields": {"Shader": "Lumaro/Overlay"}}]}, )",
            tower))},
       {"PBRDebugModeToggle", InScene(Concat(R"({"components": [{"type": "PBRDebugModeToggle"}]}, )", ball))}},
      /*height=*/320);
  auto* variants = PartOf<RenderTest>(page, "RenderTest");
  for (float slider : {0.5f, 0.0f}) {
    stage.Wait(0.1f);
    stage.Step("the slider selects the next variant", [=] { variants->ThreeDSlider = slider; });
  }
  stage.Expect("the overlay's shader is there", [] { return FindComponents<OverlayEffect>().at(0)->ChangesImage(); });

  // A long press switches the debug views on and off, and a tap shows the next one.
  const auto areOn = [] { return std::ranges::find(Shader::Keywords(), "_DEBUG") != Shader::Keywords().end(); };
  const auto shows = [](int view) { return Shader::Globals().Get<int>(ShaderDebugMode()) == view; };
  stage.Drag(stage.Canvas(), {}, /*seconds=*/2.1f);
  stage.Expect("the debug views are on", areOn, /*withinSeconds=*/0.1f);
  for (int view = 1; view <= pbr::kDebugModes; ++view) {
    stage.Tap(stage.Canvas());
    stage.Expect(Concat("view ", view % pbr::kDebugModes), [=] { return shows(view % pbr::kDebugModes); }, 0.1f);
  }
  stage.Drag(stage.Canvas(), {}, /*seconds=*/2.1f);
  stage.Expect("the debug views are off", [=] { return !areOn() && shows(0); }, /*withinSeconds=*/0.1f);
});

}  // namespace lumaro
