#include "game/componentlibrary/motion/FurtherChainSteps.h"

#include "engine/ui/CanvasGroup.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/motion/chain/ChainForTests.h"
#include "game/ui/motion/chain/GameChainSteps.h"

namespace lumaro {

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
