#include "engine/assets/Resources.h"
#include "game/componentlibrary/widgets/TutorialBlackoutBackground.h"
#include "game/othergames/PopupTextExtensions.h"
#include "game/othergames/ScreenBinders.h"
#include "game/robot/GameForTests.h"
#include "game/text/Lang.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/GameCanvas.h"
#include "model/config/interface.h"

namespace lumaro {

namespace {

using ScreensOfOtherGames = GameTest;

TEST_F(ScreensOfOtherGames, ThePlayerGoesOnAfterReadingThatThereIsNoEnergy) {
  int goesOn = 0;
  const Callback<> onAcknowledged(Shown<CurrencyHUD>(), [&] { ++goesOn; });
  PopupTextExtensions::ShowCannotAffordEnergyPopupText(Ask<EventBus>(), onAcknowledged);
  EXPECT_EQ(goesOn, 1) << "the content has no such text";

  auto& content = Ask<config::GameConfig>();
  auto text = New<config::PopupText>(content.Root());
  text->id = 15;
  text->TitleLoc_id = "error-title";
  text->DescriptionLoc_id = "song-no-room";
  content.PopupText.Add(text);
  PopupTextExtensions::ShowCannotAffordEnergyPopupText(Ask<EventBus>(), onAcknowledged);
  Wait(2);
  Picture("energy");
  EXPECT_EQ(Read("Content/Title"), Lang::Tran("error-title"));
  Tap("Buttons/A");
  EXPECT_EQ(goesOn, 2);
  EXPECT_FALSE(Shown<PopupScreen>());
}

TEST_F(ScreensOfOtherGames, ABoundScreenLiesOnTheLayerThatItsBinderNames) {
  using Blackout = TutorialBlackoutBackground;
  const Ref<Blackout> prefab = Resources::Load<Blackout>("Managed/tutorial/Blackout");
  for (auto [bind, layer] :
       {std::pair(&DiUtils::InstantiateAndBindUIHudScreen<Blackout>, Ask<GameCanvas>().HudLayer()),
        std::pair(&DiUtils::InstantiateAndBindUIBottom<Blackout>, Ask<GameCanvas>().Layer(ScreenLayer::Bottom)),
        std::pair(&DiUtils::InstantiateAndBindTransitionUIScreen<Blackout>, Ask<GameCanvas>().TransitionLayer())}) {
    DiContainer own(&Ask<DiContainer>());
    bind(own, prefab);
    own.Initialize();
    EXPECT_EQ(own.Resolve<Blackout>()->Placement()->Parent(), layer.get());
  }
}

}  // namespace

}  // namespace lumaro
