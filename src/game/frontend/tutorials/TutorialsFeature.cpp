#include "game/frontend/tutorials/TutorialsFeature.h"

#include "game/frontend/tutorials/gates/FtueMedalDescriptionElement.h"
#include "game/frontend/tutorials/gates/FtueRequirementDisplayUi.h"
#include "game/frontend/tutorials/gates/FtueTabsBlurBackground.h"
#include "game/frontend/tutorials/popups/FtueBubbleTexts.h"
#include "game/frontend/tutorials/popups/InteractionTutorialDialog.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/frontend/tutorials/popups/UiElementVerticalTracker.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/ui/tutorials/FtueTaggableUi.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/tutorials/FtueUiElements.h"

namespace lumaro {

void TutorialsFeature::BindSession(DiContainer& session) {
  session.Bind<Signal<FtueTriggerEvent>>();
  session.Bind<Signal<FtueStateInvalidatedEvent>>();
  session.Bind<FtueTriggersSystem>();
  session.Bind<FtueUiElements>();
  session.Bind<FtueTaggedUis>();
  session.Bind<FtueBubbleTexts>();
}

void TutorialsFeature::RegisterTypes() {
  RegisterComponents<FtueUiElement, FtueUiElementState, FtueTaggableUi, FtueTaggableUiElement>();
  RegisterComponents<BaseTutorialPopupUi, TutorialPopupBubbleUi, UiElementVerticalTracker, InteractionTutorialDialog>();
  RegisterComponents<FtueTabsBlurBackground, FtueMedalRequirementDisplayUi, FtueStarRequirementDisplayUi,
                     FtueMedalDescriptionElement>();
}

}  // namespace lumaro
