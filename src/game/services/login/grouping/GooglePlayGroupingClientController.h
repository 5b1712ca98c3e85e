#pragma once
#include "core/tasks/TaskRunner.h"
#include "model/config.fwd.h"
#include "model/vantor.commands.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
class Requirements;
}  // namespace lumaro::logic

namespace lumaro {

struct GetGooglePlayGroupingPersona_Event;
struct SetGooglePlayGroupingToken_Event;

// Links the player's account with the store's grouping service, once in a session: the server gives a persona, the
// platform makes a token of it, and the server gets the token. Nothing in the game waits for it.
// Neither persona nor token stands in the log.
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
