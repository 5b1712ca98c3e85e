#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class DeviceSettings;
struct LocalisationChangedEvent;

// Beside a SwayText: outlines its box, always or only when the text does not fit, as a debug setting of the device
// says. Blue for a box that follows its text, red for a fixed one. The game does not use it; add it to a text under
// study.
class SwayTextDebugOutlineComponent final : public Component {
 public:
  void Refresh();  // also at each change of language

  void OnStarted() override;
  void OnDestroyed() override;
  using Authored = Fields<Component>;

 private:
  Color GetLineColor();
  void AddLine(Color lineColor, Vec2 anchorMin, Vec2 anchorMax, Vec2 pivot, Vec2 sizeDelta);
  bool TestIfOverflowing();
  void Show(bool show);
  void HandleLocalisationChanged(LocalisationChangedEvent);

  Inject<DeviceSettings> deviceSettings{optional};
  Inject<Signal<LocalisationChangedEvent>> localisationChangedEvent{optional};
  std::vector<Ref<SceneObject>> lines;
};

}  // namespace lumaro
