#include <gtest/gtest.h>

#include "engine/app/EngineClock.h"
#include "engine/loop/FrameLoop.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Sequence.h"
#include "engine/tween/Tweens.h"

namespace engine {

// Values to change, and a text that records the callbacks.
class TweenTest : public testing::Test {
 protected:
  struct Values final : Object {
    float a = 0, b = 0;
    std::string log;
    Tween To(float Values::* value, float to, float seconds) {
      return ValueTo(Func<float>(this, [this, value] { return this->*value; }),
                     core::Callback<float>(this, [this, value](float now) { this->*value = now; }), to, seconds)
          .Ease(EaseKind::Linear);
    }
    core::Callback<> Say(std::string word) {
      return {this, [this, word] { log += word + " "; }};
    }
    core::Callback<> Set(float Values::* value, float to) {
      return {this, [this, value, to] { this->*value = to; }};
    }
  };
  std::string Told() { return std::exchange(values->log, ""); }
  static void Frame(float seconds) {
    EngineClock::Current().maximumDeltaTime = 1e9f;
    FrameLoop::Tick(seconds);
  }

  Ref<Values> values = New<Values>();
};

TEST_F(TweenTest, EasesStartAtZeroEndAtOneAndTakeTheirWay) {
  const struct {
    EaseKind ease;
    float at, value;
  } cases[] = {
      {EaseKind::Linear, 0.25f, 0.25f},     {EaseKind::InQuad, 0.5f, 0.25f},      {EaseKind::OutQuad, 0.5f, 0.75f},
      {EaseKind::InOutQuad, 0.25f, 0.125f}, {EaseKind::InOutQuad, 0.75f, 0.875f}, {EaseKind::OutCubic, 0.5f, 0.875f},
      {EaseKind::InCirc, 0.6f, 0.2f},       {EaseKind::OutExpo, 0.5f, 0.96875f},  {EaseKind::InSine, 0.5f, 0.29289f},
      {EaseKind::OutBack, 0.5f, 1.0877f},   {EaseKind::InBack, 0.5f, -0.0877f},   {EaseKind::OutBounce, 1 / 2.75f, 1},
      {EaseKind::Unset, 0.5f, 0.75f},       {EaseKind::InFlash, 0.3f, 0.3f}};
  for (auto& c : cases) EXPECT_NEAR(Evaluate(c.ease, c.at, 1), c.value, 1e-4f) << EnumName(c.ease);
  for (int i = 0; i <= static_cast<int>(EaseKind::InOutFlash); ++i) {
    auto ease = static_cast<EaseKind>(i);
    EXPECT_EQ(Evaluate(ease, 0, 2), 0) << i;
    EXPECT_EQ(Evaluate(ease, 2, 2), 1) << i;
    EXPECT_NEAR(Evaluate(ease, 1e-4f, 1), 0, 0.02f) << i << " jumps at its start";
    EXPECT_NEAR(Evaluate(ease, 1 - 1e-4f, 1), 1, 0.02f) << i << " jumps at its end";
  }
}

TEST_F(TweenTest, ASingleTweenReadsItsStartWhenItStarts) {
  Tween tween = values->To(&Values::a, 10, 1).Delay(0.5f);
  tween.OnComplete().Add(values->Say("done"));
  Frame(0.25f);
  values->a = 4;  // changed during the delay
  EXPECT_TRUE(tween.IsPlaying());
  Frame(0.75f);
  EXPECT_FLOAT_EQ(values->a, 7);
  Frame(1);
  EXPECT_FLOAT_EQ(values->a, 10);
  EXPECT_EQ(Told(), "done ");
  EXPECT_FALSE(tween.IsPlaying());
  tween.Restart();
  EXPECT_FALSE(tween.IsPlaying()) << "was not kept";
}

TEST_F(TweenTest, PlaysThereAndBackThroughItsPreparation) {
  values->a = 1;
  Sequence s = Sequence::Create();
  s.KeepWhenDone();
  s.InsertCallback(0, values->Set(&Values::a, 0), CallbackKind::State);
  s.Insert(0.001f, values->To(&Values::a, 1, 1).From(0.0f));
  s.ExtendTo(1.001f);
  s.OnRewind().Add(values->Say("rewound"));
  EXPECT_EQ(values->a, 1) << "nothing moves before it is played";
  s.Restart();
  Frame(0.0001f);
  EXPECT_EQ(values->a, 0);
  Frame(0.5f);
  EXPECT_NEAR(values->a, 0.4991f, 1e-4f);
  Frame(1);
  EXPECT_EQ(values->a, 1);
  EXPECT_TRUE(s.IsComplete() && !s.IsPlaying());
  s.PlayBackwards();
  Frame(0.5f);
  EXPECT_NEAR(values->a, 0.5f, 1e-4f);
  EXPECT_EQ(Told(), "");
  Frame(5);
  EXPECT_EQ(values->a, 0);
  EXPECT_EQ(Told(), "rewound ");
  EXPECT_EQ(s.Position(), 0);
  s.PlayBackwards();
  Frame(0.1f);
  EXPECT_EQ(Told(), "rewound ") << "also when it is there already";
  EXPECT_FALSE(s.IsPlaying());
}

TEST_F(TweenTest, AJumpShowsTheStateWithoutSounds) {
  Sequence s = Sequence::Create();
  s.KeepWhenDone();
  s.InsertCallback(0, values->Say("hide"), CallbackKind::State);
  s.InsertCallback(1, values->Say("show"), CallbackKind::State);
  s.InsertCallback(1, values->Say("sound"), CallbackKind::Event);
  s.InsertCallback(1.5f, values->Say("late"), CallbackKind::Event);
  s.ExtendTo(2);
  s.GoTo(1);
  EXPECT_EQ(Told(), "hide show ");
  s.GoTo(2);
  EXPECT_EQ(Told(), "");
  s.GoTo(0);
  EXPECT_EQ(Told(), "show hide ");
  s.Restart();
  Frame(5);
  EXPECT_EQ(Told(), "hide show sound late ");
  s.Restart();
  EXPECT_EQ(Told(), "show hide ");
  Frame(0.1f);
  EXPECT_EQ(Told(), "hide ");
  s.Complete(/*withCallbacks=*/true);
  EXPECT_EQ(Told(), "show sound late ");
}

TEST_F(TweenTest, StandsWhereItIsSent) {
  enum Loops { Once, Thrice, ThriceYoyo, Endless, EndlessYoyo, AddsUp };
  const struct {
    Loops loops;
    float to, value, position;
    int done;
    const char* why;
  } cases[] = {
      {Once, 0.4f, 4, 0.4f, 0, "half way"},
      {Once, 7, 10, 1, 1, "not beyond its end"},
      {Once, -3, 0, 0, 0, "nor before its start"},
      {Thrice, 1.5f, 5, 1.5f, 1, "second loop"},
      {Thrice, 1, 10, 1, 1, "the end of a loop, not the next start"},
      {Thrice, 9, 10, 3, 3, "last end"},
      {ThriceYoyo, 1.25f, 7.5f, 1.25f, 1, "on the way back"},
      {ThriceYoyo, 3, 10, 3, 3, "odd count ends there"},
      {Endless, 1000.25f, 2.5f, 1000.25f, 1000, "wraps"},
      {EndlessYoyo, 1001.25f, 7.5f, 1001.25f, 1001, "wraps"},
      {AddsUp, 2.5f, 25, 2.5f, 2, "each loop goes on from the last"}};
  for (auto& c : cases) {
    values->a = 0;
    Sequence s = Sequence::Create();
    Tween part = values->To(&Values::a, 10, 1).From(0.0f);
    s.Insert(0, part);
    if (c.loops != Once)
      s.Loops(c.loops == Endless || c.loops == EndlessYoyo ? -1 : 3,
              c.loops == AddsUp ? LoopType::Incremental
              : c.loops == ThriceYoyo || c.loops == EndlessYoyo
                  ? LoopType::Yoyo
                  : LoopType::Restart);
    s.GoTo(0.1f);
    s.GoTo(c.to);
    EXPECT_NEAR(values->a, c.value, 0.01f) << c.why;
    EXPECT_NEAR(s.Position(), c.position, 1e-3f) << c.why;
    EXPECT_EQ(s.LoopsDone(), c.done) << c.why;
  }
}

TEST_F(TweenTest, LoopsRunTheirCallbacksEachTime) {
  Sequence s = Sequence::Create();
  s.InsertCallback(0, values->Say("0"), CallbackKind::Event);
  s.InsertCallback(1, values->Say("1"), CallbackKind::Event);
  s.ExtendTo(2);
  s.Loops(3, LoopType::Restart);
  s.OnComplete().Add(values->Say("end"));
  s.PlayForward();
  Frame(2);
  EXPECT_EQ(Told(), "0 1 ");
  Frame(1.5f);
  EXPECT_EQ(Told(), "0 1 ");
  Frame(9);
  EXPECT_EQ(Told(), "0 1 end ");
}

TEST_F(TweenTest, AnInnerTweenBringsItsDelayAndItsLoops) {
  Sequence s = Sequence::Create();
  s.KeepWhenDone();
  s.Insert(1, values->To(&Values::a, 10, 1).From(0.0f).Delay(0.5f));
  s.Restart();
  Frame(2);
  EXPECT_FLOAT_EQ(values->a, 5);
  Frame(9);
  EXPECT_FLOAT_EQ(s.Position(), 2.5f);

  Sequence endless = Sequence::Create();
  endless.Insert(0, values->To(&Values::b, 1, 1).Loops(-1, LoopType::Restart));
  endless.OnComplete().Add(values->Say("never"));
  endless.PlayForward();
  Frame(5000);
  endless.Complete(/*withCallbacks=*/true);
  EXPECT_TRUE(endless.IsPlaying());
  EXPECT_EQ(Told(), "");
}

TEST_F(TweenTest, ALongFrameLeavesWhatShortOnesWould) {
  Sequence s = Sequence::Create();
  s.KeepWhenDone();
  s.Insert(0, values->To(&Values::a, 1, 1));
  s.Insert(1, values->To(&Values::a, 0.2f, 1));
  s.Restart();
  Frame(9);
  EXPECT_FLOAT_EQ(values->a, 0.2f);
  s.PlayBackwards();
  Frame(1.5f);
  EXPECT_FLOAT_EQ(values->a, 0.5f);
}

TEST_F(TweenTest, ASequenceWithoutContentsHasTheLengthItIsGiven) {
  Sequence s = Sequence::Create();
  s.GoTo(0.301f);
  EXPECT_EQ(s.Position(), 0);
  s.ExtendTo(0.301f);
  s.GoTo(0.301f);
  EXPECT_EQ(s.Position(), 0.301f);
}

TEST_F(TweenTest, ACallbackMayMoveOrEndItsOwnTween) {
  Sequence s = Sequence::Create();
  s.KeepWhenDone();
  s.InsertCallback(1, {values.get(), [&] { s.GoTo(0.25f); }}, CallbackKind::Event);
  s.InsertCallback(1, values->Say("skipped"), CallbackKind::Event);
  s.ExtendTo(2);
  s.PlayForward();
  Frame(1.5f);
  EXPECT_FLOAT_EQ(s.Position(), 0.25f);
  EXPECT_TRUE(s.IsPlaying());
  EXPECT_EQ(Told(), "");

  Tween once = ValueTo(Func<float>(values.get(), [] { return 0.0f; }),
                       core::Callback<float>(values.get(), [&](float) { once.Kill(); }), 1, 1);
  once.OnComplete().Add(values->Say("completed"));
  Frame(2);
  EXPECT_EQ(Told(), "");
}

TEST_F(TweenTest, EndsWithItsTarget) {
  SceneObject* lamp = SceneObject::Create("Lamp");
  Tween move = LocalMoveTo(*lamp->Transform(), {4, 0, 0}, 1);
  Tween blink = values->To(&Values::a, 1, 1).Target(lamp);
  Frame(0.5f);
  Destroy(lamp);
  Frame(0.1f);
  const float then = values->a;
  Frame(0.1f);
  EXPECT_FALSE(move.IsPlaying() || blink.IsPlaying());
  EXPECT_EQ(values->a, then);
}

TEST_F(TweenTest, AllOfATargetCompleteWithoutTellingIt) {
  Tween tween = values->To(&Values::a, 1, 1).Target(values);
  tween.OnComplete().Add(values->Say("told"));
  Tweens::CompleteAll(values);
  EXPECT_EQ(values->a, 1);
  EXPECT_EQ(Told(), "");
}

TEST_F(TweenTest, SwingsComeBackExactly) {
  Transform& lamp = *SceneObject::Create("Lamp")->Transform();
  lamp.SetLocalPosition({1, 2, 3});
  PunchPosition(lamp, {0, 25, 0}, 0.5f);
  Frame(0.03f);
  EXPECT_GT(lamp.LocalPosition().y, 10);
  Frame(1);
  EXPECT_EQ(lamp.LocalPosition(), Vec3(1, 2, 3));
  ShakePosition(lamp, {5, 5, 0}, 0.5f);
  Frame(0.03f);
  EXPECT_NE(lamp.LocalPosition(), Vec3(1, 2, 3));
  Frame(1);
  EXPECT_EQ(lamp.LocalPosition(), Vec3(1, 2, 3));
}

TEST_F(TweenTest, WhatMovesKeepsItsDepth) {
  Transform& place = *SceneObject::Create("Button")->Transform();
  place.SetLocalPosition({0, 0, 5});
  ScaleTo(place, {2, 2, 1}, 1);
  LocalMoveTo(place, {1, 1, 5}, 1);
  Frame(0.5f);
  EXPECT_EQ(place.LocalScale().z, 1) << "flat, it could not be touched any more";
  EXPECT_EQ(place.LocalPosition().z, 5);
}

TEST_F(TweenTest, TurnsTheShorterWay) {
  Transform& lamp = *SceneObject::Create("Lamp")->Transform();
  lamp.SetLocalRotation(Quat::Euler({0, 0, 350}));
  RotateTo(lamp, {0, 0, 10}, 1).Ease(EaseKind::Linear);
  Frame(0.75f);
  EXPECT_NEAR(lamp.LocalRotation().EulerAngles().z, 5, 0.01f);
}

TEST_F(TweenTest, FollowsTheGamesTimeUnlessToldOtherwise) {
  values->To(&Values::a, 1, 1);
  values->To(&Values::b, 1, 1).Phase(UpdatePhase::Late, /*unscaled=*/true);
  CallLater(0.5f, values->Say("later"), /*unscaled=*/true);
  EngineClock::Current().timeScale = 0;
  Frame(0.5f);
  EXPECT_EQ(values->a, 0);
  EXPECT_EQ(values->b, 0.5f);
  EXPECT_EQ(Told(), "later ");
}

}  // namespace engine
