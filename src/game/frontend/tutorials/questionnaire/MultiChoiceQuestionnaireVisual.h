#pragma once
#include "engine/scene/Authored.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireVisual.h"

namespace lumaro {

class FlowMotion;
class FlowMultiToggle;
class QuestionnaireAnswerElement;
class SwayText;
class UIButton;

// The player selects several answers, and then continues. Where the question allows it, a second tap doubles an answer
// and a third one clears it.
class MultiChoiceQuestionnaireVisual final : public BasicQuestionnaireVisual {
 public:
  void OnInjected() override;

 protected:
  void Setup() override;
  void HandleAnswerSelected(QuestionnaireAnswerElement* element) override;

 private:
  int MinChoices() const;
  int MaxChoices() const;
  bool UnlimitedChoices() const { return MaxChoices() == -1; }
  void RandomiseRowsThenColumns();
  void UpdateAnswerCapInfo();
  void HandleContinueSelected();

  Ref<UIButton> continueButton;
  Ref<SwayText> answerCapText;
  Ref<FlowMotion> flashCapText;
  Ref<FlowMultiToggle> state;  // may be missing
  std::string NotEnoughAnswersSelectedState = "NotEnoughAnswersSelected";
  bool randomiseRowsThenColumns = false;  // for answers that stand in pairs

  struct Selection {
    Ref<QuestionnaireAnswerElement> element;
    int stackCount = 1;
  };
  std::vector<Selection> selectedAnswers;  // in the order of their first selection

 public:
  using Self = MultiChoiceQuestionnaireVisual;
  using Authored = Fields<BasicQuestionnaireVisual, &Self::continueButton, &Self::answerCapText, &Self::flashCapText,
                          &Self::state, &Self::NotEnoughAnswersSelectedState, &Self::randomiseRowsThenColumns>;
};

}  // namespace lumaro
