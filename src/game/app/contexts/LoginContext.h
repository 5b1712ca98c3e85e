#pragma once
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// The context of one login. It has no runner for tasks and uses that of the app.
class LoginContext final : public DiContext {
 public:
  static inline Static<Ref<LoginContext>> Current;  // the code that ends the login sets this to null
  static bool Exists() { return bool(*Current); }
  static LoginContext& Create(const Ref<IDiInstaller>& preInstaller);  // throws an Error when there already is one
  void OnCreated() override;
};

}  // namespace lumaro
