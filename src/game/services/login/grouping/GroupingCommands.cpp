#include "game/services/login/grouping/GroupingCommands.h"

namespace lumaro {

void GetGooglePlayGroupingPersona_Command::Execute(const GetGooglePlayGroupingPersona_Event& event) {
  resultCallback = event.ResultCallback;
  SendRequest(New<vantor::commands::GetGooglePlayGroupingPersona_Req>());
}

void GetGooglePlayGroupingPersona_Command::HandleResponse(
    const vantor::commands::GetGooglePlayGroupingPersona_Resp& resp) {
  if (resultCallback) resultCallback(resp);
}

void SetGooglePlayGroupingToken_Command::Execute(const SetGooglePlayGroupingToken_Event& event) {
  auto request = New<vantor::commands::SetGooglePlayGroupingToken_Req>();
  request->token = event.token;
  SendRequest(request);
}

}  // namespace lumaro
