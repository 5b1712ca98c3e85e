#pragma once

#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "logic/Systems.h"
#include "model/config/onboarding.h"

namespace lumaro {

class EngineFactory;
class FlowMotion;
class QuestionnaireAnswerElement;
class SongInfoElement;
class SwayText;
class UIButton;

// Base class of the ways to show a question. The dialog chooses one by the question's visual type and id.
class QuestionnaireVisual : public UIElement {
 public:
  using Question = Ptr<config::QuestionnaireQuestionTemplate>;
  // Also receives how often the answer was selected.
  using AnswerAction = Callback<config::QuestionnaireAnswerTemplate*, int>;

  bool Shows(const config::QuestionnaireQuestionTemplate& question) const;
  void Setup(const config::QuestionnaireTemplate& questionnaire, const Question& question, AnswerAction answerAction,
             Callback<Question> nextAction);
  Task<> AnimateIn();
  Task<> AnimateOut();

  void OnInjected() override;

 protected:
  virtual void Setup() = 0;
  virtual void HandleAnswerSelected(QuestionnaireAnswerElement* element);

  Question questionTemplate;
  AnswerAction answerSelectedAction;
  Callback<Question> moveToNextQuestionAction;  // receives null after the last question

 private:
  void HandleSkip();

  Inject<EventBus> eventBus;

  config::QuestionnaireVisualType visualType = config::QuestionnaireVisualType::NA;
  std::string visualId;
  Ref<UIButton> skipButton;
  Ref<SwayText> titleLabel, progressText;
  Ref<FlowMotion> animateIn, animateOut;

 public:
  using Self = QuestionnaireVisual;
  using Authored = Fields<UIElement, &Self::visualType, &Self::visualId, &Self::skipButton, &Self::titleLabel,
                          &Self::progressText, &Self::animateIn, &Self::animateOut>;
};

// Shows one button for each answer. A tap answers the question. The answers scroll if the page has no room for all.
class BasicQuestionnaireVisual : public QuestionnaireVisual {
 public:
  void OnInjected() override;

 protected:
  void Setup() override;

  std::vector<Ref<QuestionnaireAnswerElement>> answerElements;

 private:
  Inject<EngineFactory> engineFactory;

  Ref<QuestionnaireAnswerElement> answerElementPrefab;

 public:
  using Authored = Fields<QuestionnaireVisual, &BasicQuestionnaireVisual::answerElementPrefab>;
};

// A question about the selected song. The first answer is "yes", the second "no".
class BeatmapQuestionnaireVisual final : public QuestionnaireVisual {
 protected:
  void Setup() override;

 private:
  Inject<logic::FrontendStateData> frontendStateData;

  Ref<SongInfoElement> songInfo;
  Ref<QuestionnaireAnswerElement> yesElement, noElement;

 public:
  using Self = BeatmapQuestionnaireVisual;
  using Authored = Fields<QuestionnaireVisual, &Self::songInfo, &Self::yesElement, &Self::noElement>;
};

}  // namespace lumaro
