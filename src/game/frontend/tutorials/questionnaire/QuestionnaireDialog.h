#pragma once
#include "game/ui/screens/UIDialog.h"
#include "model/config/onboarding.h"

namespace lumaro {

class QuestionnaireController;
class QuestionnaireVisual;
class SwayText;

// Asks the questions of a questionnaire one after another. It is used once, and calls back once however it closes.
class QuestionnaireDialog : public UIDialog {
 public:
  virtual void Setup(const Ptr<config::QuestionnaireTemplate>& questionnaire, Callback<> whenComplete);

  void OnInjected() override;

 protected:
  using Question = Ptr<config::QuestionnaireQuestionTemplate>;
  static constexpr const char* kQuestionLock = "QuestionnaireDialog";

  virtual void HandleAnswerSelected(config::QuestionnaireAnswerTemplate* answer, int stackedCount);
  virtual void OnAllQuestionsAnswered() { Complete(); }
  void Complete();  // calls back, and closes

  Task<> TransitionIn() override;
  void OnTransitionOutComplete() override;

  Ptr<config::QuestionnaireTemplate> activeQuestionnaire;
  Question activeQuestion;
  Ref<QuestionnaireVisual> activeVisual;

 private:
  void SetupQuestion(const Question& question);
  void MoveToNextQuestion(Question next);
  Task<> TransitionToQuestion(Question question);

  Inject<QuestionnaireController> controller;

  Ref<SwayText> titleLabel;  // may be missing
  std::vector<Ref<QuestionnaireVisual>> visuals;

  Callback<> onComplete;

 public:
  using Authored = Fields<UIDialog, &QuestionnaireDialog::titleLabel, &QuestionnaireDialog::visuals>;
};

}  // namespace lumaro
