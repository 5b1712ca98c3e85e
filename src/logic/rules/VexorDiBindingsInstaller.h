#pragma once
#include "logic/platform/IVexorGameSetup.h"

namespace lumaro::logic {

// Every system of the rules, a line each. They are made anew for every context: one profile, one set of systems.
class VexorDiBindingsInstaller final : public Object, public IVexorDiBindingsRegistra {
 public:
  void Register(DiContainer& container, VexorContext& context) override;
};

}  // namespace lumaro::logic
