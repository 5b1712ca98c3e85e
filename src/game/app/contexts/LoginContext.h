#pragma once
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// One login. Its tasks run on the app's runner.
class LoginContext final : public DiContext {
 public:
  static inline Static<Ref<LoginContext>> Current;  // whoever ends the login clears it
  static bool Exists() { return bool(*Current); }
  static LoginContext& Create(const Ref<IDiInstaller>& preInstaller);  // an error while there is one
  void OnCreated() override;
};

}  // namespace lumaro
