#include "game/frontend/tutorials/TutorialsFeature.h"

#include "game/frontend/songinfo/grades/FtueMedalDescriptionElement.h"
#include "game/frontend/tutorials/gates/FtueRequirementDisplayUi.h"
#include "game/frontend/tutorials/gates/FtueTabsBlurBackground.h"
#include "game/frontend/tutorials/popups/FtueBubbleTexts.h"
#include "game/frontend/tutorials/popups/InteractionTutorialDialog.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/frontend/tutorials/popups/UiElementVerticalTracker.h"
#include "game/frontend/tutorials/questionnaire/IntroQuestionnaireDialog.h"
#include "game/frontend/tutorials/questionnaire/MultiChoiceQuestionnaireVisual.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireAnswerElement.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireController.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireDialog.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireVisual.h"
#include "game/services/actions/FtueTriggersSystem.h"
#include "game/ui/loading/MusicPreferenceOutroLoadingScreen.h"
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
  session.Bind<QuestionnaireController>();
}

void TutorialsFeature::RegisterTypes() {
  RegisterComponents<FtueUiElement, FtueUiElementState, FtueTaggableUi>();
  RegisterComponents<BaseTutorialPopupUi, TutorialPopupBubbleUi, UiElementVerticalTracker, InteractionTutorialDialog>();
  RegisterComponents<FtueTabsBlurBackground, FtueStarRequirementDisplayUi, FtueMedalDescriptionElement>();
  RegisterComponents<QuestionnaireDialog, IntroQuestionnaireDialog, QuestionnaireAnswerElement,
                     BasicQuestionnaireVisual, MultiChoiceQuestionnaireVisual, BeatmapQuestionnaireVisual,
                     MusicPreferenceOutroLoadingScreen>();
}

}  // namespace lumaro
