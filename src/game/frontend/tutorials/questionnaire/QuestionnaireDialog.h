#pragma once
#include "game/ui/screens/UIDialog.h"
#include "model/config/onboarding.h"

namespace lumaro {

class QuestionnaireController;
class QuestionnaireVisual;
class SwayText;

// Asks the questions of a questionnaire one after another. Each instance is used once. It calls back exactly once,
// however it closes.
class QuestionnaireDialog : public UIDialog {
 public:
  virtual void Setup(const Ptr<config::QuestionnaireTemplate>& questionnaire, Callback<> whenComplete);

  void OnInjected() override;

 protected:
  using Question = Ptr<config::QuestionnaireQuestionTemplate>;
  static constexpr const char* kQuestionLock = "QuestionnaireDialog";

  virtual void HandleAnswerSelected(config::QuestionnaireAnswerTemplate* answer, int stackedCount);
  virtual void OnAllQuestionsAnswered() { Complete(); }
  void Complete();  // calls back and closes the dialog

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

  Ref<SwayText> titleLabel;  // can be null
  std::vector<Ref<QuestionnaireVisual>> visuals;

  Callback<> onComplete;

 public:
  using Authored = Fields<UIDialog, &QuestionnaireDialog::titleLabel, &QuestionnaireDialog::visuals>;
};

}  // namespace lumaro
