#pragma once
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

// A picture that lies flat on the track, of any size, with rows enough to bend with it. Its borders do not stretch.
class RhythmGameSpriteElement final : public Component {
 public:
  using Needs = MeshRenderer;

  void Initialise(float pixelsPerUnit);    // once, after injection, and again after another sprite
  void Create(float width, float height);  // across and along the track, in world units, centred on the object

  const Ref<engine::Sprite>& Sprite() const { return sprite; }
  void SetSprite(const Ref<engine::Sprite>& value) { sprite = value; }
  float GetHeightForWidth(float width) const;  // 0 without a sprite
  float GetWidthForHeight(float height) const;

  Color Tint() const { return tint; }
  void SetTint(Color value);
  float Alpha() const { return alpha; }  // over the tint's own
  void SetAlpha(float value);
  void SetShown(bool shown) { Owner()->SetActive(shown); }

 private:
  void RefreshColor();

  Inject<RhythmGameMaterialProvider> rhythmGameMaterialProvider{optional};
  Ref<engine::Sprite> sprite;
  Color tint;
  float alpha = 1;
  bool forceSquareUVs = false;
  RhythmGameMaterialType materialType = RhythmGameMaterialType::None;  // None: the renderer's own
  float pixelsPerUnit = 1;
  PropertyBlock block;

 public:
  using Authored =
      Fields<Component, &RhythmGameSpriteElement::sprite, &RhythmGameSpriteElement::tint,
             &RhythmGameSpriteElement::alpha, &RhythmGameSpriteElement::forceSquareUVs,
             &RhythmGameSpriteElement::materialType>;
};

}  // namespace lumaro
