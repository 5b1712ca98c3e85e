#include "game/app/contexts/DiEngineBehaviour.h"
#include "game/componentlibrary/motion/CurrencyFlyer.h"
#include "game/componentlibrary/motion/UITimers.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/text/SwayText.h"
#include "game/ui/motion/FlowMotion.h"

namespace lumaro {

namespace {

// A custom action, and an animation that plays it.
Exhibit CustomAction(std::string component, std::string_view fields, std::string_view children) {
  std::string parts = Concat(
      R"("components": [{"type": ")", component, R"(", "fields": {)", fields, R"(}},
      {"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [{"Duration": 1,
        "actions": [{"type": "UIAnimCustomAction", "fields": {"customActions": ["@."]}}]}]}}], "children": [)",
      children, "]");
  return {std::move(component), std::move(parts)};
}

constexpr const char* kNumber =
    R"({"name": "Number", "use": "widgets/HeadText", "rect": {"sizeDelta": [440, 80], "anchoredPosition": [0, 40, 0]}, "set": {"SwayText": {"alignment": "Center"}}})";
constexpr const char* kBar =
    R"({"name": "Bar", "rect": {"sizeDelta": [400, 28], "anchoredPosition": [0, -40, 0]}, "components": [{"type": "Image", "fields": {"type": "Filled", "fillMethod": "Horizontal", "color": "#FFD887FF"}},
      {"type": "ImageFillCustomAction", "fields": {"image": "@Bar"}}]})";

// A badge that beats without an end.
std::string BeatingBadge(const char* name, int x) {
  return Concat(
      R"({"name": ")", name, R"(", "use": "widgets/Medal", "rect": {"anchoredPosition": [)", x,
      R"(, 0, 0]}, "set": {"Face": {"sign": "Star"}}, "components": [
      {"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never", "LoopSettings": {"Enabled": true, "LoopCount": -1}},
        "Steps": [{"Target": "@)",
      name, R"(", "Duration": 1, "actions": [{"type": "UIAnimScaleAction", "fields": {"Scale": [0.6, 0.6, 1]}}]}]}},
      {"type": "FlowMotionUITimerSetter", "fields": {"target": "@)",
      name, R"("}}]})");
}

const AddStage levels("levels for templates", [](Stage& stage) {
  UseTexts({"leaderboards"});
  DiContainer& services = stage.Services();
  services.Bind<IDiUpdater>().FromInstance(SceneObject::Create("updater")->AddComponent<DiEngineBehaviour>());
  services.Bind<UITimers>();
  SceneObject& page = ShowExhibits(
      stage,
      {CustomAction("SetStyleValueCustomAction",
                    R"("valueFrom": 5, "valueTo": 12, "min": 5, "max": 15, "text": "@Number", "fillAction": "@Bar")",
                    Concat(kNumber, ",", kBar)),
       CustomAction("StyleLevelFillCustomAction",
                    R"("fill": "@Bar", "levelTo": 2, "fillFractionPerLevel": [0, 0.2, 0.5, 1])", kBar),
       CustomAction("RankInterpolateNumberCustomAction", R"("text": "@Number", "from": -1, "to": 3)", kNumber),
       {"FlowMotionUITimerSetter",
        Concat(R"("children": [)", BeatingBadge("Early", -110), ",", BeatingBadge("Late", 110), "]")},
       {"CurrencyFlyer",
        R"("children": [{"name": "Coin", "use": "widgets/CoinChip", "set": {"Face": {"text": "5"}}}])"}},
      /*height=*/220);
  std::vector<FlowMotion*> actions;
  for (const char* component :
       {"SetStyleValueCustomAction", "StyleLevelFillCustomAction", "RankInterpolateNumberCustomAction"})
    actions.push_back(PartOf<FlowMotion>(page, component));
  auto *early = PartOf<FlowMotion>(page, "Early"), *late = PartOf<FlowMotion>(page, "Late");
  SceneObject* counter = FindInChildren(page, "Coin");
  const Ref<SceneObject> coin = Instantiate(*counter, counter->Transform()->Parent());
  auto reads = [](FlowMotion* exhibit, const char* text) {
    return PartOf<SwayText>(*exhibit->Owner(), "Number")->Text() == text;
  };

  stage.Step("the player gets points, and one badge appears", [=] {
    for (FlowMotion* action : actions) action->PlayFromStart();
    early->PlayFromStart();
  });
  stage.Wait(0.3f);
  stage.Step("another badge appears", [=] { late->PlayFromStart(); });
  stage.Wait(0.3f);
  stage.Expect(
      "both beat together", [=] { return early->Placement()->LocalScale() == late->Placement()->LocalScale(); });
  stage.Expect(
      "7 of 10 points, and a first rank", [=] { return reads(actions[0], "7/10") && reads(actions[2], "3rd"); },
      /*withinSeconds=*/1);
  stage.Step("the coin flies", [=] {
    const Vec2 from = coin->Transform()->Position().xy();
    coin->AddComponent<CurrencyFlyer>()->Fly(from, from + Vec2{0, 300});
  });
  stage.Expect("it has arrived and is gone", [=] { return !coin; }, /*withinSeconds=*/3);
});

}  // namespace

}  // namespace lumaro
