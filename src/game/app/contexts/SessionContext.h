#pragma once
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// The context of one session. It has the player's profile and all services that use it.
class SessionContext final : public DiContext {
 public:
  static inline Static<Ref<SessionContext>> Current;  // the code that ends the session sets this to null
  static bool Exists() { return bool(*Current); }
  // Throws an Error when there already is one. Without `parent`, the parent is the login context, or the app context
  // when there is no login.
  static SessionContext& Create(const Ref<IDiInstaller>& preInstaller);
  static SessionContext& Create(const Ref<IDiInstaller>& preInstaller, DiContainer* parent);
  static DiEngineContainer* CurrentContainer();  // throws an Error when there is no session
  void OnCreated() override;

 protected:
  void InstallInstallers() override;
};

}  // namespace lumaro
