#include "game/rhythmgame/visuals/elements/RhythmGameTextElement.h"

#include "game/text/SwayText3D.h"

namespace lumaro {

void RhythmGameTextElement::Initialise(float pixelsPerUnit) {
  text->SetFontSize(defaultFontSize * defaultPixelsPerUnit / pixelsPerUnit);
  text->Placement()->SetLocalRotation(Quat::Euler({90, 0, 0}));
  text->GetComponent<MeshRenderer>()->SetSharedMaterial(
      rhythmGameMaterialProvider->GetMaterial(RhythmGameMaterialType::TrackPerfectTextBendy));
  RefreshColor();
}

void RhythmGameTextElement::SetTint(Color value) {
  tint = value;
  RefreshColor();
}

void RhythmGameTextElement::SetAlpha(float value) {
  alpha = value;
  RefreshColor();
}

void RhythmGameTextElement::RefreshColor() { text->SetTint({tint.r, tint.g, tint.b, tint.a * alpha}); }

}  // namespace lumaro
