#pragma once
#include "game/devtools/console/MenuEntries.h"

namespace lumaro {

class VantorFeatureScaling;

// The menu folder "Graphics": overrides what the device's quality level says. The device keeps them.
class GraphicsEntries final : public MenuEntries {
 public:
  void OnInjected() override;

 private:
  template <class T> void Add(std::string_view name, void (VantorFeatureScaling::*set)(T),
                              T (VantorFeatureScaling::*get)() const);
  void AddSwitch(std::string_view name, void (VantorFeatureScaling::*set)(bool),
                 bool (VantorFeatureScaling::*get)() const);
  void NextResolution();  // after the finest comes the coarsest

  Inject<VantorFeatureScaling> scaling;
};

}  // namespace lumaro
