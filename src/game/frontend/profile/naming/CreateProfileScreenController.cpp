#include "game/frontend/profile/naming/CreateProfileScreenController.h"

#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/vantor.commands.h"

namespace lumaro {

Task<> CreateProfileScreenController::ShowCoroutine() {
  Ref<CreateProfileScreen> screen = co_await screenManager->GetScreen<CreateProfileScreen>();
  if (screen && screen->CanEnter()) screen->Enter();
}

void CreateProfileScreenController::ProfileSetupComplete(const std::string& username, Callback<bool> successCallback) {
  auto request = New<commands::SetPlayerName_VexorRpcReq>(gameConfig->Root());
  request->name = username;
  vexorClient->Request(
      request, {this, [successCallback](const logic::VexorResponseResult& answer) {
                  successCallback(Cast<commands::SetPlayerName_VexorRpcResp>(answer.Response.get())->allowed);
                }});
}

}  // namespace lumaro
