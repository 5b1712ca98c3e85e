#include "engine/stage/Stage.h"
#include "engine/ui/Label.h"
#include "game/app/GameObjectUtils.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/testing/WidgetStages.h"

namespace lumaro {

// The animation of a reward: the panel appears, the stars follow one after the other, the score counts up and a lamp
// lights up.
constexpr const char* kReward =
    R"({"rect": {"sizeDelta": [916, 1000]}, "components": [{"type": "FlowMotion", "fields": {
    "Settings": {"Activation": "Never"}, "Steps": [
      {"Target": "@Sheet", "Duration": 0.35, "actions": [{"type": "UIAnimFadeAction", "fields": {"Ease": {"Ease": "OutCubic"}}},
        {"type": "UIAnimMoveRelativeAction", "fields": {"Movement": [0, -60, 0], "Ease": {"Ease": "OutCubic"}}}]},
      {"Target": "@Sheet/Stars/One", "Duration": 0.3, "actions": [{"type": "UIAnimScaleAction", "fields": {"Ease": {"Ease": "OutBack"}}}]},
      {"Target": "@Sheet/Stars/Two", "Flow": "Join", "Delay": 0.12, "Duration": 0.3, "actions": [{"type": "UIAnimScaleAction", "fields": {"Ease": {"Ease": "OutBack"}}}]},
      {"Target": "@Sheet/Stars/Three", "Flow": "Join", "Delay": 0.24, "Duration": 0.3, "actions": [{"type": "UIAnimScaleAction", "fields": {"Ease": {"Ease": "OutBack"}}}]},
      {"Target": "@Sheet/Score", "Flow": "Join", "Duration": 0.6, "actions": [{"type": "UIAnimCustomAction", "fields": {"ease": {"Ease": "OutQuart"}, "customActions": ["@Sheet/Score"]}}]},
      {"Target": "@Sheet/Go", "Duration": 0.3, "actions": [{"type": "UIAnimFadeAction"}, {"type": "UIAnimPunchAction", "fields": {"Control": "Scale", "Amount": [0.1, 0.1, 0], "Vibrato": 10}}]}]}}],
  "children": [{"name": "Sheet", "use": "widgets/Sheet", "rect": {"sizeDelta": [916, 720]}, "set": {"VerticalLayoutGroup": {"spacing": 56}}, "components": [{"type": "CanvasGroup"}], "children": [
    {"use": "widgets/TitleText", "set": {"SwayText": {"text": "Three stars", "alignment": "Center"}}},
    {"name": "Stars", "use": "widgets/Line", "set": {"HorizontalLayoutGroup": {"alignment": [0.5, 0.5], "spacing": 40}}, "children": [
      {"name": "One", "use": "widgets/StarChip", "set": {"Face": {"text": "1"}}}, {"name": "Two", "use": "widgets/StarChip", "set": {"Face": {"text": "2"}}},
      {"name": "Three", "use": "widgets/StarChip", "set": {"Face": {"text": "3"}}}]},
    {"name": "Score", "use": "widgets/HeroText", "set": {"SwayText": {"alignment": "Center"}, "Words": {"counts": true}},
      "components": [{"type": "InterpolateNumberCustomAction", "fields": {"text": "@Sheet/Score", "to": 853660}}]},
    {"name": "Go", "use": "widgets/MainButton", "set": {"Face": {"text": "Continue"}}, "components": [{"type": "CanvasGroup"}]}]}]})";

static const AddStage motion("motion", [](Stage& stage) {
  UseWidgets();
  ObjectTemplate::Provide("stages/motion", kReward);
  auto* reward = stage.Show("stages/motion")->GetComponent<FlowMotion>();
  auto score = [=] { return FindInChildren(*reward->Owner(), "Score")->GetComponent<Label>()->Text(); };
  stage.Step("reveal the reward", [=] { reward->PlayFromStart(); });
  stage.Wait(0.55f);
  stage.Expect("the stars follow each other", [=] { return reward->IsPlayingForwards(); });
  stage.Expect("the score has counted", [=] { return score() == "853,660"; }, /*withinSeconds=*/2);
  stage.Expect("all is there", [=] { return reward->IsAtEnd(); }, /*withinSeconds=*/2);
  stage.Step("take it back", [=] { reward->PlayBackwards(3); });
  stage.Expect("gone", [=] { return reward->IsAtStart(); }, /*withinSeconds=*/2);
  stage.Step("skip to its end", [=] {
    reward->PlayFromStart();
    reward->Skip();
  });
});

}  // namespace lumaro
