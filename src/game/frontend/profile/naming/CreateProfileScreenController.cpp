#include "game/frontend/profile/naming/CreateProfileScreenController.h"

#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/platform/VexorLegacyClient.h"
#include "model/config/game.h"
#include "model/vantor.commands/profile.h"

namespace lumaro {

Task<> CreateProfileScreenController::ShowCoroutine() {
  if (std::exchange(active, true)) {
    Logger::ErrorCh("CreateProfileFlow", 0,
                    "CreateProfileScreenController.StartFlow() called while previous flow was still active.");
    co_return;
  }
  Ref<CreateProfileScreen> screen = co_await screenManager->GetScreen<CreateProfileScreen>();
  if (screen && screen->CanEnter()) screen->Enter();
  else End();
}

void CreateProfileScreenController::ProfileSetupComplete(const std::string& username, Callback<bool> successCallback) {
  auto request = New<vantor::commands::SetPlayerName_VexorRpcReq>(gameConfig->Root());
  request->name = username;
  vexorClient->Request(
      request,
      {this, [this, successCallback](const logic::VexorResponseResult& answer) {
         const bool allowed = Cast<vantor::commands::SetPlayerName_VexorRpcResp>(answer.Response.get())->allowed;
         if (allowed) ReportName();
         successCallback(allowed);
       }});
}

void CreateProfileScreenController::ReportName() {
  appAnalytics->TrackEvent(
      DynamicEvent(logic::AnalyticsNames::TutorialProgressEvent)
          .Add("tutorial_phase_name", "dialog-social+setplayername-complete")
          .Add("tutorial_phase_id", 45)
          .Add("tutorial_flow", "FTUE"));
}

}  // namespace lumaro
