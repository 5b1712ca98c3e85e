#pragma once
#include "engine/render/MeshRenderer.h"
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

// A picture of any size that lies flat on the track. It has enough vertices to bend with the track. Its borders are not
// stretched.
class RhythmGameSpriteElement final : public Component {
 public:
  using Needs = MeshRenderer;

  void Initialise(float pixelsPerUnit);    // call this after the injection
  void Create(float width, float height);  // in world units, centred at the object's position

  const Ref<engine::Sprite>& Sprite() const { return sprite; }
  void SetSprite(const Ref<engine::Sprite>& value);  // another size needs Initialise() and Create()
  float GetHeightForWidth(float width) const;        // 0 without a sprite
  float GetWidthForHeight(float height) const;

  Color Tint() const { return tint; }
  void SetTint(Color value);
  float Alpha() const { return alpha; }  // multiplied with the alpha of the tint
  void SetAlpha(float value);
  void SetShown(bool shown) { Owner()->SetActive(shown); }

 private:
  void RefreshColor();

  Inject<RhythmGameMaterialProvider> rhythmGameMaterialProvider{optional};
  Ref<engine::Sprite> sprite;
  Color tint;
  float alpha = 1;
  bool forceSquareUVs = false;
  RhythmGameMaterialType materialType = RhythmGameMaterialType::None;  // None: keeps the renderer's own material
  float pixelsPerUnit = 1;
  PropertyBlock block;

 public:
  using Authored =
      Fields<Component, &RhythmGameSpriteElement::sprite, &RhythmGameSpriteElement::tint,
             &RhythmGameSpriteElement::alpha, &RhythmGameSpriteElement::forceSquareUVs,
             &RhythmGameSpriteElement::materialType>;
};

}  // namespace lumaro
