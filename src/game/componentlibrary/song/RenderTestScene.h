#pragma once
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/render/Sprite.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"

namespace lumaro {

// Controls a scene in which artists test drawing. A slider selects one of its variants, and a face changes its
// expression.
class RenderTest final : public Component {
 public:
  float ThreeDSlider = 1;  // 1: the first variant; 0: the last one
  void OnLateUpdate() override;

 private:
  void SetWeights(int shapeOfA, int shapeOfOthers, const Ref<Sprite>& sprite);  // -1: no shape

  std::vector<Ref<SceneObject>> scenes;
  Ref<SkinnedMeshRenderer> blendshapeA, blendshapeB, blendshapeC;
  Ref<Image> face;
  Ref<Sprite> DefaultSprite, HappySprite, SadSprite, AngrySprite;
  float emotionTimer = 0;  // increases by 1 for each expression

 public:
  using Authored =
      Fields<Component, &RenderTest::ThreeDSlider, &RenderTest::scenes, &RenderTest::blendshapeA,
             &RenderTest::blendshapeB, &RenderTest::blendshapeC, &RenderTest::face, &RenderTest::DefaultSprite,
             &RenderTest::HappySprite, &RenderTest::SadSprite, &RenderTest::AngrySprite>;
};

// Notes of the artists: which sprites of the visualiser were replaced by which.
class VisualizerAssetMigrator final : public Component {
 public:
  struct AssetToMigrate {
    Ref<Sprite> From, To;
    float ScaleAdjustment = 1;
    using Authored = Fields<void, &AssetToMigrate::From, &AssetToMigrate::To, &AssetToMigrate::ScaleAdjustment>;
  };
  std::vector<AssetToMigrate> assets;
  using Authored = Fields<Component, &VisualizerAssetMigrator::assets>;
};

}  // namespace lumaro
