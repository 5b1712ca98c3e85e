#pragma once
#include "data/Ptr.h"
#include "engine/scene/Authored.h"
#include "game/ui/UIElement.h"
#include "model/config/onboarding.fwd.h"

namespace lumaro {

class DynamicContextImage;
class Face;
class FlowMultiToggle;
class GradientCore;
class UIButton;

// A button for one answer. It can be selected once or twice.
class QuestionnaireAnswerElement final : public UIElement {
 public:
  void Setup(config::QuestionnaireAnswerTemplate& answer, Callback<QuestionnaireAnswerElement*> whenSelected);
  void SetSelected(int stackCount);
  config::QuestionnaireAnswerTemplate& AnswerTemplate() const { return *answerTemplate; }

  void OnInjected() override;

 private:
  void SetupNextClickSound(int stackCount);

  Ref<UIButton> textButton;
  Ref<Face> face;
  Ref<FlowMultiToggle> state;        // "Selected", "Selected2"
  Ref<DynamicContextImage> artwork;  // can be null
  Ref<GradientCore> gradientCore;    // can be null

  Ptr<config::QuestionnaireAnswerTemplate> answerTemplate;
  Callback<QuestionnaireAnswerElement*> onSelected;

 public:
  using Self = QuestionnaireAnswerElement;
  using Authored = Fields<UIElement, &Self::textButton, &Self::face, &Self::state, &Self::artwork, &Self::gradientCore>;
};

}  // namespace lumaro
