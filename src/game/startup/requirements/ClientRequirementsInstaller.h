#pragma once
#include "logic/requirements/Requirements.h"

namespace lumaro {

// Teaches the rules the conditions that only the game can judge: what is on the screen, the language, the device.
// To add one: its handle, a logic::RequirementItemHandle with the services it needs, and its line in OnInjected.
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
