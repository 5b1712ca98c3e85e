#include <gtest/gtest.h>

#include "game/ui/input/InteractionLocker.h"

namespace lumaro {

namespace {

class InteractionLockerTest : public testing::Test {
 protected:
  InteractionLockerTest() {
    app.Bind<EventBus>().And<IEventBus>();
    app.Bind<EventSystem>();
    app.Bind<InteractionLocker>();
    app.Initialize();
  }
  void Begin(std::string id) { app.Resolve<IEventBus>()->Fire(BeginInteractionLock{id}); }
  void End(std::string id) { app.Resolve<IEventBus>()->Fire(EndInteractionLock{id}); }
  std::string Input() { return app.Resolve<EventSystem>()->Enabled() ? "on" : "off"; }

  InteractionLocker& Locker() { return *app.Resolve<InteractionLocker>(); }

  DiContainer app;
};

}  // namespace

TEST_F(InteractionLockerTest, InputComesBackWithTheLastEnd) {
  Begin("song");
  Begin("");
  EXPECT_EQ(Input(), "off");
  End("song");
  EXPECT_EQ(Input(), "off");
  End("");
  EXPECT_EQ(Input(), "on");
  End("one too many");
  Begin("next");
  EXPECT_EQ(Input(), "off") << "a surplus end does not weaken the next lock";
  EXPECT_EQ(Locker().Debug_GetLockIds(), std::vector<std::string>{"next"});
}

TEST_F(InteractionLockerTest, ATutorialLiftsTheLockForAMoment) {
  Begin("tutorial");
  Locker().ForceUnlock();
  EXPECT_EQ(Input(), "on");
  EXPECT_FALSE(Locker().Locked());
  Locker().ResumeLock();
  EXPECT_EQ(Input(), "off");

  Locker().ForceUnlock();
  End("tutorial");
  Locker().ResumeLock();
  EXPECT_EQ(Input(), "on") << "nobody is left who could end the lock";
}

TEST_F(InteractionLockerTest, ALockThatWasResetDoesNotEndTheLockOfAnother) {
  InteractionLock beforeRestart(*app.Resolve<EventBus>(), "song");
  Locker().Reset();
  const InteractionLock afterRestart(*app.Resolve<EventBus>(), "menu");
  beforeRestart.End();
  EXPECT_EQ(Input(), "off");
}

TEST_F(InteractionLockerTest, InputIsLockedAgainWhenTheLastLiftEnds) {
  Begin("opening");
  LiftedInteractionLock first(&Locker());
  LiftedInteractionLock second(&Locker());
  first.End();
  EXPECT_EQ(Input(), "on");
  second.End();
  EXPECT_EQ(Input(), "off");
}

TEST_F(InteractionLockerTest, LocksMayEndAndBeginWhileTheyAreLifted) {
  Begin("shop");
  LiftedInteractionLock lifted(&Locker());
  Begin("dialog");
  End("shop");
  End("dialog");
  Begin("shop");
  EXPECT_EQ(Input(), "on");
  lifted.End();
  EXPECT_EQ(Input(), "off");
  End("shop");
  EXPECT_EQ(Input(), "on");
}

TEST_F(InteractionLockerTest, ALiftWithoutALockDoesNotWeakenLaterLocks) {
  const LiftedInteractionLock helpCentre(&Locker());
  Begin("purchase");
  EXPECT_EQ(Input(), "off");
  {
    const LiftedInteractionLock store(&Locker());
    EXPECT_EQ(Input(), "on");
  }
  EXPECT_EQ(Input(), "off");
  End("purchase");
  Begin("dialog");
  EXPECT_EQ(Input(), "off") << "no lock is left over from the purchase";
}

TEST_F(InteractionLockerTest, GoesWithItsContext) {
  auto bus = New<EventBus>();
  {
    DiContainer session(&app);
    session.Bind<EventBus>().FromInstance(bus);
    session.Bind<InteractionLocker>();
    session.Initialize();
    session.Destroy();
  }
  bus->Fire(BeginInteractionLock{"late"});
  EXPECT_EQ(Input(), "on");
}

}  // namespace lumaro
