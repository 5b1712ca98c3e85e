#pragma once
#include "logic/platform/IVexorGameSetup.h"

namespace lumaro::logic {

// Binds all systems of the rules, with one line for each. Every context has its own systems for its profile.
class VexorDiBindingsInstaller final : public Object, public IVexorDiBindingsRegistra {
 public:
  void Register(DiContainer& container, VexorContext& context) override;
};

}  // namespace lumaro::logic
