#pragma once
#include "game/rhythmgame/visuals/intensity/VisualIntensityBlend.h"

namespace lumaro {

class VisualIntensityAlphaSetter;

class iVisualIntensityAlphaChangeListener {
 public:
  virtual void OnVisualIntensityAlphaChanged(
      VisualIntensityAlphaSetter* visualIntensityAlphaSetter, float newAlpha) = 0;

 protected:
  ~iVisualIntensityAlphaChangeListener() = default;
};

class VisualIntensityAlphaSetter final : public VisualIntensityBlend {
 public:
  // The listener is not called before the first change.
  void Setup(float newDefaultAlpha, float newAlternativeAlpha, const Ref<VisualIntensityDefinition>& definition,
             iVisualIntensityAlphaChangeListener* listener) {
    defaultAlpha = newDefaultAlpha;
    alternativeAlpha = newAlternativeAlpha;
    changeListener = listener;
    Begin(definition);
  }

 private:
  void Apply(float percentage) override {
    if (changeListener)
      changeListener->OnVisualIntensityAlphaChanged(
          this, defaultAlpha + (alternativeAlpha - defaultAlpha) * percentage);
  }

  float defaultAlpha = 0, alternativeAlpha = 0;
  Weak<iVisualIntensityAlphaChangeListener> changeListener;

 public:
  using Authored = Fields<VisualIntensityBlend>;
};

}  // namespace lumaro
