// The input lock and the back key, in the whole game.
#include "game/GameComponents.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/leaderboards/LeagueScreen.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/profile/customisations/CustomisationsScreen.h"
#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/nextsong/PlayNextSongScreen.h"
#include "game/frontend/seasons/SeasonEndedDialog.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/social/SocialScreen.h"
#include "game/frontend/songchoice/FtueSelectSongScreen.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/rhythmgame/hud/RhythmGameAccuracyFeedback.h"
#include "game/rhythmgame/hud/RhythmGameMissedUI.h"
#include "game/robot/GameForTests.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/EngineFactory.h"
#include "model/config/interface.h"

namespace lumaro {

namespace {

class InputInGame : public GameTest {
 protected:
  template <class T> std::function<bool()> Sees() {
    return [this] { return Shown<T>() != nullptr; };
  }
};

Task<> HoldLockForAMinute(Ref<EventBus> eventBus) {
  const InteractionLock lock(*eventBus, "test");
  co_await core::Wait(60);
}

TEST_F(InputInGame, ATaskThatIsStoppedWhileItHoldsALockLeavesInputOn) {
  auto& runner = Ask<ICoroutineRunner>();
  const TaskHandle task = runner.StartCoroutine(HoldLockForAMinute(&Ask<EventBus>()));
  Tap("Tabs/Shop", 2);
  EXPECT_FALSE(Shown<ShopScreen>());
  runner.StopCoroutine(task);
  Tap("Tabs/Shop", 2);
  EXPECT_TRUE(Shown<ShopScreen>());
}

TEST_F(InputInGame, ADialogThatIsDestroyedWhileItOpensAnswersItsCallerAndLeavesInputOn) {
  Ref<PopupScreen> popup;
  Ask<EngineFactory>().InstantiateUIDialog<PopupScreen>(
      Ask<config::GameConfig>().UIConfig->Screens->PopupScreen(),
      {&Ask<EventBus>(), [&](PopupScreen* made) { popup = made; }});
  ASSERT_TRUE(Until([&] { return bool(popup); }));
  const TaskHandle shown = Ask<ICoroutineRunner>().StartCoroutine(ShowUntilClosed(popup));
  ASSERT_TRUE(Until([&] { return popup->State() == ScreenState::TransitioningIn; }));
  Destroy(popup->Owner());
  Wait(0.1f);
  EXPECT_TRUE(shown.Done());
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
}

TEST_F(InputInGame, TheBackKeyLeadsToTheHomeScreenAndThereOffersToQuit) {
  const struct {
    std::vector<const char*> taps;
    std::function<bool()> isOpen;
    int pressesToHome;
  } cases[] = {
      {{"Tabs/Songs"}, Sees<SongCollectionScreen>(), 1},
      {{"Tabs/Songs", "Options"}, Sees<OptionsDialog>(), 2},
      {{"Tabs/Songs", "Options", "Buttons/Calibration"}, Sees<ManualCalibrationNumericScreen>(), 2},
      {{"Tabs/Shop"}, Sees<ShopScreen>(), 1},
      {{"Tabs/Events"}, Sees<EventsScreen>(), 1},
      {{"Tabs/Friends"}, Sees<SocialScreen>(), 1},
      {{"Tabs/Friends", "Top/League"}, Sees<LeagueScreen>(), 2},
      {{"Player/Avatar"}, Sees<ProfileScreen>(), 1},
      {{"Player/Avatar", "Customise"}, Sees<CustomisationsScreen>(), 1}};
  for (const auto& row : cases) {
    SCOPED_TRACE(row.taps.back());
    for (const char* button : row.taps) Tap(button, 2);
    ASSERT_TRUE(row.isOpen());
    for (int press = 0; press < row.pressesToHome; ++press) PressBack();
    EXPECT_FALSE(row.isOpen());
    ASSERT_TRUE(Shown<PlaySongScreen>());
    ASSERT_FALSE(Shown<PopupScreen>());
  }
  PressBack();
  EXPECT_TRUE(Shown<PopupScreen>());
  PressBack();
  EXPECT_FALSE(Shown<PopupScreen>());
}

template <class T>
BackKey AnswerOf() {
  return SceneObject::Create("screen")->AddComponent<T>()->OnBackKey();
}

TEST(BackKey, AScreenThatWaitsForAChoiceIsNotClosed) {
  RegisterGameComponents();
  const struct {
    const char* screen;
    BackKey (*press)();
    BackKey expected;
  } cases[] = {
      {"continue", &AnswerOf<RhythmGameContinueScreen>, BackKey::Stays},
      {"next song", &AnswerOf<PlayNextSongScreen>, BackKey::Stays},
      {"missed", &AnswerOf<RhythmGameMissedUI>, BackKey::Stays},
      {"name", &AnswerOf<CreateProfileScreen>, BackKey::Stays},
      {"season ended", &AnswerOf<SeasonEndedDialog>, BackKey::Stays},
      {"first song", &AnswerOf<FtueSelectSongScreen>, BackKey::OffersToQuit},
      {"judgement words", &AnswerOf<RhythmGameAccuracyFeedback>, BackKey::NotMine}};
  for (const auto& row : cases) EXPECT_EQ(row.press(), row.expected) << row.screen;
}

}  // namespace

}  // namespace lumaro
