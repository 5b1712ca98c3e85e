#pragma once
#include "engine/render/MeshRenderer.h"
#include "game/text/SwayText.h"

namespace lumaro {

// The game's text in the world, where there is no canvas: the renderer on its object draws it, with that renderer's
// material. It lies in the object's x-y plane. An object without a rectangle gets one, and the text does not wrap
// there.
class SwayText3D final : public SwayText {
 public:
  using Needs = MeshRenderer;
  using SwayText::SetLoc;
  void SetLoc(std::string_view tranId, const std::string& fallback);  // for an id that names no text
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
