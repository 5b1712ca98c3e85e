// Tests the input lock and the back key in the whole game.
#include "engine/input/TouchDevice.h"
#include "game/frontend/events/EventsScreen.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/deluxe/PlaySongScreenSongTypeSelect.h"
#include "game/frontend/leaderboards/LeagueScreen.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/news/LiveopsNewsFeedDialog.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/profile/ProfileScreen.h"
#include "game/frontend/profile/customisations/CustomisationsScreen.h"
#include "game/frontend/profile/naming/CreateProfileScreen.h"
#include "game/frontend/promos/reactivation/ReactivationBundleDialog.h"
#include "game/frontend/promos/reactivation/ReactivationBundlesController.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/results/nextsong/PlayNextSongScreen.h"
#include "game/frontend/rewards/boxes/dialogs/NotEnoughLikesForWishlistBoxDialog.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"
#include "game/frontend/rewards/cases/AdChooseRewardDialog.h"
#include "game/frontend/rewards/songchoice/FreeSongChoicePromoScreen.h"
#include "game/frontend/rewards/songchoice/FtueSelectSongScreen.h"
#include "game/frontend/seasons/SeasonEndedDialog.h"
#include "game/frontend/shop/ShopScreen.h"
#include "game/frontend/social/SocialScreen.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/frontend/tutorials/questionnaire/IntroQuestionnaireDialog.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireController.h"
#include "game/rhythmgame/calibration/ManualCalibrationNumericScreen.h"
#include "game/rhythmgame/hud/RhythmGameAccuracyFeedback.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/hud/RhythmGameMissedUI.h"
#include "game/services/news/NewsGameForTests.h"
#include "game/ui/input/IBackButton.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/popups/PopupScreen.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/config/boxes.h"
#include "model/config/gameplay.h"
#include "model/config/interface.h"
#include "model/config/promos.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.h"

namespace lumaro {

namespace {

using InputInGame = GameTest;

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

TEST_F(InputInGame, APressThatALockBreaksOffIsNoTap) {
  const Vec2 cover = Finger::MiddleOf(*FindAll("Page/Box").at(0));
  Finger::Touch(TouchPhase::Began, cover);
  Wait(0.05f);
  {
    const InteractionLock lock(Ask<EventBus>(), "Test");
    Wait(0.05f);
  }
  Finger::Touch(TouchPhase::Ended, cover);
  Wait(1);
  EXPECT_FALSE(Shown<PlaySongScreenSongTypeSelect>());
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

// ---- The back key

class BackKeyInGame : public NewsTest {
 protected:
  struct Case {
    const char* screen;
    std::function<void()> open;
    std::function<UIScreen*()> find;
    std::string_view answer;
  };

  template <class T> std::function<UIScreen*()> Sees() {
    return [this] { return Shown<T>(); };
  }
  template <class T> std::function<void()> Opens(std::function<void(T&)> setUp = {}) {
    return [this, setUp] {
      Ask<ScreenManager>().RequestScreen<T>(
          {&Ask<ScreenManager>(), [setUp](T* screen) {
             if (setUp) setUp(*screen);
             screen->Enter();
           }});
    };
  }
  std::string AnswerOf(const std::function<UIScreen*()>& screen) {
    PressBack();
    if (Shown<PopupScreen>()) {
      PressBack();
      return "asks whether to quit";
    }
    return screen() ? "stays" : "closes";
  }
  void Check(const std::vector<Case>& cases) {
    for (const Case& row : cases) {
      SCOPED_TRACE(row.screen);
      if (row.open) row.open();
      ASSERT_TRUE(Until([&] { return row.find() && !Ask<InteractionLocker>().Locked(); }));
      EXPECT_EQ(AnswerOf(row.find), row.answer);
      if (UIScreen* screen = row.find(); screen && row.open) screen->Close();
      Wait(1);
    }
  }

  Ptr<vantor::model::GachaBoxTO> BoxOfCards() {
    auto& content = Ask<config::GameConfig>();
    auto cards = New<vantor::model::CardAndCountTO>(content.Root());
    cards->set_card(&content.Cards[0]);
    cards->count = 1;
    auto box = New<vantor::model::GachaBoxTO>(content.Root());
    box->cardSelection = New<vantor::model::CardSelectionTO>(content.Root());
    box->cardSelection->cardOptions.Add(cards);
    return box;
  }
  void OfferFirstSong() {
    auto& factory = Ask<EngineFactory>();
    factory.InstantiateUIScreen<FtueSelectSongScreen>(
        Ask<config::GameConfig>().UIConfig->Screens->FtueSelectSongScreen(), factory.GetLayer(ScreenLayer::Dialog),
        {&factory, [this](FtueSelectSongScreen* screen) {
           screen->Setup({Beatmap("kites")}, {});
           screen->Enter();
         }});
  }
};

TEST_F(BackKeyInGame, TheBackKeyLeadsToTheHomeScreenAndThereOffersToQuit) {
  const struct {
    std::vector<const char*> taps;
    std::function<UIScreen*()> isOpen;
    int pressesToHome;
  } cases[] = {
      {{"Tabs/Songs"}, Sees<SongCollectionScreen>(), 1},
      {{"Tabs/Songs", "Options"}, Sees<OptionsDialog>(), 2},
      {{"Tabs/Songs", "Options", "Buttons/Calibration"}, Sees<ManualCalibrationNumericScreen>(), 2},
      {{"Tabs/Shop"}, Sees<ShopScreen>(), 1},
      {{"Tabs/Events"}, Sees<EventsScreen>(), 1},
      {{"Tabs/Friends"}, Sees<SocialScreen>(), 1},
      {{"Tabs/League"}, Sees<LeagueScreen>(), 1},
      {{"Tabs/Friends", "Top/League"}, Sees<LeagueScreen>(), 1},
      {{"Tabs/Style"}, Sees<CustomisationsScreen>(), 1},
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

TEST_F(BackKeyInGame, ADialogClosesUnlessThePlayerMustAnswerIt) {
  auto& content = Ask<config::GameConfig>();
  const auto tooFewWishes = [this](bool mayCancel) {
    return Opens<NotEnoughLikesForWishlistBoxDialog>([mayCancel](auto& dialog) {
      dialog.Setup(nullptr, {}, {}, mayCancel);
    });
  };
  const auto welcomeBack = [&] {
    Ask<ReactivationBundlesController>().ShowReactivationBundle(
        &content.ReactivationBundles[0], {}, /*debugCheat=*/true);
  };
  const auto freeSong = [&] {
    Ask<FreeSongChoicePromos>().TriggerFreeSongChoicePromo(&content.FreeSongChoicePromos[0], {});
  };
  const auto questions = [&] {
    Ask<ICoroutineRunner>().StartCoroutine(Ask<QuestionnaireController>().Show(&content.Questionnaires[0]));
  };
  Check({
      {"news", [this] { Tap("NewsWidget/Open"); }, Sees<LiveopsNewsFeedDialog>(), "closes"},
      {"too few wishes", tooFewWishes(true), Sees<NotEnoughLikesForWishlistBoxDialog>(), "closes"},
      {"too few wishes, at the end of a box", tooFewWishes(false), Sees<NotEnoughLikesForWishlistBoxDialog>(), "stays"},
      {"cards for an ad", Opens<AdChooseRewardDialog>([this](auto& dialog) { dialog.Setup({BoxOfCards()}); }),
       Sees<AdChooseRewardDialog>(), "closes"},
      {"name", Opens<CreateProfileScreen>(), Sees<CreateProfileScreen>(), "stays"},
      {"season's end", Opens<SeasonEndedDialog>(), Sees<SeasonEndedDialog>(), "stays"},
      {"questionnaire", questions, Sees<IntroQuestionnaireDialog>(), "stays"},
      {"free song", freeSong, Sees<FreeSongChoicePromoScreen>(), "stays"},
      {"bundle of a returning player", welcomeBack, Sees<ReactivationBundleDialog>(), "closes"},
      {"first song", [this] { OfferFirstSong(); }, Sees<FtueSelectSongScreen>(), "asks whether to quit"},
  });

  auto& backKey = Ask<IBackButton>();
  backKey.Clean();
  backKey.AddScreen(Shown<MainMenu>());  // the only screen, as during a change of tabs
  EXPECT_EQ(AnswerOf(Sees<MainMenu>()), "asks whether to quit");
}

TEST_F(BackKeyInGame, ABoxIsNotLeftBeforeItsEnd) {
  for (const config::GachaBoxTemplate& box : Ask<config::GameConfig>().GachaBoxTemplates)
    if (box.idLabel == "song") Cheat(vantor::commands::CheatType::ForceGachaBox, 0, static_cast<int>(box.id));
  Wait(1);
  Tap("Slots/Slot");
  Tap("Buttons/Confirm");
  Cheat(vantor::commands::CheatType::SkipTime, 0, 3);
  Wait(1);
  Tap("Slots/Slot", 2);
  EXPECT_EQ(AnswerOf(Sees<OpenCaseFlow>()), "stays");
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  Wait(1);
  EXPECT_EQ(AnswerOf(Sees<OpenCaseFlow>()), "closes");
}

TEST_F(BackKeyInGame, ASongIsPausedAndItsResultsLeadOn) {
  auto& gameplay = *Ask<config::GameConfig>().Gameplay;
  gameplay.softFailEnabled = false;
  gameplay.failDelayBeforeShowingContinueScreen = 3;  // seconds in which RhythmGameMissedUI is shown
  Tap("Page/Play");
  ASSERT_TRUE(Until([this] { return CanTap("Pause") && Shown<RhythmGameAccuracyFeedback>(); }));
  PressBack();
  EXPECT_TRUE(CanTap("Buttons/Quit")) << "the words over the track leave the key to the song";
  PressBack();
  EXPECT_FALSE(CanTap("Buttons/Quit"));
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameMissedUI>() != nullptr; }));
  EXPECT_EQ(AnswerOf(Sees<RhythmGameMissedUI>()), "stays");
  Check({{"offer to go on", {}, Sees<RhythmGameContinueScreen>(), "stays"}});
  Tap("Buttons/End");
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Wait(6);
  PressBack();  // continues, like the button of the results
  Check({{"next song", {}, Sees<PlayNextSongScreen>(), "stays"}});
  Tap("Home", 3);

  TouchDevice::ActAsTouchScreen();
  Tap("Page/Play");
  Check({{"intro", {}, Sees<RhythmGameIntroHUD>(), "closes"}});
  EXPECT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
}

}  // namespace

}  // namespace lumaro
