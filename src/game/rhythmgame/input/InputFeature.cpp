/*
 * Sets up touch input in two scopes: the source and its controller last for a session, the game's
 * own controller for a song.
 */
#include "game/rhythmgame/input/InputFeature.h"

#include "game/rhythmgame/input/GameInputController.h"
#include "game/rhythmgame/input/GameInputLogger.h"
#include "game/rhythmgame/input/InputController.h"
#include "game/rhythmgame/input/InputControllerFactory.h"
#include "game/rhythmgame/input/TouchBugDataRecorder.h"
#include "game/rhythmgame/input/iInputControllerImplementation.h"
#include "logic/features/SongFlags.h"

namespace lumaro {

void InputFeature::BindSession(DiContainer& session) {
  session.Bind<GameInputLogger>();
  // Uses a method because the factory decides on the class only when it runs.
  session.Bind<iInputControllerImplementation>().FromMethodInjected([](DiContainer& from) {
    return from.Create<InputControllerFactory>()->Create();
  });
  session.Bind<InputController>();
}

void InputFeature::BindSong(DiContainer& song) {
  song.Bind<GameInputController>();
  // Asks the parent for the flags, so nothing is resolved from the song's container while it is
  // still being bound.
  if (logic::SongFlags(*song.Parent()->Resolve<logic::FeatureFlags>()).EnableTouchBugDataLogging())
    song.Bind<TouchBugDataRecorder>();
}

}  // namespace lumaro
