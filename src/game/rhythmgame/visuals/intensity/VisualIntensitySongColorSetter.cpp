#include "game/rhythmgame/visuals/intensity/VisualIntensitySongColorSetter.h"

#include "core/math/Mix.h"

namespace lumaro {

void VisualIntensitySongColorSetter::Setup(
    Color forAll, Color base, Color dark, const Ref<VisualIntensityDefinition>& definition,
    IVisualIntensitySongColorSetterChangeListener* listener) {
  defaultColor = forAll;
  baseColor = base;
  darkColor = dark;
  changeListener = listener;
  Begin(definition);
}

void VisualIntensitySongColorSetter::Apply(float percentage) {
  if (!changeListener) return;
  changeListener->VisualIntensitySongColorSetterChanged(
      *this, Mix(defaultColor, baseColor, percentage), Mix(defaultColor, darkColor, percentage));
}

}  // namespace lumaro
