#include "game/frontend/tutorials/questionnaire/ShowQuestionnaireActionRunner.h"

#include "game/frontend/tutorials/questionnaire/QuestionnaireController.h"
#include "model/config/ads.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

Task<> ShowQuestionnaireActionRunner::RunAction(Ptr<Action> action, Ref<ActionRequest>) {
  if (gameConfig->VideoAdsSettings && gameConfig->VideoAdsSettings->forceEarlyConsent)
    Logger::LogCh("VideoAds", "Force early ATT consent");
  return questionnaireController->Show(action->questionnaire());
}

}  // namespace lumaro
