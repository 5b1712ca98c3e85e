#include "game/ui/Widgets.h"

#include "engine/EngineComponents.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Slider.h"
#include "game/audio/NoxAudio.h"
#include "game/text/SwayText.h"
#include "game/text/SwayTextDebugOutlineComponent.h"
#include "game/text/SwayTextURLHandler.h"
#include "game/ui/currency/CostElement.h"
#include "game/ui/currency/CostElementState.h"
#include "game/ui/currency/CurrencyElement.h"
#include "game/ui/input/UIDragRecognitionComponent.h"
#include "game/ui/input/UIInteractionComponent.h"
#include "game/ui/motion/MotionFeature.h"
#include "game/ui/screens/DialogShade.h"
#include "game/ui/screens/UIDialog.h"
#include "game/ui/screens/UIScreen.h"
#include "game/ui/widgets/AudioButton.h"
#include "game/ui/widgets/AudioToggle.h"
#include "game/ui/widgets/Backdrop.h"
#include "game/ui/widgets/BackdropFigure.h"
#include "game/ui/widgets/Cover.h"
#include "game/ui/widgets/Dial.h"
#include "game/ui/widgets/Entrance.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/FilterChip.h"
#include "game/ui/widgets/GradeLight.h"
#include "game/ui/widgets/JudgementRow.h"
#include "game/ui/widgets/KeyPicture.h"
#include "game/ui/widgets/LevelBars.h"
#include "game/ui/widgets/OwnPapers.h"
#include "game/ui/widgets/PageFrame.h"
#include "game/ui/widgets/PlayAudioAction.h"
#include "game/ui/widgets/PressLook.h"
#include "game/ui/widgets/Price.h"
#include "game/ui/widgets/ProgressBar.h"
#include "game/ui/widgets/Rooster.h"
#include "game/ui/widgets/SideLight.h"
#include "game/ui/widgets/SongRow.h"
#include "game/ui/widgets/StrikeLine.h"
#include "game/ui/widgets/Switch.h"
#include "game/ui/widgets/Tab.h"
#include "game/ui/widgets/TimeElement.h"
#include "game/ui/widgets/TimeElementState.h"
#include "game/ui/widgets/TimeLeft.h"
#include "game/ui/widgets/TypingLook.h"
#include "game/ui/widgets/UIButton.h"
#include "game/ui/widgets/Words.h"

namespace lumaro {

static Static<bool> provided;

void Widgets::Provide() {
  if (std::exchange(*provided, true)) return;
  RegisterEngineComponents();
  RegisterComponents<NoxAudio, AudioButton, AudioToggle, PlayAudioAction>();
  MotionFeature::RegisterTypes();
  RegisterComponents<DialogShade, SwayTextDebugOutlineComponent, SwayTextURLHandler>();
  RegisterComponents<SwayText, UIButton, UIButtonState, UIInteractionComponent, UIDragRecognitionComponent>();
  RegisterComponents<Surface, Icon, Words, Face, Cover, GradeLight, LevelBars, ProgressBar>();
  RegisterComponents<PressLook, Switch, FilterChip, Tab, SongRow, Entrance, TypingLook, TimeLeft, Price, StrikeLine>();
  RegisterComponents<Backdrop, BackdropFigure, KeyPicture, KeyNotes, PageFrame, SideLight, Dial, JudgementRow,
                     OwnPapers>();
  RegisterComponents<CurrencyElement, CostElement, CostElementState, TimeElement, TimeElementState, Rooster>();

  // Drafts of screens without a template also use these widgets.
  ObjectTemplate::UseInDrafts<SwayText>("widgets/LabelText", {500, 60}, "SwayText", "text");
  ObjectTemplate::UseInDrafts<UIButton>("widgets/PaperButton", {420, space::kTouch}, "Face", "text");
  ObjectTemplate::UseInDrafts<CostElement>("widgets/CostChip", {200, space::kChip}, "Face", "text");
  ObjectTemplate::UseInDrafts<TimeElement>("widgets/TimeLeftChip", {260, space::kChip}, "Face", "text");
  ObjectTemplate::UseInDrafts<Cover>("widgets/Art", {260, 260});
  ObjectTemplate::UseInDrafts<ProgressBar>("widgets/Progress", {500, 28});
  ObjectTemplate::UseInDrafts<Switch>("widgets/Switch", {148, 84});
  ObjectTemplate::UseInDrafts<Slider>("widgets/Slider", {330, 84});
  ObjectTemplate::UseInDrafts<InputField>("widgets/Field", {500, space::kTouch}, "Face", "text");
  ObjectTemplate::PutUnderDrafts<UIDialog>("widgets/OverlayPage");
  ObjectTemplate::PutUnderDrafts<UIScreen>("widgets/Ground");
}

SceneObject* Widgets::Add(std::string_view name, const Ref<Transform>& parent) {
  Provide();
  std::vector<TemplateProblem> problems;
  const SceneObject* original = ObjectTemplate::FindToClone(Concat("widgets/", name), problems);
  for (const TemplateProblem& problem : problems)
    Logger::WarnCh("UI", Concat(problem.file, ":", problem.line, ": ", problem.message));
  if (!original) throw InvalidOperationError(Concat("No widget is called '", name, "'"));
  return Instantiate(*original, parent);
}

SceneObject* Widgets::Add(std::string_view name, const Ref<Transform>& parent, std::string_view text) {
  return Add(name, parent, text, Sign::None);
}

SceneObject* Widgets::Add(std::string_view name, const Ref<Transform>& parent, std::string_view text, Sign sign) {
  SceneObject* widget = Add(name, parent);
  if (auto* face = widget->GetComponent<Face>()) {
    face->SetText(text);
    if (sign != Sign::None) face->SetSign(sign);
  } else if (auto* label = widget->GetComponent<Label>()) {
    label->SetText(text);
  } else {
    throw InvalidOperationError(Concat("The widget '", name, "' shows no text"));
  }
  return widget;
}

}  // namespace lumaro
