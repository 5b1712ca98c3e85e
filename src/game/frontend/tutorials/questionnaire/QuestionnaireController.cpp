#include "game/frontend/tutorials/questionnaire/QuestionnaireController.h"

#include "game/app/contexts/DiSceneContext.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireDialog.h"
#include "game/services/analytics/DynamicEvent.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/EngineFactory.h"
#include "logic/song/GameSetup.h"
#include "model/config/onboarding.h"

namespace lumaro {

Task<> QuestionnaireController::Show(Ptr<config::QuestionnaireTemplate> questionnaire) {
  if (!questionnaire || !questionnaire->prefab()) co_return;
  const auto dialog = co_await engineFactory->InstantiateOnDialogLayer<QuestionnaireDialog>(questionnaire->prefab());
  if (!dialog) co_return;
  Completion<> answered;
  dialog->Setup(questionnaire, {this, [answered]() mutable { answered.Set(); }});
  dialog->Enter();
  if (loadingScreen->Showing()) co_await loadingScreen->HideCoroutine();
  co_await answered;
}

int QuestionnaireController::IndexOf(const config::QuestionnaireQuestionTemplate& question,
                                     const config::QuestionnaireAnswerTemplate& answer) {
  for (std::size_t index = 0; index < question.answers.size(); ++index)
    if (&question.answers[index] == &answer) return int(index);
  return -1;
}

void QuestionnaireController::SendAnswerAnalytics(const config::QuestionnaireQuestionTemplate& question,
                                                  const config::QuestionnaireAnswerTemplate& answer, int stackedCount) {
  const bool stacks = question.multiChoiceSettings && question.multiChoiceSettings->numStacksPerChoice > 1;
  const std::string phaseName = stacks ? Concat(answer.analyticsAnswerId, ":", stackedCount) : answer.analyticsAnswerId;
  DynamicEvent event("tutorial.progress");
  event.Add("tutorial_flow", question.idLabel)
      .Add("tutorial_phase_id", IndexOf(question, answer))
      .Add("tutorial_phase_name", phaseName);
  const Ref<DiSceneContext> scene = *DiSceneContext::Current;
  if (const auto setup = scene ? scene->Container()->Resolve<logic::GameSetup>() : nullptr)
    event.Add("play_id", setup->PlayId);
  appAnalytics->TrackEvent(event);
}

}  // namespace lumaro
