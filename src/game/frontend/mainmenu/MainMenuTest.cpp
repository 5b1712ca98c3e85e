#include "engine/scene/RectTransform.h"
#include "engine/ui/CanvasGroup.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/frontend/navigation/FrontendBackgroundScreen.h"
#include "game/frontend/navigation/MenuTabButton.h"
#include "game/robot/GameForTests.h"
#include "game/text/SwayText.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/shapes/GradientCore.h"
#include "logic/profile/UserFtueFlags.h"
#include "model/config/interface.h"

namespace lumaro {

namespace {

class MainMenuTest : public GameTest {
 protected:
  static bool IsSeen(EdgeScreen* bar) {
    return bar->IsVisible() && bar->ActiveInHierarchy() && bar->GetComponent<CanvasGroup>()->Alpha() == 1;
  }
};

TEST_F(MainMenuTest, MoneyAndPlayerAreBackFromEveryTab) {
  for (const char* tab : {"Tabs/Shop", "Tabs/Songs", "Tabs/Events", "Tabs/Friends", "Tabs/Style"}) {
    Tap(tab, 2);
    EXPECT_FALSE(IsSeen(FindComponents<CurrencyHUDProfileElement>().at(0))) << tab;
    Tap("Tabs/Play", 2);
    EXPECT_TRUE(IsSeen(Shown<CurrencyHUD>())) << tab;
    EXPECT_TRUE(IsSeen(Shown<CurrencyHUDProfileElement>())) << tab;
  }
}

TEST_F(MainMenuTest, TheBadgeOfATabIsAsWideAsItsNumber) {
  FindAll("Tabs/Events").at(0)->GetComponent<MenuTabButton>()->EnableRooster(/*enabled=*/true, 112);
  Wait(0.1f);
  const SceneObject& number = *FindAll("Events/Waiting/Text").at(0);
  const float width = number.GetComponent<RectTransform>()->Rect().width;
  EXPECT_GE(width, number.GetComponent<SwayText>()->PreferredSize().x) << "otherwise it would be shrunk";
}

TEST_F(MainMenuTest, TheBackgroundBlendsToTheColoursOfTheNextSong) {
  FrontendBackgroundScreen* background = FindComponents<FrontendBackgroundScreen>().at(0);
  const auto* ground = background->GetComponentInChildren<GradientCore>();
  const auto top = [ground] { return ground->CurrentGradient().Evaluate(1); };
  const Color before = top();
  EXPECT_EQ(before, Theme::CurrentPapers()[1]);
  Ask<Signal<SetMainMenuBackgroundEvent>>().Dispatch(
      {.Mode = MainMenuBackgroundMode::Song, .BeatmapTemplate = Ptr(Beatmap("volcano"))});
  const Color after = Theme::CurrentPapers()[1];
  Wait(0.1f);
  const Color between = top();
  EXPECT_TRUE(between != before && between != after);
  background->LerpTo(Gradient());  // white: another wish before the first has been fulfilled
  EXPECT_LT(top().b, 0.5f) << "no jump";
  Wait(0.5f);
  EXPECT_EQ(top(), Color());
}

TEST_F(MainMenuTest, WhoLingersAtHomeIsPointedToPlayOnce) {
  config::GameConfig& content = Ask<config::GameConfig>();
  auto flag = New<config::FtueFlag>(content.Root());
  flag->id = 7001;
  flag->PerSessionClientOnly = true;
  content.FtueFlags.Add(flag);
  auto pointing = New<config::SetFtueFlagAction>(content.Root());
  pointing->set_Flag(flag.get());
  pointing->Value = true;
  auto bubble = New<config::FtueTriggerTemplate>(content.Root());
  bubble->id = 7002;
  bubble->actions.Add(pointing);
  content.FtueTriggers.Add(bubble);
  content.FrontEndConfig->set_showPlaySongBubbleTrigger(bubble.get());
  content.FrontEndConfig->showPlaySongBubbleDelay = 3;
  content.FrontEndConfig->showPlaySongBubbleRequirement = nullptr;
  Ask<Signal<ContextEnabledEvent>>().Dispatch({});
  auto isPointedAfter = [&](float seconds) {
    Wait(seconds);
    return Ask<logic::UserFtueFlags>().IsFlagSet(flag.get());
  };

  Tap("Tabs/Songs");
  EXPECT_FALSE(isPointedAfter(4)) << "the list of songs is open";
  Tap("Tabs/Play", 0);
  EXPECT_FALSE(isPointedAfter(2));
  EXPECT_TRUE(isPointedAfter(2));
  Ask<logic::UserFtueFlags>().SetLocalClientFlag(flag.get(), false);
  EXPECT_FALSE(isPointedAfter(4));
}

}  // namespace

}  // namespace lumaro
