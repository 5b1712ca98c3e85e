#include "game/rhythmgame/visuals/intensity/VisualIntensityColorSetter.h"

#include "core/math/Mix.h"

namespace lumaro {

void VisualIntensityColorSetter::Setup(const Colors& newColors, const Ref<VisualIntensityDefinition>& definition,
                                       IVisualIntensityColorSetterChangeListener* listener) {
  changeListener = listener;
  Begin(definition);
  UpdateColors(newColors);
}

void VisualIntensityColorSetter::UpdateColors(const Colors& newColors) {
  colors = newColors;
  ShowNewLooks();
}

void VisualIntensityColorSetter::Apply(float percentage) {
  if (!changeListener) return;
  changeListener->VisualIntensityColorSetterChanged(
      *this, Mix(colors.defaultA, colors.alternateA, percentage), Mix(colors.defaultB, colors.alternateB, percentage));
}

}  // namespace lumaro
