#include "game/ui/motion/widgets/FlowTransition.h"
#include "game/ui/motion/widgets/MotionWidgetsForTests.h"

namespace lumaro {

enum class Weather { Sun, Rain, Snow };
class WeatherState final : public TypedFlowMultiToggle<Weather> {
 public:
  using Authored = Fields<TypedFlowMultiToggle<Weather>>;
};

TEST_F(MotionWidgetsTest, ObjectsAreSeenWhileAnyStateWantsThem) {
  auto* toggle = Author<FlowMultiToggle>("FlowMultiToggle", R"("states": [
    {"name": "first", "activeWhileOn": ["@A", "@B"], "activeWhileOff": ["@C"]}, {"name": "second", "isOn": true, "activeWhileOn": ["@B"]}])");
  EXPECT_EQ(SeenAfter(0), "BC");
  toggle->SetStateActive("first", true);
  EXPECT_EQ(Seen(), "AB");
  toggle->SetStateActive("second", false);
  EXPECT_EQ(Seen(), "AB");
  toggle->SetStateActive("third", true);
  EXPECT_FALSE(toggle->GetStateActive("third"));
  widget->SetActive(false);
  toggle->SetStateActive(0, false);
  EXPECT_EQ(Seen(), "C") << "also while nobody sees it";
  toggle->GetState("second")->SetIsOn(true);
  EXPECT_EQ(Seen(), "BC");
  widget->SetActive(true);
  EXPECT_EQ(SeenAfter(0), "BC");
}

TEST_F(MotionWidgetsTest, BothLooksAreSeenWhileAStateChanges) {
  const struct {
    const char *fields, *changing, *changed;
  } cases[] = {{R"("sequencer": "@M")", "AB", "A"},
               {R"("sequencer": "@M", "skipForwardsAnim": true)", "A", "A"},
               {R"("sequencer": "@M", "forwardsTimeScale": 4)", "A", "A"}};
  for (auto& c : cases) {
    auto* toggle = Author<FlowMultiToggle>(
        "FlowMultiToggle",
        Concat(R"("states": [{"activeWhileOn": ["@A"], "activeWhileOff": ["@B"], )", c.fields, "}]"));
    EXPECT_EQ(SeenAfter(0), "BC");
    toggle->SetStateActive("State", true);
    EXPECT_EQ(Seen(), "ABC");
    EXPECT_EQ(SeenAfter(0.3f), std::string(c.changing) + "C") << c.fields;
    FrameLoop::Tick(0.3f);
    FrameLoop::Tick(0.3f);
    FrameLoop::Tick(0.3f);
    EXPECT_EQ(SeenAfter(0.1f), std::string(c.changed) + "C") << c.fields;
    toggle->SetStateActive("State", false);
    toggle->SetStateActive("State", true);
    FrameLoop::Tick(0.1f);
    EXPECT_EQ(SeenAfter(0.1f), "AC") << "it had not come far";
  }
}

TEST_F(MotionWidgetsTest, ATypedToggleHasAStateForEachName) {
  RegisterComponents<WeatherState>();
  auto* weather = Author<WeatherState>(
      "WeatherState", R"("states": [{"name": "Snow", "isOn": true, "activeWhileOn": ["@A"]}, {"name": "Fog"}])");
  EXPECT_EQ(weather->StateCount(), 3);
  EXPECT_TRUE(weather->GetStateActive(Weather::Snow) && weather->GetStateActive("Snow") &&
              !weather->GetStateActive(Weather::Sun));
  EXPECT_FALSE(weather->GetState("Fog"));
  auto* made = SceneObject::Create("made")->AddComponent<WeatherState>();
  made->SetStateActive(Weather::Rain, true);
  EXPECT_TRUE(made->GetStateActive(Weather::Rain));
}

TEST_F(MotionWidgetsTest, ATransitionShowsAndHides) {
  const struct {
    const char* kind;
    bool takesTime;
  } cases[] = {
      {R"("transitionType": "None")", false},
      {R"("transitionType": "Fade")", true},
      {R"("transitionType": "FlowMotion", "transitionIn": "@M", "transitionOut": "@N")", true},
      {R"("transitionType": "FlowMotionYoyo", "transition": "@M")", true},
      {R"("transitionType": "FlowMotion", "transitionIn": "@M")", false}};
  for (auto& [kind, takesTime] : cases) {
    auto* piece = Author<FlowTransition>("FlowTransition", kind);
    for (auto* motion : widget->GetComponentsInChildren<FlowMotion>())
      motion->Settings.Activation = UIAnimSequencerSettings::ActivationTriggers::Never;
    piece->transitionInComplete.Add(Say("in"));
    piece->transitionOutComplete.Add(Say("out"));
    for (int i = 0; i < 5; ++i) FrameLoop::Tick(0.3f);
    Told();
    piece->SetActive(true);
    EXPECT_EQ(Told(), "") << kind << ": it is there already";
    piece->SetActive(false);
    EXPECT_EQ(widget->ActiveSelf(), takesTime) << kind;
    for (int i = 0; i < 5; ++i) FrameLoop::Tick(0.3f);
    EXPECT_EQ(Told(), "out ") << kind;
    EXPECT_FALSE(widget->ActiveSelf()) << kind;
    piece->SetActive(true);
    FrameLoop::Tick(0.3f);
    Told();
    piece->SetActive(false);  // while it is still appearing
    for (int i = 0; i < 5; ++i) FrameLoop::Tick(0.3f);
    EXPECT_EQ(Told(), "out ") << kind;
    EXPECT_FALSE(widget->ActiveSelf()) << kind;
  }
}

}  // namespace lumaro
