#pragma once
#include "engine/audio/SoundBank.h"
#include "game/services/actions/BaseActionRunner.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

class QuestionnaireController;

// Shows a questionnaire. The action ends when it has been answered.
class ShowQuestionnaireActionRunner final : public BaseActionRunner<config::ShowQuestionnaireAction> {
  Task<> RunAction(Ptr<Action> action, Ref<ActionRequest> request) override;

  Inject<config::GameConfig> gameConfig;
  Inject<QuestionnaireController> questionnaireController;
};

}  // namespace lumaro
