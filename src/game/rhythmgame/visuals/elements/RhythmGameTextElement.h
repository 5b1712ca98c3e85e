#pragma once
#include "game/rhythmgame/visuals/RhythmGameMaterialProvider.h"

namespace lumaro {

class SwayText3D;

// A text that lies flat on the track and bends with it. Its size relative to the pictures on the track is always the
// same, whatever the width of the track is.
class RhythmGameTextElement final : public Component {
 public:
  void Initialise(float pixelsPerUnit);  // call this after the injection and for each new track

  Color Tint() const { return tint; }
  void SetTint(Color value);
  float Alpha() const { return alpha; }  // multiplied with the alpha of the tint
  void SetAlpha(float value);
  void SetShown(bool shown) { Owner()->SetActive(shown); }

 private:
  void RefreshColor();

  Inject<RhythmGameMaterialProvider> rhythmGameMaterialProvider;
  Ref<SwayText3D> text;  // a child of this object
  Color tint;
  float alpha = 1;
  // The font size for a track with this number of pixels per unit.
  float defaultFontSize = 4.5f, defaultPixelsPerUnit = 60;

 public:
  using Authored =
      Fields<Component, &RhythmGameTextElement::text, &RhythmGameTextElement::tint, &RhythmGameTextElement::alpha,
             &RhythmGameTextElement::defaultFontSize, &RhythmGameTextElement::defaultPixelsPerUnit>;
};

}  // namespace lumaro
