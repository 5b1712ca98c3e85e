#pragma once
#include "game/rhythmgame/visuals/intensity/VisualIntensityBlend.h"

namespace lumaro {

class VisualIntensityColorSetter;

class IVisualIntensityColorSetterChangeListener {
 public:
  virtual void VisualIntensityColorSetterChanged(
      VisualIntensityColorSetter& visualIntensityColorSetter, Color newColorA, Color newColorB) = 0;

 protected:
  ~IVisualIntensityColorSetterChangeListener() = default;
};

// Fades between two pairs of colours: one for normal and one for high visual intensity.
class VisualIntensityColorSetter final : public VisualIntensityBlend {
 public:
  struct Colors {
    Color defaultA, defaultB, alternateA, alternateB;
  };
  // Calls the listener at once.
  void Setup(const Colors& colors, const Ref<VisualIntensityDefinition>& definition,
             IVisualIntensityColorSetterChangeListener* listener);
  void UpdateColors(const Colors& colors);

 private:
  void Apply(float percentage) override;

  Colors colors;
  Weak<IVisualIntensityColorSetterChangeListener> changeListener;

 public:
  using Authored = Fields<VisualIntensityBlend>;
};

}  // namespace lumaro
