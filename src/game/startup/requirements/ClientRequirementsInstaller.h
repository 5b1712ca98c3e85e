#pragma once
#include "logic/requirements/Requirements.h"

namespace lumaro {

// Adds the requirements that src/logic cannot check itself, because they depend on the screen, the language or the
// device.
// To add one, write a logic::RequirementItemHandle and add a line to OnInjected.
class ClientRequirementsInstaller final : public Object {
 public:
  void OnInjected() override;

 private:
  template <class TRequirement, class THandle> void Register() {
    requirements->Register<TRequirement>(container->Create<THandle>());
  }

  Inject<DiContainer> container;
  Inject<logic::Requirements> requirements;
};

}  // namespace lumaro
