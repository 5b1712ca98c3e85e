#pragma once
#include "core/tasks/Waiting.h"
#include "game/services/musiclibrary/MusicKitResults.h"
#include "model/vantor.commands/session.fwd.h"

namespace lumaro::logic {
class IVexorTime;
}

namespace lumaro::musickit {

struct GetMusicKitDeveloperTokenEvent;

// Gets the token for the music service's web API from the game server, and keeps it until it expires. If several
// callers ask at the same time, all of them get the answer of one request.
class MusicKitDeveloperTokenProvider final : public Object {
 public:
  Task<MusicKitTokenData> RequestDeveloperToken();  // returns an empty token if the server has none
  void ForgetDeveloperToken() { developerTokenData.reset(); }

 private:
  void GetMusicKitDeveloperTokenComplete(const Ptr<vantor::commands::GetMusicKitDeveloperToken_Resp>& response);

  Inject<Signal<GetMusicKitDeveloperTokenEvent>> developerTokenDispatcher;
  Inject<logic::IVexorTime> vexorTime;

  std::optional<MusicKitTokenData> developerTokenData;
  std::optional<Completion<MusicKitTokenData>> request;  // nullopt if no request is running
};

}  // namespace lumaro::musickit
