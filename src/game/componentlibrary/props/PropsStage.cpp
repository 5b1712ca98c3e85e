/*
 * Builds a stage that shows the scene components at work, most of them in a small scene written as
 * JSON text. The helpers at the top make a mesh, two animation clips and the text of the objects.
 * ProvideParts stores meshes, materials and clips under the names by which the scenes ask for
 * them, so it runs before the scenes are built. Afterwards the stage goes through a row of steps,
 * and most of them are followed by a check of what the component did.
 */
#include "engine/assets/Animation.h"
#include "engine/render/Sprite.h"
#include "engine/render/Texture2D.h"
#include "game/componentlibrary/props/BSpline.h"
#include "game/componentlibrary/props/SceneDressing.h"
#include "game/componentlibrary/props/SceneMotion.h"
#include "game/componentlibrary/props/SmallComponents.h"
#include "game/componentlibrary/testing/SceneExhibits.h"

namespace lumaro {

namespace {

// Moves its object along a curve through the other objects of its scene, again and again.
class SplineTraveller final : public Component {
 public:
  // The order in the scene's text is the order along the curve.
  std::vector<Ref<Transform>> points;
  void OnUpdate() override {
    // One run takes 4 seconds. At 9 seconds, 9 / 4 = 2.25 leaves a share of 0.25.
    const float share = std::fmod(static_cast<float>(FrameClock::Current().Time()) / 4, 1.0f);
    BSpline way;
    // The curve is set up anew in each frame, so a change in `points` takes effect at once.
    way.Setup(points);
    Vec3 place;
    Quat turn;
    way.GetTransform(share, place, turn);
    Placement()->SetPosition(place);
    Placement()->SetRotation(turn);
  }
  using Authored = Fields<Component, &SplineTraveller::points>;
};

// A mesh of folded paper, one unit wide and high.
Ref<Mesh> WaveMesh() {
  // Neighbouring triangles share no vertices, because a vertex can hold just one tint. 8 * 8 cells
  // with 2 triangles of 3 corners make 384 vertices.
  constexpr int kCells = 8;
  const Ref<Mesh> mesh = Mesh::Create("Waves");
  std::vector<Vec3> vertices;
  std::vector<Vec4> tints;
  std::vector<int> triangles;
  for (int y = 0; y < kCells; ++y)
    for (int x = 0; x < kCells; ++x)
      for (bool isUpper : {false, true}) {  // each triangle has a tint of its own
        // The sine scatters the tints between -1 and 1, the range that LowPolyWavesUIElement turns
        // into colours. The same cell gets the same tint in each run.
        const float tint = std::sin(static_cast<float>(5 * x + 3 * y * y + 2 * int(isUpper)));
        // With y pointing up, both triangles list their corners clockwise, so they face the same
        // side.
        const std::array<Vec2, 3> corners =
            isUpper ? std::array<Vec2, 3>{{{0, 0}, {0, 1}, {1, 1}}} : std::array<Vec2, 3>{{{1, 1}, {1, 0}, {0, 0}}};
        for (Vec2 corner : corners) {
          triangles.push_back(static_cast<int>(vertices.size()));
          // Subtracting 0.5 puts the centre at the origin. The last corner, at (7 + 1) / 8 - 0.5,
          // lies at 0.5.
          vertices.push_back({(static_cast<float>(x) + corner.x) / kCells - 0.5f,
                              (static_cast<float>(y) + corner.y) / kCells - 0.5f, 0});
          tints.push_back({tint, tint, 0, 0});
        }
      }
  mesh->SetVertices(vertices);
  // LowPolyWavesUIElement reads the tints from channel 2.
  mesh->SetUv(2, tints);
  mesh->SetTriangles(triangles);
  return mesh;
}

// Moves an object up and down once.
Ref<AnimationClip> Jump() {
  const Ref<AnimationClip> jump = New<AnimationClip>();
  // The exhibit of TriggerChildAnimators uses this name as its trigger.
  jump->SetName("Jump");
  jump->length = 0.6f;
  // The empty path means the animated object itself and not one below it. The keys are pairs of
  // time and value: the top of 1.2 is reached after 0.3 seconds.
  jump->tracks = {{"", AnimationClip::Value::MoveY, {{{0, 0}, {0.3f, 1.2f}, {0.6f, 0}}}}};
  return jump;
}

// Nods with the head, and looks straight ahead.
Ref<AnimationClip> Nod() {
  using enum AnimationClip::Value;
  const Ref<AnimationClip> nod = New<AnimationClip>();
  nod->length = 2;
  nod->loops = true;
  // All three joints get a key for all three axes, so that the clip sets their whole rotation
  // again in each frame. LookAt takes the rotation that it finds as the animation's pose. Without
  // these tracks it would find its own turn from the frame before.
  for (const char* joint : {"bn_head", "bn_head/bn_l_eye", "bn_head/bn_r_eye"})
    for (auto turn : {TurnX, TurnY, TurnZ}) nod->tracks.push_back({joint, turn, {{{}}}});
  // The tracks were added joint by joint, so number 0 is TurnX of "bn_head". Its curve ends at the
  // value with which it starts, and the loop has no jump.
  nod->tracks[0].curve = {{{0, 0}, {1, 12}, {2, 0}}};
  return nod;
}

// Writes one object as JSON. The pieces are inserted as they are, without any escaping, so quotes
// inside them have to be valid JSON already. The caller puts the commas between several components
// or children.
std::string Prop(std::string_view name, std::string_view shape, std::string_view transform,
                 std::string_view components = {}, std::string_view children = {}) {
  return Concat(R"({"name": ")", name, R"(", "use": "stages/)", shape, R"(", "transform": {)", transform,
                R"(}, "components": [)", components, R"(], "children": [)", children, "]}");
}

// The pupil is a child of the eye, so it moves along when LookAt turns the eye.
std::string Eye(const char* name, float x) {
  return Prop(name, "Ball", Concat(R"("position": [)", x, R"(, 0.15, 0.4], "scale": [0.3, 0.3, 0.3])"), "",
              Prop("Pupil", "InkBall", R"("position": [0, 0, 0.36], "scale": [0.5, 0.5, 0.4])"));
}

// Places nine stones from x = -4 to 4, with a comma before each but the first. The scene that
// takes them needs an object called "Palette", because their tint refers to it by its path.
std::string Stones() {
  std::string stones;
  for (int i = 0; i < 9; ++i)
    stones += Concat(
        i ? "," : "",
        Prop(Concat("Stone", i), "Box", Concat(R"("position": [)", i - 4, R"(, 0, 0], "scale": [0.8, 0.8, 0.8])"),
             R"({"type": "AutoTint", "fields": {"palette": "@Scene/Palette"}})"));
  return stones;
}

// The same two objects in both places. The component hides one of them.
std::string Phone(const char* platform, float x) {
  // The paths lead through the object's own name, which is the platform's name. If the two
  // differed, the component would not find its children.
  const std::string path = Concat("@Scene/", platform);
  return Concat(
      R"({"name": ")", platform, R"(", "transform": {"position": [)", x, R"(, 0, 0]}, "components": [
      {"type": "PlatformSpecificEnv", "fields": {"editorPreviewPlatform": ")",
      platform, R"(", "iosOnly": [")", path, R"(/Ball"], "AndroidOnly": [")", path, R"(/Box"]}}],
      "children": [)",
      Prop("Ball", "Ball", R"("scale": [2, 2, 2])"), ",", Prop("Box", "Box", R"("scale": [1.6, 1.6, 1.6])"), "]}");
}

// The scenes below repeat these names as text, so a name has to be changed in both places.
void ProvideParts() {
  Resources::Provide("stages/Waves", WaveMesh());
  const Ref<Material> paper = Material::Create(Shader::Find("Lumaro/Waves"));
  // The set of papers needs at least five entries, because entry 4 is read below.
  paper->values.Set(Property("_Albedo"), PapersNamed("lagoon")[1]);
  paper->values.Set(Property("_FresnelColor"), PapersNamed("lagoon")[4]);
  Resources::Provide("stages/WavesPaper", paper);
  Resources::Provide("stages/Flakes", Material::Create(Shader::Find("Sprites/Default")));
  Resources::Provide(
      "stages/Sheet", Sprite::Create(Texture2D::Create(8, 8), {0, 0, 8, 8}, {0.5f, 0.5f}, 100, {2, 2, 2, 2}));
  Resources::Provide("stages/Jump", Jump());
  Resources::Provide("stages/Nod", Nod());
}

const AddStage props("scene components", [](Stage& stage) {
  // The scenes name components, shaders and parts as text. All of them have to be known before
  // ShowExhibits builds the scenes.
  RegisterComponents<SplineTraveller>();
  ProvideShaders();
  PrepareScenes();
  ProvideParts();
  // Storage in memory gives the sign a fixed name to show, whatever is saved on the device. It is
  // bound before the sign exists.
  const auto prefs = New<MemoryPrefsStorage>();
  prefs->SetString("CachedPlayerUsername", "Ada");
  stage.Services().Bind<IPrefsStorage>().FromInstance(prefs);
  const std::string turned = R"("scale": [1.6, 1.6, 1.6], "rotation": [20, 30, 0])";
  // Pairs each title with its content. Fields refer to other objects by "@Scene/" and the path of
  // names, and the steps below find their objects by name too, so a renamed object has to be
  // followed everywhere. The passing ball gets 600 seconds, which keeps it there until a step
  // shortens its time. The last entry is not a scene but a piece of UI, because
  // LowPolyWavesUIElement fills a rectangle.
  SceneObject& page = ShowExhibits(
      stage,
      {{"BobMotion",
        InScene(Prop("Bobbing", "LampBall", turned, R"({"type": "BobMotion", "fields": {"Height": 0.8}})"))},
       {"ConstantRotator",
        InScene(Concat(
            Prop("Turning", "Box", R"("position": [-2.5, 0, 0], "scale": [1.6, 1.6, 1.6])",
                 R"({"type": "ConstantRotator", "fields": {"RotationSpeed": [0, 90, 0]}})"),
            ",",
            Prop(
                "Rocking", "MoonBox", R"("position": [2.5, 0, 0], "scale": [1.6, 1.6, 1.6])",
                R"({"type": "ConstantRotator", "fields": {"RotationType": "BackAndForth", "RotationSpeed": [0, 0, 3], "RotationRange": [0, 0, 25]}})")))},
       {"InputRotator", InScene(Prop("ByFinger", "Box", turned, R"({"type": "InputRotator"})"))},
       {"ScaleAnimator", InScene(Prop("Growing", "Box", turned,
                                      R"({"type": "ScaleAnimator", "fields": {"Speed": 1, "scaleTo": [2, 2, 2]}})"))},
       {"LookAt",
        InScene(Concat(
            R"({"name": "Character", "transform": {"position": [-2.5, 0, 0], "rotation": [0, 180, 0]}, "components": [{"type": "LookAt", "fields": {"target": "@Scene/Moth"}},
              {"type": "Animation", "fields": {"clip": "stages/Nod", "playsOnStart": true}}], "children": [)",
            Prop("bn_head", "Ball", R"("scale": [3, 3, 3])", "",
                 Concat(Eye("bn_l_eye", -0.2f), ",", Eye("bn_r_eye", 0.2f))),
            "]},",
            Prop("Moth", "LampBall", R"("position": [3, 0, -1], "scale": [0.5, 0.5, 0.5])",
                 R"({"type": "BobMotion", "fields": {"Height": 1.4, "Speed": 3}})")))},
       {"BSpline",
        InScene(Concat(
            Prop(
                "Travelling", "LampBox", R"("scale": [0.5, 0.5, 0.8])",
                R"({"type": "SplineTraveller", "fields": {"points": ["@Scene/A", "@Scene/B", "@Scene/C", "@Scene/D"]}})"),
            ",", Prop("A", "Ball", R"("position": [-5, -1, 0], "scale": [0.3, 0.3, 0.3])"), ",",
            Prop("B", "Ball", R"("position": [-2, 1.8, 0], "scale": [0.3, 0.3, 0.3])"), ",",
            Prop("C", "Ball", R"("position": [2, -1.8, 0], "scale": [0.3, 0.3, 0.3])"), ",",
            Prop("D", "Ball", R"("position": [5, 1, 0], "scale": [0.3, 0.3, 0.3])")))},
       {"AutoTint",
        InScene(Concat(
            R"({"name": "Palette", "components": [{"type": "TintPalette", "fields": {"palette": ["#FFD887FF", "#A6D8FFFF", "#FF6A4DFF"]}}]},)",
            Stones()))},
       {"PlatformSpecificEnv", InScene(Concat(Phone("iOS", -2), ",", Phone("Android", 2)))},
       {"UISlicedSpriteAnchor",
        InScene(Concat(
            R"({"name": "Sheet", "components": [{"type": "SpriteRenderer", "fields": {"sprite": "stages/Sheet", "size": [3, 1], "tint": "#A6D8FFFF"}}], "children": [)",
            Prop(
                "Flag", "LampBall", R"("scale": [0.5, 0.5, 0.5])",
                R"({"type": "UISlicedSpriteAnchor", "fields": {"spriteToAnchorTo": "@Scene/Sheet", "verticalAnchor": "Top"}})"),
            "]}"))},
       {"TriggerChildAnimators",
        InScene(Concat(
            R"({"name": "Jumping", "components": [{"type": "TriggerChildAnimators", "fields": {"trigger": "Jump"}}], "children": [)",
            Prop("First", "Ball", R"("position": [-1, 0, 0])",
                 R"({"type": "Animation", "fields": {"clips": ["stages/Jump"]}})"),
            ",",
            Prop("Second", "Ball", R"("position": [1, 0, 0])",
                 R"({"type": "Animation", "fields": {"clips": ["stages/Jump"]}})"),
            "]}"))},
       {"TintParticle",
        InScene(
            R"({"name": "Flakes", "transform": {"position": [0, -2, 0], "rotation": [-90, 0, 0]}, "components": [{"type": "TintParticle", "fields": {"ParticleEffects": [{"system": "@Scene/Flakes", "colourBlendValue": 1}]}},
          {"type": "ParticleSystem", "fields": {"materials": ["stages/Flakes"], "shape": "Box", "shapeScale": [8, 0.1, 0.1], "startSizeMultiplier": 0.25, "speed": 2, "lifetime": 2, "rate": 30, "spin": 180}}]})")},
       {"NameText",
        InScene(R"({"name": "Sign", "transform": {"position": [-2, 0, 0]}, "components": [{"type": "NameText"}]})")},
       {"DestroyAfterSeconds",
        InScene(Concat(Prop("Passing", "Ball", R"("position": [-1.5, 0, 0], "scale": [1.6, 1.6, 1.6])",
                            R"({"type": "DestroyAfterSeconds", "fields": {"Seconds": 600}})"),
                       ",", Prop("Staying", "Ball", R"("position": [1.5, 0, 0], "scale": [1.6, 1.6, 1.6])")))},
       {"LowPolyWavesUIElement",
        R"("children": [{"rect": {"sizeDelta": [460, 160]}, "components": [
          {"type": "LowPolyWavesUIElement", "fields": {"mesh": "stages/Waves", "material": "stages/WavesPaper", "rgbScale": 1}}]}])"}},
      /*height=*/160);

  auto* sign = PartOf<NameText>(page, "Sign");
  // The scene gives the sign just a NameText, so the SwayText3D has to come along with it.
  sign->GetComponent<SwayText3D>()->SetFontSize(18);
  stage.Expect(
      "the player's name stands there, in one line",
      [=] {
        const Ref<engine::Mesh> letters = sign->GetComponent<MeshHolder>()->SharedMesh();
        // As long as the letters have no mesh, the answer is no, and the stage may ask again until
        // the second is over.
        if (sign->nameText != "Ada" || !letters || letters->Vertices().empty()) return false;
        // The distance from the lowest to the highest vertex tells one line of text from two.
        const auto [lowest, highest] = std::ranges::minmax(letters->Vertices(), {}, &Vec3::y);
        return highest.y - lowest.y < 2.5f;
      },
      /*withinSeconds=*/1);

  auto* sheet = PartOf<SpriteRenderer>(page, "Sheet");
  auto* flag = PartOf<Transform>(page, "Flag");
  stage.Step("a taller sheet", [=] { sheet->size = {3, 3}; });
  // The flag is a child of the sheet, so its place is measured from the sheet's middle. The upper
  // edge lies at half the height: 3 / 2 = 1.5, where it was 0.5 before. 1.5 has an exact binary
  // form, so == can hold.
  stage.Expect("the flag stays on its edge", [=] { return flag->LocalPosition().y == 1.5f; });

  auto* jumping = PartOf<TriggerChildAnimators>(page, "Jumping");
  stage.Step("trigger", [=] { jumping->Trigger(); });
  // The jump is near its top by then. On a straight line between the keys, the height would be 1.2
  // * 0.25 / 0.3 = 1, well above the 0.5 that is asked for. After 0.6 seconds both balls would be
  // down again.
  stage.Wait(0.25f);
  stage.Expect("both jump", [=] {
    return std::ranges::all_of(
        jumping->Placement()->Children(), [](const Transform* ball) { return ball->LocalPosition().y > 0.5f; });
  });

  auto* flakes = PartOf<TintParticle>(page, "Flakes");
  stage.Step("tint", [=] { flakes->SetColour(light::kMoonEdge); });
  stage.Expect("new flakes are blue", [=] {
    // The start colour belongs to new particles, so the check does not depend on flakes that are
    // already in the air.
    const Color color = flakes->GetComponent<ParticleSystem>()->startColor;
    return color.b > 2 * color.r;
  });
  // At a rate of 30 a second, about 30 flakes in the new colour come out in this time.
  stage.Wait(1);

  // A Ref turns false when its object is destroyed. A plain pointer, as used for the other parts,
  // could not be asked after that.
  const Ref<DestroyAfterSeconds> passing = PartOf<DestroyAfterSeconds>(page, "Passing");
  stage.Step("let it pass", [=] { passing->Seconds = 0.5f; });
  stage.Expect("it has gone", [=] { return !passing; }, /*withinSeconds=*/1);
  auto* byFinger = PartOf<InputRotator>(page, "ByFinger");
  // The drag has ended when the check runs, so the box has to be turning by its momentum.
  stage.Drag(stage.Canvas(), {200, 0});
  stage.Expect("the box turns on", [=] { return byFinger->IsRotating(); });
  stage.Wait(1);
});

}  // namespace

}  // namespace lumaro
