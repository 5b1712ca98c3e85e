#include "game/frontend/tutorials/questionnaire/QuestionnaireDialog.h"

#include "engine/audio/AudioEngine.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireController.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireVisual.h"
#include "game/text/SwayText.h"
#include "game/ui/input/InteractionLock.h"

namespace lumaro {

static constexpr int kNoVisualForQuestion = 1000;

void QuestionnaireDialog::OnInjected() {
  UIDialog::OnInjected();
  for (const Ref<QuestionnaireVisual>& visual : visuals) visual->Owner()->SetActive(false);
}

void QuestionnaireDialog::Setup(const Ptr<config::QuestionnaireTemplate>& questionnaire, Callback<> whenComplete) {
  activeQuestionnaire = questionnaire;
  onComplete = std::move(whenComplete);
  SetDestroyOnTransitionOut(true);
  if (titleLabel) titleLabel->SetLoc(questionnaire->titleLoc());
}

Task<> QuestionnaireDialog::TransitionIn() {
  RunWhileOpen(TransitionToQuestion(activeQuestionnaire->firstQuestion()));
  return UIDialog::TransitionIn();
}

Task<> QuestionnaireDialog::TransitionToQuestion(Question question) {
  const InteractionLock lock(*eventBus, kQuestionLock);
  if (activeVisual) co_await activeVisual->AnimateOut();
  SetupQuestion(question);
  if (activeVisual) co_return co_await activeVisual->AnimateIn();

  // This question cannot be shown, so the player could not continue. The dialog closes without sending the incomplete
  // answers.
  co_await WaitUntilReady();
  Complete();
}

void QuestionnaireDialog::SetupQuestion(const Question& question) {
  if (activeVisual) std::exchange(activeVisual, nullptr)->Owner()->SetActive(false);
  activeQuestion = question;
  if (!question) return;
  const auto visual =
      std::ranges::find_if(visuals, [&](const Ref<QuestionnaireVisual>& each) { return each->Shows(*question); });
  if (visual == visuals.end()) {
    const std::string wanted = Concat(EnumName(question->visualType), ",", question->visualId);
    return Logger::ErrorCh("Ftue", kNoVisualForQuestion,
                           Concat("Questionnaire prefab [", Name(), "], has no valid visuals [", wanted, "]"));
  }
  activeVisual = *visual;
  activeVisual->Owner()->SetActive(true);
  const auto onAnswer = [this](config::QuestionnaireAnswerTemplate* answer, int stackedCount) {
    if (State() == ScreenState::Active) HandleAnswerSelected(answer, stackedCount);
  };
  activeVisual->Setup(
      *activeQuestionnaire, question, {this, onAnswer}, {this, &QuestionnaireDialog::MoveToNextQuestion});
}

void QuestionnaireDialog::HandleAnswerSelected(config::QuestionnaireAnswerTemplate* answer, int stackedCount) {
  controller->SendAnswerAnalytics(*activeQuestion, *answer, stackedCount);
}

void QuestionnaireDialog::MoveToNextQuestion(Question next) {
  if (State() != ScreenState::Active) return;
  if (next) RunWhileOpen(TransitionToQuestion(next));
  else OnAllQuestionsAnswered();
}

void QuestionnaireDialog::Complete() {
  if (const Callback<> complete = std::exchange(onComplete, {})) complete();
  Close();
}

// The back key can close the dialog before all questions have been answered.
void QuestionnaireDialog::OnTransitionOutComplete() {
  UIDialog::OnTransitionOutComplete();
  if (const Callback<> complete = std::exchange(onComplete, {})) complete();
}

}  // namespace lumaro
