#pragma once
#include "core/tasks/TaskRunner.h"
#include "model/config/game.fwd.h"
#include "model/vantor.commands/session.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class Requirements;
}  // namespace lumaro::logic

namespace lumaro {

struct GetGooglePlayGroupingPersona_Event;
struct SetGooglePlayGroupingToken_Event;

// Links the player's account with the store's grouping service, once in a session. The server sends a persona, the
// platform creates a token from it, and the token is sent to the server. No other code waits for it.
// Persona and token are never logged.
class GooglePlayGroupingClientController final : public Object {
 public:
  void Initialise();
  bool IsGooglePlayGroupingEnabled() const;

 private:
  void GetGooglePlayGroupingPersonaComplete(const vantor::commands::GetGooglePlayGroupingPersona_Resp& resp);
  Task<> GetGooglePlayGroupingToken(std::string persona);
  void GetGooglePlayGroupingTokenComplete(const std::string& token);

  Inject<ICoroutineRunner> coroutineRunner;
  Inject<Signal<GetGooglePlayGroupingPersona_Event>> getGooglePlayGroupingPersonaDispatcher;
  Inject<Signal<SetGooglePlayGroupingToken_Event>> setGooglePlayGroupingTokenDispatcher;
  Inject<config::GameConfig> gameConfig;
  Inject<logic::FeatureFlags> featureFlags;
  Inject<logic::Requirements> requirements;
};

struct GroupingFeature {
  static void BindSession(DiContainer& session);
};

}  // namespace lumaro
