#include "game/robot/careless/ServerControls.h"

#include "core/text/Utf16.h"
#include "data/DrovikJson.h"
#include "engine/app/WebRequest.h"
#include "engine/loop/FrameLoop.h"
#include "game/app/contexts/DiEngineContainer.h"
#include "game/app/contexts/SessionContext.h"
#include "logic/platform/VexorLegacyClient.h"

namespace lumaro {

void ServerControls::CutNextCall(std::string_view how) const {
  if (const auto complaint = Use(Concat("cut?how=", how))) throw Error(*complaint);
}

void ServerControls::CutAllCalls(std::string_view how) const {
  if (const auto complaint = Use(Concat("outage?how=", how))) throw Error(*complaint);
}

void ServerControls::CompareProfiles(const std::string& folder) const {
  const Ref<logic::VexorLegacyClient> client = SessionContext::CurrentContainer()->Resolve<logic::VexorLegacyClient>();
  const logic::VexorContext& rules = client->Context();
  const std::string ours = DrovikJson::Serialize(rules.BaseProfileTO());
  const auto theirs = Use(Concat("compare?clide=", rules.PlayerData().Clide(), "&hash=", StringHash32(ours)));
  if (!theirs) return;
  // The game continues while the server answers, so the profile may have changed.
  const bool hasChanged = DrovikJson::Serialize(rules.BaseProfileTO()) != ours;
  if (hasChanged && SessionContext::Exists()) return CompareProfiles(folder);
  WriteTextFile(folder + "/client-profile.json", ours);
  WriteTextFile(folder + "/server-profile.json", *theirs);
  throw Error(Concat("The server's profile differs from the client's: see ", folder, "/*-profile.json"));
}

std::optional<std::string> ServerControls::Use(const std::string& control) const {
  const Ref<WebRequest> request =
      WebRequest::Send(Concat("http://", address, "/control/", control), {.method = "POST"});
  while (request->result == RequestResult::InProgress) FrameLoop::Tick(0);
  if (request->result == RequestResult::Success) return std::nullopt;
  if (request->result != RequestResult::HttpError) throw Error(Concat("The server's controls: ", request->error));
  return std::string(request->body.begin(), request->body.end());
}

}  // namespace lumaro
