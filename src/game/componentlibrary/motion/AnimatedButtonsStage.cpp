#include "art/SongArt.h"
#include "game/componentlibrary/motion/AnimSequencerWidgets.h"
#include "game/componentlibrary/testing/LibraryStages.h"
#include "game/text/SwayText.h"

namespace lumaro {

namespace {

constexpr const char* kShrinks =
    R"({"type": "UIAnimScaleAction", "fields": {"Direction": "OutTo", "Scale": [0.6, 0.6, 1]}})";
constexpr const char* kJumps = R"({"type": "UIAnimPunchAction", "fields": {"Amount": [0, 60, 0], "Vibrato": 2}})";

// A button or toggle. Its piece moves in the named state.
Exhibit Animated(std::string widget, std::string_view state, std::string_view action, float duration) {
  std::string parts = Concat(
      R"("components": [{"type": "Image", "fields": {"color": "#FFFFFF20"}}, {"type": ")", widget,
      R"(", "fields": {"states": {")", state, R"(": "@Motion"}}}], "children": [
  {"name": "Piece", "rect": {"sizeDelta": [80, 80]}, "components": [{"type": "Image", "fields": {"color": "#FFB36BFF", "catchesTouches": false}}]},
  {"name": "Says", "use": "widgets/SmallText", "rect": {"sizeDelta": [140, 60], "anchoredPosition": [140, 0, 0]}},
  {"name": "Motion", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [
    {"Target": "@Piece", "Duration": )",
      duration, R"(, "actions": [)", action, "]}]}}]}]");
  return {std::move(widget), std::move(parts)};
}

// A lamp, and the animation that lights it.
std::string Lamp(const char* name, int x, const char* color) {
  return Concat(
      R"({"name": ")", name, R"(", "rect": {"sizeDelta": [110, 110], "anchoredPosition": [)", x,
      R"(, 0, 0]}, "components": [{"type": "Image", "fields": {"sprite": "SoftDisc", "color": ")", color,
      R"("}}, {"type": "CanvasGroup"}, {"type": "FlowMotion", "fields": {"Steps": [{"Target": "@)", name,
      R"(", "Duration": 0.3, "actions": [{"type": "UIAnimScaleAction", "fields": {"Scale": [0.4, 0.4, 1]}},
      {"type": "UIAnimFadeAction", "fields": {"Alpha": 0.15}}]}]}}]})");
}

}  // namespace

static const AddStage animatedButtons("animated buttons for templates", [](Stage& stage) {
  UseTexts({});
  ProvideSongArt();
  SceneObject& page = ShowExhibits(
      stage,
      {Animated("FlowButton", "ClickHeld", kShrinks, 0.1f),
       Animated("AnimSequencerButton", "ClickReleased", kJumps, 0.5f),
       Animated("FlowToggle", "Selected", kShrinks, 0.1f),
       Animated("AnimSequencerToggle", "Pressed", kShrinks, 0.1f),
       {"AnimSequencerState",
        Concat(
            R"("components": [{"type": "AnimSequencerState", "fields": {"states": [{"name": "Stop", "isOn": true, "sequencer": "@Red"},
          {"name": "Wait", "sequencer": "@Yellow"}, {"name": "Go", "sequencer": "@Green"}]}}], "children": [)",
            Lamp("Red", -130, "#FF6F6FFF"), ",", Lamp("Yellow", 0, "#FFD887FF"), ",", Lamp("Green", 130, "#7FE0B8FF"),
            "]")}},
      /*height=*/180);
  for (auto* button : page.GetComponentsInChildren<FlowButton>())
    button->OnClick.Add({button, [says = PartOf<SwayText>(*button->Owner(), "Says")] { says->SetText("Clicked"); }});
  for (auto* toggle : page.GetComponentsInChildren<FlowToggle>())
    toggle->OnValueChanged.Add(
        {toggle, [says = PartOf<SwayText>(*toggle->Owner(), "Says")](bool on) { says->SetText(on ? "On" : "Off"); }});
  auto says = [&page](const char* widget, const char* text) {
    return [label = PartOf<SwayText>(*FindInChildren(page, widget), "Says"), text] { return label->Text() == text; };
  };

  stage.Drag(FindInChildren(page, "FlowButton"), {}, /*seconds=*/0.4f);  // a long touch
  stage.Tap(FindInChildren(page, "AnimSequencerButton"));
  stage.Expect("the click waits for the jump", says("AnimSequencerButton", ""));
  stage.Expect("it comes", says("AnimSequencerButton", "Clicked"), /*withinSeconds=*/0.6f);
  stage.Tap(FindInChildren(page, "FlowToggle"));
  stage.Expect(
      "the piece stays small while the toggle is on",
      [piece = FindInChildren(*FindInChildren(page, "FlowToggle"), "Piece")->Transform()] {
        return piece->LocalScale().x < 0.65f;
      },
      /*withinSeconds=*/0.3f);
  stage.Drag(FindInChildren(page, "AnimSequencerToggle"), {}, /*seconds=*/0.4f);
  auto* lights = PartOf<AnimSequencerState>(page, "AnimSequencerState");
  stage.Step("the light changes", [=] { lights->ShowOnly("Wait"); });
  stage.Wait(0.4f);
  stage.Step("and again", [=] { lights->ShowOnly("Go"); });
  stage.Wait(0.4f);
});

}  // namespace lumaro
