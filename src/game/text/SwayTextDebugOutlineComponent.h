#pragma once
#include "engine/scene/SceneObject.h"

namespace lumaro {

class DeveloperSettings;
struct LocalisationChangedEvent;

// Draws the outline of a text's rectangle. Add it to the object of a SwayText to debug its layout; the game itself does
// not use it. A debug setting of the device decides whether every text gets an outline, or only one that does not fit.
// The outline is blue when the rectangle follows the text's size, and red when its size is fixed.
class SwayTextDebugOutlineComponent final : public Component {
 public:
  void Refresh();  // also called when the language changes

  void OnStarted() override;
  void OnDestroyed() override;
  using Authored = Fields<Component>;

 private:
  Color GetLineColor();
  void AddLine(Color lineColor, Vec2 anchorMin, Vec2 anchorMax, Vec2 pivot, Vec2 sizeDelta);
  bool TestIfOverflowing();
  void Show(bool show);
  void HandleLocalisationChanged(LocalisationChangedEvent);

  Inject<DeveloperSettings> developerSettings{optional};
  Inject<Signal<LocalisationChangedEvent>> localisationChangedEvent{optional};
  std::vector<Ref<SceneObject>> lines;
};

}  // namespace lumaro
