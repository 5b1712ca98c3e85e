#pragma once
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

class SwayText3D;

// Words that lie flat on the track and bend with it. They are as large beside its pictures on a narrow track as on a
// wide one.
class RhythmGameTextElement final : public Component {
 public:
  void Initialise(float pixelsPerUnit);  // after injection, and again for another track

  Color Tint() const { return tint; }
  void SetTint(Color value);
  float Alpha() const { return alpha; }  // over the tint's own
  void SetAlpha(float value);
  void SetShown(bool shown) { Owner()->SetActive(shown); }

 private:
  void RefreshColor();

  Inject<RhythmGameMaterialProvider> rhythmGameMaterialProvider;
  Ref<SwayText3D> text;  // below this object
  Color tint;
  float alpha = 1;
  float defaultFontSize = 4.5f, defaultPixelsPerUnit = 60;  // that size on a track of that density

 public:
  using Authored =
      Fields<Component, &RhythmGameTextElement::text, &RhythmGameTextElement::tint, &RhythmGameTextElement::alpha,
             &RhythmGameTextElement::defaultFontSize, &RhythmGameTextElement::defaultPixelsPerUnit>;
};

}  // namespace lumaro
