/*
 * Declares the two commands that obtain music service tokens, with the events that trigger them.
 * Each event carries the callback for the result, and Execute stores the event because the answer
 * arrives later. The developer token can come from a server response, a local server or a timeout,
 * so these paths meet in Answer. The other command passes on its server response directly.
 */
#pragma once
#include "game/services/comms/SignalCommsCommand.h"
#include "logic/platform/VexorTime.h"
#include "model/vantor.commands/session.h"

namespace lumaro {
class DeveloperSettings;
}

namespace lumaro::musickit {

namespace commands = vantor::commands;

struct GetMusicKitDeveloperTokenEvent {
  // Called at most once for each event. An empty developerToken in the response means failure.
  Callback<Ptr<commands::GetMusicKitDeveloperToken_Resp>> ResultCallback;
};

// Requests the token for the music service's web API from the game server. If the server does not answer, the result is
// an empty token.
class GetMusicKitDeveloperToken_Command final
    : public SignalCommsCommand<GetMusicKitDeveloperTokenEvent, commands::GetMusicKitDeveloperToken_Req,
                                commands::GetMusicKitDeveloperToken_Resp> {
 public:
  void Execute(const GetMusicKitDeveloperTokenEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::GetMusicKitDeveloperToken; }
  void PopulateMocked(const commands::GetMusicKitDeveloperToken_Req&,
                      commands::GetMusicKitDeveloperToken_Resp& resp) override;
  // Goes through Answer, so a response that arrives after the timeout is dropped.
  void HandleResponse(const commands::GetMusicKitDeveloperToken_Resp&) override { Answer(Response); }
  Task<> GiveUpLater();
  Task<> GetDeveloperTokenFromLocalServer(std::string url);
  // Wraps a bare token in a response with an expiry, for the paths that have no server response.
  void AnswerWith(std::string token);
  void Answer(const Ptr<commands::GetMusicKitDeveloperToken_Resp>& response);

  Inject<logic::IVexorTime> vexorTime;
  Inject<ICoroutineRunner> coroutine;
  Inject<DeveloperSettings> developerSettings;
  Inject<config::GameConfig> gameConfig;
  // The request being answered. Its callback is empty once an answer was given.
  GetMusicKitDeveloperTokenEvent event;
};

struct GetMusicKitExtensionCodeAuthenticationEvent {
  Callback<Ptr<commands::GetMusicKitAuthentication_Resp>> ResultCallback;
};

// Requests a token of the music service and its date from the game server.
class GetMusicKitExtensionCodeAuthentication_Command final
    : public SignalCommsCommand<GetMusicKitExtensionCodeAuthenticationEvent, commands::GetMusicKitAuthentication_Req,
                                commands::GetMusicKitAuthentication_Resp> {
 public:
  void Execute(const GetMusicKitExtensionCodeAuthenticationEvent& event) override;

 private:
  commands::RpcType GetRpcType() const override { return commands::RpcType::GetMusicKitAuthentication; }
  void PopulateMocked(const commands::GetMusicKitAuthentication_Req&,
                      commands::GetMusicKitAuthentication_Resp& resp) override;
  void HandleResponse(const commands::GetMusicKitAuthentication_Resp&) override;

  Inject<logic::IVexorTime> vexorTime;
  // Kept from Execute until the response arrives. The callback may be empty, and the response is
  // then ignored.
  GetMusicKitExtensionCodeAuthenticationEvent event;
};

}  // namespace lumaro::musickit
