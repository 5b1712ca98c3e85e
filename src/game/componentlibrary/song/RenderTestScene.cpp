#include "game/componentlibrary/song/RenderTestScene.h"

#include "core/time/FrameClock.h"

namespace lumaro {

static constexpr float kMoodsPerSecond = 0.35f, kWholeWeight = 100;
static constexpr int kShapes = 6;

void RenderTest::OnLateUpdate() {
  const float place = (1 - std::clamp(ThreeDSlider, 0.0f, 1.0f)) * (static_cast<float>(scenes.size()) - 1);
  for (std::size_t i = 0; i < scenes.size(); ++i) scenes[i]->SetActive(static_cast<float>(i) == std::nearbyint(place));

  emotionTimer += FrameClock::Current().DeltaTime() * kMoodsPerSecond;
  switch (static_cast<int>(emotionTimer) % 4) {
    case 0: return SetWeights(-1, -1, DefaultSprite);
    case 1: return SetWeights(3, 3, HappySprite);
    case 2: return SetWeights(4, 5, AngrySprite);
    default: return SetWeights(5, 4, SadSprite);
  }
}

void RenderTest::SetWeights(int shapeOfA, int shapeOfOthers, const Ref<Sprite>& sprite) {
  for (const auto& [renderer, shape] :
       {std::pair(blendshapeA, shapeOfA), {blendshapeB, shapeOfOthers}, {blendshapeC, shapeOfOthers}}) {
    if (!renderer) continue;
    renderer->blendShapeWeights.assign(kShapes, 0);
    if (shape >= 0) renderer->blendShapeWeights[shape] = kWholeWeight;
  }
  if (face) face->SetPicture(sprite);
}

}  // namespace lumaro
