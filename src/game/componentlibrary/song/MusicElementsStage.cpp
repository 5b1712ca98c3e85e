#include "engine/render/Mesh.h"
#include "engine/render/MeshBuilder.h"
#include "engine/render/Sprite.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/componentlibrary/testing/PaintedCover.h"
#include "game/rhythmgame/music/IMusicEQController.h"
#include "game/rhythmgame/music/MusicFeature.h"

namespace lumaro {

namespace {

// Music that gets louder and quieter once in two seconds.
class Waves final : public Component, public IMusicEQController {
 public:
  void AddListener(int, IMusicEQChangeListener* callback) override { listeners.push_back(callback); }
  void RemoveListener(int, IMusicEQChangeListener* callback) override { std::erase(listeners, callback); }
  void SetEQShouldBeActive(bool) override {}
  void GenerateFakeData() override {}
  void OnUpdate() override {
    const float volume =
        0.5f - 0.5f * std::cos(std::numbers::pi_v<float> * static_cast<float>(FrameClock::Current().Time()));
    for (IMusicEQChangeListener* listener : listeners) listener->MusicEQChanged({&volume, 1});
  }
  using Authored = Fields<Component>;

 private:
  std::vector<IMusicEQChangeListener*> listeners;
};

// A model of a star that lies flat, and the picture of a cover.
void ProvideStarAndCover() {
  MeshBuilder builder;
  constexpr int kCorners = 10;
  builder.AddVertex(Vec3{}, {}, {0.5f, 0.5f});
  for (int i = 0; i < kCorners; ++i) {
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kCorners;
    const Vec2 at = Vec2{std::sin(angle), std::cos(angle)} * (i % 2 ? 0.5f : 1.0f);
    builder.AddVertex(Vec3{at.x, 0, at.y}, {}, (at + Vec2{1, 1}) * 0.5f);
    builder.AddTriangle(0, 1 + i, 1 + (i + 1) % kCorners);
  }
  const Ref<Mesh> star = Mesh::Create("Star");
  builder.Fill(*star);
  Resources::Provide("stages/StarModel", star);

  Resources::Provide("stages/Cover", Sprite::Create(PaintedCover(/*songId=*/7, 300, 300), {0, 0, 300, 300}));
}

}  // namespace

static const AddStage musicElements("music elements for templates", [](Stage& stage) {
  ProvideStarAndCover();
  MusicFeature::RegisterTypes();
  stage.Services().Bind<IMusicEQController>().FromInstance(SceneObject::Create("music")->AddComponent<Waves>());
  SceneObject& page = ShowExhibits(
      stage,
      {{"ScalingEqualizerElement",
        R"("components": [{"type": "ScalingEqualizerElement", "fields": {"transformToScale": "@Drum", "maxScale": [2, 2, 1]}}],
        "children": [{"name": "Drum", "use": "widgets/Medal", "set": {"Face": {"sign": "Note"}}}])"},
       {"FrequencyRotatorUIElement",
        R"("components": [{"type": "FrequencyRotatorUIElement", "fields": {"fascinatorListener": "@Record"}}],
        "children": [{"name": "Record", "use": "widgets/Medal", "set": {"Face": {"sign": "Star"}}, "components": [
          {"type": "VisualizerFrequencyRotator", "fields": {"visualiserExtraAngle": 90}}, {"type": "FrequencyRangeListener", "fields": {"visualizers": ["@Record"]}}]}])"},
       {"MeshCore",
        R"("children": [{"name": "Picture", "rect": {"sizeDelta": [270, 270]}, "components": [
          {"type": "FlowImage", "fields": {"sprite": "stages/Cover", "flowImageCore": "@Picture"}},
          {"type": "MeshCore", "fields": {"shape": {"Mesh": "stages/StarModel", "FlipX": false, "FlipY": false}}}]}])"}},
      /*height=*/320);
  auto *drum = PartOf<RectTransform>(page, "Drum"), *record = PartOf<RectTransform>(page, "Record");
  stage.Expect("the drum grows with the volume", [=] { return drum->LocalScale().x > 1.9f; }, /*withinSeconds=*/3);
  stage.Expect(
      "the record turns",
      [=] { return std::abs(std::remainder(record->LocalRotation().EulerAngles().z, 360.0f)) > 60; },
      /*withinSeconds=*/3);
});

}  // namespace lumaro
