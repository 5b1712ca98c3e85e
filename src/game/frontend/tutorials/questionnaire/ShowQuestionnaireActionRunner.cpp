#include "game/frontend/tutorials/questionnaire/ShowQuestionnaireActionRunner.h"

#include "game/frontend/tutorials/questionnaire/QuestionnaireController.h"
#include "model/config/onboarding.h"

namespace lumaro {

Task<> ShowQuestionnaireActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  return questionnaireController->Show(action->questionnaire());
}

}  // namespace lumaro
