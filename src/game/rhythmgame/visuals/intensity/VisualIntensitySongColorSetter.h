#pragma once
#include "game/rhythmgame/visuals/intensity/VisualIntensityBlend.h"

namespace lumaro {

class VisualIntensitySongColorSetter;

class IVisualIntensitySongColorSetterChangeListener {
 public:
  virtual void VisualIntensitySongColorSetterChanged(
      VisualIntensitySongColorSetter& visualIntensitySongColorSetter, Color newBaseColor, Color newDarkColor) = 0;

 protected:
  ~IVisualIntensitySongColorSetterChangeListener() = default;
};

// Fades from a default colour to the two colours of the song.
class VisualIntensitySongColorSetter final : public VisualIntensityBlend {
 public:
  // The listener is not called before the first change.
  void Setup(Color defaultColor, Color baseColor, Color darkColor, const Ref<VisualIntensityDefinition>& definition,
             IVisualIntensitySongColorSetterChangeListener* listener);

 private:
  void Apply(float percentage) override;

  Color defaultColor, baseColor, darkColor;
  Weak<IVisualIntensitySongColorSetterChangeListener> changeListener;

 public:
  using Authored = Fields<VisualIntensityBlend>;
};

}  // namespace lumaro
