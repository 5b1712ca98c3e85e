#pragma once
#include "engine/render/MeshRenderer.h"
#include "game/text/SwayText.h"

namespace lumaro {

// A text in the world, outside any canvas. The renderer of its object draws it, with the renderer's material, in the
// object's x-y plane. If the object has no RectTransform, it gets one and the text does not wrap.
class SwayText3D final : public SwayText {
 public:
  using Needs = MeshRenderer;
  using SwayText::SetLoc;
  void SetLoc(std::string_view tranId, const std::string& fallback);  // shows the fallback when the id has no text
  void SetFontSize(float fontSize);                                   // in tenths of a world unit
  void OnCreated() override;
  void OnLateUpdate() override;

 private:
  struct Shown {
    std::string text;
    Ref<Font> font;
    float size = 0;
    int atlasGeneration = -1;
  } shown;
  PropertyBlock block;

  void BuildMesh();

 public:
  using Authored = Fields<SwayText>;
};

}  // namespace lumaro
