#include "art/Effects.h"

#include "engine/assets/ObjectTemplate.h"
#include "engine/render/Material.h"
#include "engine/render/ParticleSystem.h"

namespace lumaro {

static constexpr const char* kHitFlakes = R"({"name": "HitFlakes", "components": [{"type": "ParticleSystem", "fields": {
  "materials": ["FlakesMaterial"], "loops": false, "duration": 0.1, "rate": 0, "burst": 20, "lifetime": 0.75,
  "shape": "Sphere", "shapeScale": [0.7, 0.2, 0.7], "speed": 5, "drag": 0.985, "spin": 540, "startSizeMultiplier": 0.13,
  "colorOverLife": {"colors": [{"color": "#FFF6DCFF", "time": 0}, {"color": "#FFD887FF", "time": 0.25}, {"color": "#F0A03CFF", "time": 1}],
                    "alphas": [{"alpha": 1, "time": 0}, {"alpha": 0.9, "time": 0.5}, {"alpha": 0, "time": 1}]}}}]})";

static constexpr const char* kFireEmbers =
    R"({"name": "FireEmbers", "components": [{"type": "ParticleSystem", "fields": {
  "materials": ["EmbersMaterial"], "rate": 14, "lifetime": 1.6,
  "shape": "Box", "shapeScale": [0.4, 0.1, 6], "speed": 0.9, "drag": 0.2, "spin": 200, "startSizeMultiplier": 0.16,
  "colorOverLife": {"alphas": [{"alpha": 0, "time": 0}, {"alpha": 1, "time": 0.15}, {"alpha": 0, "time": 1}]}}}]})";

std::vector<Ref<SceneObject>> MakeEffects() {
  RegisterComponents<ParticleSystem>();
  RegisterAssets<Material>();
  std::vector<Ref<SceneObject>> all;
  for (const char* text : {kHitFlakes, kFireEmbers}) {
    std::vector<TemplateProblem> problems;
    all.push_back(ObjectTemplate::Read(text, "effects", problems));
    if (!problems.empty())
      throw InvalidOperationError(Concat("An effect is not written as it should be: ", problems[0].message));
  }
  return all;
}

}  // namespace lumaro
