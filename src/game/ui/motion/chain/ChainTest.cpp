#include <gtest/gtest.h>

#include "engine/EngineComponents.h"
#include "engine/app/EngineClock.h"
#include "engine/app/FrameLoop.h"
#include "engine/assets/ObjectTemplate.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Fingers.h"
#include "game/app/GameObjectUtils.h"
#include "game/componentlibrary/ComponentLibraryFeature.h"
#include "game/componentlibrary/motion/FurtherChainSteps.h"
#include "game/ui/buttons/UIButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/motion/FlowMotion.h"
#include "game/ui/motion/MotionFeature.h"
#include "game/ui/motion/chain/GameChainSteps.h"
#include "game/ui/motion/chain/MotionChainStep.h"
#include "game/ui/motion/chain/ProxyChainStep.h"

namespace lumaro {

// A chain from a template. Its steps are the objects a, b, c and so on. The log contains the start and the end of each
// step with the time. For example, "a 0.0 a. 1.0" means that a started at once and ended after one second.
class ChainTest : public testing::Test {
 protected:
  void SetUp() override {
    RegisterEngineComponents();
    MotionFeature::RegisterTypes();
    ComponentLibraryFeature::RegisterTypes();
    RegisterComponents<UIButton>();
  }

  // Creates objects with the names a, b, c and so on. Objects with capital letters are not in the chain themselves.
  void Author(const std::vector<std::string>& steps, int inChain = 99) {
    std::string children, chain;
    for (std::size_t i = 0; i < steps.size(); ++i) {
      const std::string name(1, static_cast<char>('a' + i));
      children += Concat(i ? "," : "", R"({"name": ")", name, R"(", "components": [)", steps[i], "]}");
      if (static_cast<int>(i) < inChain) chain += Concat(i ? "," : "", "\"@", name, "\"");
    }
    std::vector<TemplateProblem> problems;
    const SceneObject* text = ObjectTemplate::Read(
        Concat(
            R"({"components": [{"type": "FlowChain", "fields": {"steps": [)", chain, R"(]}}], "children": [)", children,
            R"(, {"name": "Panel", "components": [{"type": "CanvasGroup"}]},
                 {"name": "Fade", "components": [{"type": "FlowMotion", "fields": {"Settings": {"Activation": "Never"}, "Steps": [
                   {"Target": "@Panel", "actions": [{"type": "UIAnimFadeAction"}]}]}}]}]})"),
        "chain", problems);
    for (auto& problem : problems) ADD_FAILURE() << problem.message;
    chained = Instantiate(*text)->GetComponent<FlowChain>();
    for (auto* step : chained->Owner()->GetComponentsInChildren<BaseChainStep>()) {
      step->onStart.Add({log, [this, step] { Say(step->Name()); }});
      step->onFinish.Add({log, [this, step] { Say(step->Name() + "."); }});
    }
  }
  static std::string Step(std::string_view type, std::string_view fields = "") {
    return Concat(R"({"type": ")", type, R"(", "fields": {)", fields, "}}");
  }
  static std::string Wait(float seconds, std::string_view more = "") {
    return Step("WaitChainStep", Concat(R"("WaitDuration": )", seconds, more.empty() ? "" : ", ", more));
  }
  template <class T> T* Find(const char* name) { return FindInChildren(*chained->Owner(), name)->GetComponent<T>(); }

  void Say(const std::string& word) { log->text += Concat(word, " ", tenths / 10, ".", tenths % 10, " "); }
  void Frames(int count) {
    for (int i = 0; i < count; ++i) {
      ++tenths;
      FrameLoop::Tick(0.1f);
    }
  }
  std::string Played(int frames) {
    Frames(frames);
    return std::exchange(log->text, "");
  }
  void Tap() {
    Fingers::Tell(0, /*down=*/true, {});
    Frames(1);
    Fingers::Tell(0, /*down=*/false, {});
  }

  struct Log final : Object {
    std::string text;
  };
  Ref<Log> log = New<Log>();
  int tenths = 0;
  Ref<FlowChain> chained;
};

TEST_F(ChainTest, StepsPlayOneAfterAnother) {
  const struct {
    std::vector<std::string> steps;
    const char* played;
  } cases[] = {
      {{Wait(0.45f), Wait(0.25f)}, "a 0.0 a. 0.5 b 0.5 b. 0.8 "},
      {{Step("MotionChainStep", R"("animSequencer": "@Fade")"), Wait(0)}, "a 0.0 a. 1.2 b 1.2 b. 1.2 "},
      {{Step("MotionChainStep",
             R"("animSequencer": "@Fade", "continueMode": "ContinueAfterTime", "continueDelay": 0.25)"),
        Wait(0)},
       "a 0.0 a. 0.3 b 0.3 b. 0.3 "},
      {{Wait(0.45f, R"("continueMode": "ContinueAfterTime", "continueDelay": 2)")}, "a 0.0 a. 0.5 "},
      {{Step("MotionChainStep")}, "a 0.0 a. 0.0 "}};
  for (auto& c : cases) {
    Author(c.steps);
    tenths = 0;
    chained->Play();
    EXPECT_EQ(Played(30), c.played);
    EXPECT_FALSE(chained->IsPlaying());
  }
}

TEST_F(ChainTest, ATapOnlyCountsWhenItIsAwaited) {
  Author({Wait(0.25f, R"("continueMode": "ContinueOnAnyInput")"), Wait(0)});
  chained->Play();
  Tap();
  EXPECT_EQ(Played(9), "a 0.0 ");
  EXPECT_EQ(chained->ActiveStep()->GetWaitDetails(), " [Input]");
  Tap();
  EXPECT_EQ(Played(0), "a. 1.1 b 1.1 b. 1.1 ");
  chained->Play(/*skip=*/true);
  EXPECT_EQ(Played(9), "a 1.1 a. 1.4 b 1.4 b. 1.4 ") << "no step waits for the player";
  chained->Play();
  chained->Owner()->SetActive(false);
  EXPECT_FALSE(chained->IsPlaying());
}

TEST_F(ChainTest, APlayerMaySkipWhatPlays) {
  class No final : public SkipChainOverride {
   public:
    bool CanSkip() override { return false; }
    using Authored = Fields<SkipChainOverride>;
  };
  RegisterComponents<No>();
  const std::string skippable = R"("skipMode": "SkipOnAnyInput", "skipType": "FastForward", "skipSpeed": 4)";
  const struct {
    std::vector<std::string> steps;
    const char* played;
  } cases[] = {
      {{Wait(2, skippable), Wait(0.25f)}, "a 0.0 a. 0.5 b 0.5 b. 0.8 "},
      {{Wait(0.95f), Wait(0.25f)}, "a 0.0 a. 1.0 b 1.0 b. 1.3 "},
      {{Wait(0.95f, skippable + R"(, "skipChainOverride": "@a")") + "," + Step("No")}, "a 0.0 a. 1.0 "},
      {{Step("WaitForSecondsChainStep", R"("Delay": 2.05, )" + skippable)}, "a 0.0 a. 0.9 "},
      {{Step("MotionChainStep", R"("animSequencer": "@Fade", )" + skippable)}, "a 0.0 a. 0.7 "}};
  for (auto& c : cases) {
    Author(c.steps);
    tenths = 0;
    chained->Play();
    Frames(4);
    Tap();
    EXPECT_EQ(Played(30), c.played);
  }
}

TEST_F(ChainTest, GroupsAndParallelSteps) {
  Author(
      {Step("GroupChainStep", R"("steps": ["@c", "@d"], "delayBetween": 0.25)"),
       Step(
           "ParallelChainStep",
           R"("steps": ["@e", "@f", "@g"], "interStepWait": {"continueMode": "ContinueAfterTime", "continueDelay": 0.39}, "hasteMultiplier": 2)"),
       Wait(0.15f), Wait(0), Wait(0.75f), Wait(0), Wait(0)},
      /*inChain=*/2);
  chained->Play();
  EXPECT_EQ(Played(30), "a 0.0 c 0.0 c. 0.2 d 0.5 d. 0.5 a. 0.8 b 0.8 e 0.8 f 1.0 g 1.1 f. 1.1 g. 1.1 e. 1.7 b. 1.7 ");
  EXPECT_FLOAT_EQ(Find<ParallelChainStep>("b")->GetTotalStaggerDelay(), 0.39f * 1.75f);

  tenths = 0;
  chained->Play();
  Frames(1);
  chained->ForceSkipImmediate();
  EXPECT_EQ(Played(1), "a 0.0 c 0.0 c. 0.2 d 0.2 d. 0.2 a. 0.2 b 0.2 e 0.2 ")
      << "what is left of a skipped group takes no time";
}

TEST_F(ChainTest, WhoAwaitsAChainGoesOnWhenItIsStoppedWhileAStepWaits) {
  const std::string waiting = Wait(0, R"("continueMode": "ContinueOnEvent")");
  for (const char* parent : {"GroupChainStep", "ParallelChainStep"}) {
    Author({Step(parent, R"("steps": ["@b", "@c"])"), waiting, waiting}, /*inChain=*/1);
    const TaskHandle awaited = chained->StartCoroutine(chained->PlayCoroutine());
    Frames(3);
    EXPECT_FALSE(awaited.Done()) << parent;
    chained->Stop();
    Frames(3);
    EXPECT_TRUE(awaited.Done()) << parent;
  }
}

TEST_F(ChainTest, AProxyPlaysAStepOfSomebodyElse) {
  Author(
      {Step("ToggleProxyChainStep", R"("StepToToggle": "@b")"), Step("MotionChainStep", R"("animSequencer": "@Fade")")},
      /*inChain=*/1);
  auto* toggle = Find<ToggleProxyChainStep>("a");
  chained->Play();
  EXPECT_EQ(Played(1), "a 0.0 a. 0.0 ") << "nothing is behind it";
  toggle->PrepToStartCondition();
  EXPECT_EQ(Find<CanvasGroup>("Panel")->Alpha(), 0);
  toggle->SetIsOn(true);
  chained->Play();
  EXPECT_EQ(Played(30), "a 0.1 a. 1.3 ");
  EXPECT_EQ(Find<CanvasGroup>("Panel")->Alpha(), 1);
}

TEST_F(ChainTest, ScreensTakePart) {
  DiContainer context;
  context.Bind<EventBus>();
  context.Bind<EventSystem>();
  context.Bind<InteractionLocker>();
  context.Initialize();
  Author({Step("ActionChainStep"), Step("CoroutineChainStep"), Step("WaitOnButtonChainStep", R"("Buttons": ["@d"])"),
          Step("UIButton")},
         /*inChain=*/3);
  context.Inject(*Find<WaitOnButtonChainStep>("c"));
  Find<ActionChainStep>("a")->Action = {log, [this] { Say("shown"); }};
  Find<CoroutineChainStep>("b")->ActionCall = {log, [] { return core::Wait(0.15f); }};
  auto* locker = context.Resolve<InteractionLocker>();
  locker->BeginLock("reward");
  auto* button = Find<UIButton>("d");
  chained->Play();
  button->OnTapped();
  EXPECT_EQ(Played(9), "a 0.0 shown 0.0 a. 0.0 b 0.0 b. 0.2 c 0.2 ");
  EXPECT_FALSE(locker->Locked());
  button->OnTapped();
  EXPECT_EQ(Played(1), "c. 1.0 ");
  EXPECT_TRUE(locker->Locked());
}

}  // namespace lumaro
