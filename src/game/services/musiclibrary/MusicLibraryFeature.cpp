/*
 * Registers the parts of the music library in the session's container. The two token events are
 * tied to the commands that carry them out, while the status signals and the services are bound as
 * they are.
 */
#include "game/services/musiclibrary/MusicLibraryFeature.h"

#include "core/injection/SignalCommand.h"
#include "game/services/musiclibrary/MusicKitController.h"
#include "game/services/musiclibrary/MusicKitDeveloperTokenProvider.h"
#include "game/services/musiclibrary/MusicKitNativeInterface.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "game/services/musiclibrary/MusicKitTokenCommands.h"

namespace lumaro {

using namespace musickit;

void MusicLibraryFeature::BindSession(DiContainer& session) {
  BindCommand<Signal<GetMusicKitDeveloperTokenEvent>, GetMusicKitDeveloperToken_Command>(session);
  BindCommand<Signal<GetMusicKitExtensionCodeAuthenticationEvent>, GetMusicKitExtensionCodeAuthentication_Command>(
      session);
  // MusicKitStatus injects both signals, and also the native interface and the authentication
  // status bound below.
  session.Bind<Signal<MusicKitStatusChangedEvent>>();
  session.Bind<Signal<MusicKitLikedSongsStatusChangedEvent>>();
  session.Bind<MusicKitController>();
  session.Bind<MusicKitNativeInterface>();
  session.Bind<MusicKitStatus>();
  session.Bind<MusicLibraryAuthenticationStatus>();
  session.Bind<MusicKitDeveloperTokenProvider>();
}

}  // namespace lumaro
