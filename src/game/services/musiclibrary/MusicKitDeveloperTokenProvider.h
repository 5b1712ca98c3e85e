#pragma once
#include "core/tasks/Waiting.h"
#include "game/services/musiclibrary/MusicKitResults.h"
#include "model/vantor.commands.fwd.h"

namespace lumaro::logic {
class IVexorTime;
}

namespace lumaro::musickit {

struct GetMusicKitDeveloperTokenEvent;

// The token that opens the music service's web API. It comes from the game server, and is kept until it expires.
// All who ask while a request is under way get its answer.
class MusicKitDeveloperTokenProvider final : public Object {
 public:
  Task<MusicKitTokenData> RequestDeveloperToken();  // an empty token when the server gives none
  void ForgetDeveloperToken() { developerTokenData.reset(); }

 private:
  void GetMusicKitDeveloperTokenComplete(const Ptr<vantor::commands::GetMusicKitDeveloperToken_Resp>& response);

  Inject<Signal<GetMusicKitDeveloperTokenEvent>> developerTokenDispatcher;
  Inject<logic::IVexorTime> vexorTime;

  std::optional<MusicKitTokenData> developerTokenData;
  std::optional<Completion<MusicKitTokenData>> request;  // none: no request is under way
};

}  // namespace lumaro::musickit
