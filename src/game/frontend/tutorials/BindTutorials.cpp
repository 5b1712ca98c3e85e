#include "game/frontend/tutorials/BindTutorials.h"

#include "game/frontend/tutorials/FtueTaggableUi.h"
#include "game/frontend/tutorials/FtueTriggersSystem.h"
#include "game/frontend/tutorials/FtueUiElement.h"
#include "game/frontend/tutorials/FtueUiElements.h"

namespace lumaro {

void BindTutorials(DiContainer& session) {
  session.Bind<Signal<FtueTriggerEvent>>();
  session.Bind<Signal<FtueStateInvalidatedEvent>>();
  session.Bind<FtueTriggersSystem>();
  session.Bind<FtueUiElements>();
  session.Bind<FtueTaggedUis>();
}

void RegisterTutorialComponents() { RegisterComponents<FtueUiElement, FtueUiElementState, FtueTaggableUi, FtueTaggableUiElement>(); }

}  // namespace lumaro
