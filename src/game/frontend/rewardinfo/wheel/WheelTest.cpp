#include "engine/assets/ObjectTemplate.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RawImage.h"
#include "game/componentlibrary/menus/AnimationEventFunctionCatcher.h"
#include "game/frontend/rewardinfo/wheel/RewardWheel3D.h"
#include "game/frontend/rewardinfo/wheel/RewardWheelScene.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/ui/images/Image3DRender.h"
#include "game/ui/motion/chain/MotionChainStep.h"
#include "logic/liveevents/TieredGachasSystem.h"
#include "model/config/events.h"

namespace lumaro {

namespace {

class Wheel : public RewardsTest {
 protected:
  void SetUp() override {
    RewardsTest::SetUp();
    prizes = Make<config::TieredGachaRewardsSet>();
    AddTier(1, {Box("song"), Song("comet")});
    AddTier(6, {Money("gems", 10), Cards("pop", 3), Money("coins", 50)});
  }
  void AddTier(int weight, const std::vector<Reward>& rewards) {
    auto tier = Make<config::TieredGachaRewardTier>();
    tier->weight = weight;
    for (const Reward& reward : rewards) tier->rewards.Add(reward);
    prizes->repeatableTiers.Add(tier);
    all.insert(all.end(), rewards.begin(), rewards.end());
  }
  std::vector<RewardSegmentData> Segments(int seed) {  // in clockwise order
    return LayOutWheel(Ask<logic::TieredGachasSystem>(), *prizes, 14, seed);
  }
  std::string Tiers(int seed) {
    std::string tiers;
    for (const RewardSegmentData& segment : Segments(seed)) tiers += Concat(segment.Tier);
    return tiers;
  }
  int CountSegmentsWithCards() {
    return int(std::ranges::count_if(Segments(1), [](const RewardSegmentData& segment) {
      return As<config::CardRewardTemplate>(segment.Reward.get()) != nullptr;
    }));
  }
  RewardWheel3D& ShowWheel() {
    RewardWheel3D& wheel = *Build("Managed/rewards/Wheel").GetComponent<RewardWheel3D>();
    wheel.Setup(prizes, Make<vantor::model::TieredGachaDataTO>());
    Wait(0.5f);
    return wheel;
  }

  // The wheel is a picture of a camera in the world. Returns where the player sees an object of that world.
  static Vec2 PlaceOf(const SceneObject& inWorld) {
    const Camera& camera = *FindComponents<RewardWheelScene>().at(0)->image3DRender->Cam();
    const Vec2 seen = Finger::MiddleOf(inWorld);
    const SceneObject& picture = *FindAll("Wheel/Picture").at(0);
    const Vec2 size =
        As<RectTransform>(picture.Transform())->Rect().Size() * CanvasOf(*picture.Transform())->ScaleFactor();
    return Finger::MiddleOf(picture) +
           Vec2{(seen.x / static_cast<float>(camera.PixelWidth()) - 0.5f) * size.x,
                (seen.y / static_cast<float>(camera.PixelHeight()) - 0.5f) * size.y};
  }
  Vec2 TopPrize() { return PlaceOf(*FindAll("Segment/Reward").at(0)); }
  void SwipeTopPrize(Vec2 pixels, float thenWait) {
    const Vec2 from = TopPrize();
    Finger::Touch(TouchPhase::Began, from);
    Wait(0.02f);
    if (pixels.Length() > 0) Finger::Touch(TouchPhase::Moved, from + pixels * 0.5f);
    Wait(0.02f);
    if (pixels.Length() > 0) Finger::Touch(TouchPhase::Moved, from + pixels);
    Wait(0.02f);
    Finger::Touch(TouchPhase::Ended, from + pixels);
    Wait(thenWait);
  }

  Ptr<config::TieredGachaRewardsSet> prizes;
  std::vector<Reward> all;
};

TEST_F(Wheel, TheRarePrizesStandFarApartAndNoSegmentIsEmpty) {
  for (int seed : {0, 1, 77}) EXPECT_EQ(Tiers(seed), "12222122212222") << seed;
}

TEST_F(Wheel, ItHasNoCardsForAPlayerWithoutASongToWin) {
  EXPECT_GT(CountSegmentsWithCards(), 0);
  OwnSongsToWin();
  EXPECT_EQ(CountSegmentsWithCards(), 0);
  EXPECT_TRUE(std::ranges::all_of(Segments(1), [](const RewardSegmentData& segment) { return bool(segment.Reward); }));
}

TEST_F(Wheel, ItStopsOnWhatWasWonEvenIfThatWasNotOnIt) {
  RewardWheel3D& wheel = ShowWheel();
  Picture("wheel");
  all.push_back(Money("gems", 99));
  for (const Reward& won : all) {
    const float before = wheel.Rotation();
    const TaskHandle spin = wheel.StartCoroutine(wheel.SpinToClaim(won, /*ticketsUsed=*/2, /*skippable=*/false));
    ASSERT_TRUE(Until([&] { return spin.Done(); }));
    Picture("wheel-landed");
    SwipeTopPrize({120, 0}, 3);
    EXPECT_EQ(wheel.RewardAtPointer(), won.get()) << "it holds still until the prize has been shown";
    EXPECT_GT(wheel.Rotation() - before, 720);
    wheel.ZoomCamBackOut();
    SwipeTopPrize({}, 0);
    const float touched = wheel.Rotation();
    Wait(0.5f);
    EXPECT_NEAR(wheel.Rotation(), touched, 5) << "a touch does not throw it";
  }
}

TEST_F(Wheel, ItHasAPictureAsSoonAsItIsShownAgain) {
  SceneObject& wheel = *ShowWheel().Owner();
  wheel.SetActive(false);
  wheel.SetActive(true);
  EXPECT_TRUE(FindAll("Wheel/Picture").at(0)->GetComponent<RawImage>()->Picture()) << "without one, it is white";
}

TEST_F(Wheel, AfterASpinThatWasStoppedItSpinsAgain) {
  RewardWheel3D& wheel = ShowWheel();
  const TaskHandle stopped = wheel.StartCoroutine(wheel.SpinToClaim(all[0], /*ticketsUsed=*/1, /*skippable=*/false));
  Wait(1);
  wheel.StopCoroutine(stopped);
  Wait(0.1f);
  const TaskHandle spin = wheel.StartCoroutine(wheel.SpinToClaim(all[1], /*ticketsUsed=*/1, /*skippable=*/false));
  Wait(0.1f);
  EXPECT_FALSE(spin.Done());
  ASSERT_TRUE(Until([&] { return spin.Done(); }));
  EXPECT_EQ(wheel.RewardAtPointer(), all[1].get());
}

TEST_F(Wheel, AThrownWheelSlowsDownBeforeItSpins) {
  RewardWheel3D& wheel = ShowWheel();
  SwipeTopPrize({120, 0}, 0);
  wheel.StartCoroutine(wheel.SpinToClaim(all[0], /*ticketsUsed=*/1, /*skippable=*/false));
  const auto turnedIn = [&](float seconds) {
    const float before = wheel.Rotation();
    Wait(seconds);
    return wheel.Rotation() - before;
  };
  const float first = turnedIn(0.2f), second = turnedIn(0.2f);
  EXPECT_GT(second, 1) << "it does not stop at once";
  EXPECT_LT(second, first);
}

TEST_F(Wheel, ASpinForManyTicketsTakesLittleLonger) {
  RewardWheel3D& wheel = ShowWheel();
  const auto secondsFor = [&](int tickets) {
    const double start = FrameClock::Current().Time();
    const TaskHandle spin = wheel.StartCoroutine(wheel.SpinToClaim(all[0], tickets, /*skippable=*/false));
    EXPECT_TRUE(Until([&] { return spin.Done(); }));
    return FrameClock::Current().Time() - start;
  };
  EXPECT_LT(secondsFor(100), secondsFor(10) + 3);
}

TEST_F(Wheel, AFingerThrowsItAndATapAsksAboutThePrizeBelow) {
  RewardWheel3D& wheel = ShowWheel();
  config::BaseRewardTemplate* asked = nullptr;
  wheel.RewardClicked = {&wheel, [&](config::BaseRewardTemplate* reward) { asked = reward; }};
  SwipeTopPrize({}, 0.05f);
  EXPECT_EQ(asked, wheel.RewardAtPointer());

  SwipeTopPrize({120, 0}, 0);
  const float released = wheel.Rotation();
  Wait(0.5f);
  EXPECT_GT(wheel.Rotation(), released + 10) << "against its drift";
}

TEST_F(Wheel, TheFingerThatTouchedItLastTurnsIt) {
  const RewardWheel3D& wheel = ShowWheel();
  const Vec2 centre = PlaceOf(*FindAll("Disc/Hub").at(0)), top = TopPrize();
  const Vec2 right = centre + Vec2{top.y - centre.y, 0};
  const auto turnedBy = [&](int finger, float pixels) {  // clockwise
    const float before = wheel.Rotation();
    const Vec2 place = finger == 0 ? top + Vec2{pixels, 0} : right + Vec2{0, -pixels};
    Finger::Touch(pixels == 0 ? TouchPhase::Began : TouchPhase::Moved, place, finger);
    Wait(0.01f);
    return wheel.Rotation() - before;
  };
  for (const float pixels : {0.0f, 40.0f})
    for (const int finger : {0, 1}) turnedBy(finger, pixels);
  EXPECT_NEAR(turnedBy(0, 80), 0, 1) << "it does not jump to the first finger";
  EXPECT_GT(turnedBy(1, 80), 3);
  Finger::Touch(TouchPhase::Ended, top, 0);
  EXPECT_GT(turnedBy(1, 120), 3) << "the first finger has left";
}

TEST_F(Wheel, AnAnimationCallsTheCatcherWithItsText) {
  std::vector<TemplateProblem> problems;
  SceneObject& animated = *Instantiate(*ObjectTemplate::Read(
      R"({"components": [{"type": "AnimationEventFunctionCatcher"}, {"type": "WaitChainStep", "fields": {"onStart": [
          {"target": "@.", "method": "OnAnimationFunctionWithStr", "argument": "half way"}]}}]})",
      "animated", problems));
  EXPECT_TRUE(problems.empty());
  std::string caught;
  animated.GetComponent<AnimationEventFunctionCatcher>()->Callback = {
      &animated, [&](const std::string& value) { caught = value; }};
  animated.GetComponent<WaitChainStep>()->onStart.Invoke();
  EXPECT_EQ(caught, "half way");
}

}  // namespace

}  // namespace lumaro
