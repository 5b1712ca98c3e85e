#include "game/ui/motion/chain/ChainForTests.h"
#include "game/ui/motion/chain/GroupSteps.h"

namespace lumaro {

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
  const std::string inside = R"("steps": ["@b", "@c"])";
  const std::pair<const char*, std::string> parents[] = {
      {"GroupChainStep", inside}, {"ParallelChainStep", inside}, {"ProxyChainStep", R"("proxyStep": "@d")"}};
  for (const auto& [parent, fields] : parents) {
    Author({Step(parent, fields), waiting, waiting, Step("GroupChainStep", inside)}, /*inChain=*/1);
    const TaskHandle awaited = chained->StartCoroutine(chained->PlayCoroutine());
    Frames(3);
    EXPECT_FALSE(awaited.Done()) << parent;
    chained->Stop();
    Frames(3);
    EXPECT_TRUE(awaited.Done()) << parent;
  }
}

}  // namespace lumaro
