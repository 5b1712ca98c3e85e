#pragma once
#include "game/services/comms/SignalCommsCommand.h"
#include "model/vantor.commands/session.h"

namespace lumaro {

struct GetGooglePlayGroupingPersona_Event {
  Callback<const vantor::commands::GetGooglePlayGroupingPersona_Resp&> ResultCallback;
};
struct SetGooglePlayGroupingToken_Event {
  std::string token;
};

// Requests the player's name at the grouping service from the server.
class GetGooglePlayGroupingPersona_Command final
    : public SignalCommsCommand<GetGooglePlayGroupingPersona_Event, vantor::commands::GetGooglePlayGroupingPersona_Req,
                                vantor::commands::GetGooglePlayGroupingPersona_Resp> {
 public:
  void Execute(const GetGooglePlayGroupingPersona_Event& event) override;

 private:
  vantor::commands::RpcType GetRpcType() const override {
    return vantor::commands::RpcType::GetGooglePlayGroupingPersona;
  }
  void PopulateMocked(const vantor::commands::GetGooglePlayGroupingPersona_Req&,
                      vantor::commands::GetGooglePlayGroupingPersona_Resp& resp) override {
    resp.persona = "mocked-persona";
  }
  void HandleResponse(const vantor::commands::GetGooglePlayGroupingPersona_Resp& resp) override;

  Callback<const vantor::commands::GetGooglePlayGroupingPersona_Resp&> resultCallback;
};

// Sends the token of the grouping service to the server.
class SetGooglePlayGroupingToken_Command final
    : public SignalCommsCommand<SetGooglePlayGroupingToken_Event, vantor::commands::SetGooglePlayGroupingToken_Req,
                                vantor::commands::SetGooglePlayGroupingToken_Resp> {
 public:
  void Execute(const SetGooglePlayGroupingToken_Event& event) override;

 private:
  vantor::commands::RpcType GetRpcType() const override {
    return vantor::commands::RpcType::SetGooglePlayGroupingToken;
  }
  void PopulateMocked(const vantor::commands::SetGooglePlayGroupingToken_Req&,
                      vantor::commands::SetGooglePlayGroupingToken_Resp&) override {}
};

}  // namespace lumaro
