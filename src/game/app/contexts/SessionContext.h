#pragma once
#include "game/app/contexts/DiContext.h"

namespace lumaro {

// One session: the player's profile and every system that works on it.
class SessionContext final : public DiContext {
 public:
  static inline Static<Ref<SessionContext>> Current;  // whoever ends the session clears it
  static bool Exists() { return bool(*Current); }
  // An error while there is one. Without a parent, it stands below the login, if there is one, else below the app.
  static SessionContext& Create(const Ref<IDiInstaller>& preInstaller);
  static SessionContext& Create(const Ref<IDiInstaller>& preInstaller, DiContainer* parent);
  static DiEngineContainer* CurrentContainer();  // an error without a session
  void OnCreated() override;

 protected:
  void InstallInstallers() override;
};

// For a context in a scene that stands below the session.
class SessionContextAsParent final : public ParentDiContainerResource {
 public:
  DiContainer* GetParentContainer() override { return SessionContext::CurrentContainer(); }
};

}  // namespace lumaro
