#pragma once
#include "game/devtools/console/MenuEntries.h"

namespace lumaro {

class VantorFeatureScaling;

// Adds entries under "Graphics" to the console's menu. They override the device's quality level. The device stores the
// overrides.
class GraphicsEntries final : public MenuEntries {
 public:
  void OnInjected() override;

 private:
  template <class T> void Add(std::string_view name, void (VantorFeatureScaling::*set)(T),
                              T (VantorFeatureScaling::*get)() const);
  void AddSwitch(std::string_view name, void (VantorFeatureScaling::*set)(bool),
                 bool (VantorFeatureScaling::*get)() const);
  void NextResolution();  // starts again with the lowest resolution after the highest

  Inject<VantorFeatureScaling> scaling;
};

}  // namespace lumaro
