#include "engine/ui/CanvasGroup.h"
#include "game/app/lifecycle/SceneContextEvents.h"
#include "game/app/lifecycle/SceneEvents.h"
#include "game/frontend/availability/SongAvailabilityDialog.h"
#include "game/frontend/availability/SongUnlockedDialog.h"
#include "game/frontend/deluxe/DifficultyScoringExplainedDialog.h"
#include "game/frontend/deluxe/HowToGetDeluxeBeatmapsDialog.h"
#include "game/frontend/deluxe/PlaySongScreenSongTypeSelect.h"
#include "game/frontend/mainmenu/MainMenuController.h"
#include "game/frontend/options/SupportDialog.h"
#include "game/frontend/playsong/PostTransitionPopups.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/songchoice/FreeSongChoicePromoScreen.h"
#include "game/frontend/songchoice/FtueSelectSongScreen.h"
#include "game/frontend/songcollection/SongCollectionScreen.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/robot/GameForTests.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/comms/CommsBootstrap.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/ScreenManager.h"
#include "game/ui/theme/GradeRings.h"
#include "game/ui/tutorials/FtueUiElements.h"
#include "logic/features/FeatureFlags.h"
#include "logic/gates/HardGates.h"
#include "logic/profile/FrontendStateData.h"
#include "logic/profile/UserBeatmaps.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/transactions/SongTransactionSteps.h"
#include "logic/transactions/UserTransactions.h"
#include "model/config/interface.h"

namespace lumaro {

class HomeTest : public GameTest {
 protected:
  std::string Chosen() { return Ask<PlaySongScreenModel>().CurrentBeatmapTemplate()->idLabel; }
  float Rings() { return FindAll("Song/Best/Grade").at(0)->GetComponent<GradeRings>()->Grade(); }
  static bool IsSeen(EdgeScreen* bar) {
    return bar->IsVisible() && bar->ActiveInHierarchy() && bar->GetComponent<CanvasGroup>()->Alpha() == 1;
  }
  static bool SongIsPlaying() {
    const auto game =
        *DiSceneContext::Current ? (*DiSceneContext::Current)->Container()->Resolve<GameController>() : nullptr;
    return game && game->CurrentState() == GameController::StateType::Playing;
  }
  void PlayPerfectly(std::string_view button = "Page/Play") {
    Tap(button);
    ASSERT_TRUE(Until([] { return SongIsPlaying(); }));
    const Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
    finger->PlaySong({});
    ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 200));
    finger->Forget();
    Wait(3);
  }
  // Does what src/logic does when a session begins.
  template <class TStep, class TWhich> void Announce(const TWhich& songs) {
    const Ref<logic::Transaction> news =
        Ask<logic::VexorLegacyClient>().Context().DiContainer()->Create<logic::Transaction>();
    news->Setup(logic::RewardSource::SongRemoval);
    news->AddStep(New<TStep>(Ask<config::GameConfig>().Root(), songs));
    news->Complete();
  }
  void ShowWhatWaits() {
    Ask<PostTransitionPopups>().ShowPostTransitionPopupsIfNotAlready();
    Wait(1);
  }
};

TEST_F(HomeTest, MoneyAndPlayerAreBackFromEveryTab) {
  for (const char* tab : {"Tabs/Shop", "Tabs/Songs", "Tabs/Events", "Tabs/Friends"}) {
    Tap(tab, 2);
    Tap("Tabs/Play", 2);
    EXPECT_TRUE(IsSeen(Shown<CurrencyHUD>())) << tab;
    EXPECT_TRUE(IsSeen(Shown<CurrencyHUDProfileElement>())) << tab;
  }
}

TEST_F(HomeTest, ASongsStarsLightItsRingsAndNothingStaysUnseen) {
  config::GameConfig& content = Ask<config::GameConfig>();
  content.FeatureFlags->ShufflePlayResultsFlowPlayNextEnabled_id = content.FeatureFlags->ShufflePlayEnabled_id;
  PlayPerfectly();
  Picture("play-next");
  const std::string offered = Read("Songs/A");
  Tap("Another");
  EXPECT_NE(Read("Songs/B"), offered);
  Tap("Button_Continue", 2);
  Tap("Home", 0);

  ASSERT_TRUE(Until([] { return !FindAll("Song/Best/Grade").empty(); }));
  EXPECT_EQ(Rings(), 0) << "as it was before the play";
  EXPECT_TRUE(Until([this] { return Rings() == 3; }));
  Picture("stars");
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }, 6))
      << "it must not hold the player for long";
  EXPECT_EQ(Rings(), 5);
  EXPECT_EQ(Read("Player/Texts/Stars"), "5");
  EXPECT_EQ(Chosen(), "kites");
  for (auto* step : Ask<logic::UserTransactions>().GetUnseenSteps<logic::CurrencyTransactionStep>())
    ADD_FAILURE() << step->Currency()->idLabel;
}

TEST_F(HomeTest, AClosedDialogIsNotInMemoryDuringASong) {
  auto inMemory = [] {  // an instance or a template
    return std::ranges::any_of(
        AllSceneObjects(), [](SceneObject* each) { return each->GetComponent<SupportDialog>(); });
  };
  auto opens = [this] {
    Ask<ScreenManager>().RequestDialog<SupportDialog>();
    return Until([this] { return Shown<SupportDialog>() != nullptr; });
  };
  ASSERT_TRUE(opens());
  PressBack();
  EXPECT_TRUE(inMemory());
  Tap("Page/Play");
  ASSERT_TRUE(Until([] { return SongIsPlaying(); }));
  EXPECT_FALSE(inMemory());
  Ask<Signal<GotoMainMenu_Event>>().Dispatch({.ComingFromSong = true});
  ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
  EXPECT_TRUE(opens()) << "it is loaded again";
}

TEST_F(HomeTest, ASongPlayedAgainOffersOneNextSong) {
  config::GameConfig& content = Ask<config::GameConfig>();
  content.FeatureFlags->ShufflePlayResultsFlowPlayNextEnabled_id = content.FeatureFlags->ShufflePlayEnabled_id;
  PlayPerfectly();
  PlayPerfectly("Buttons/Again");
  EXPECT_EQ(FindAll("Another").size(), 1u);
}

TEST_F(HomeTest, OnlyAnOwnedDeluxeChartCanBeChosen) {
  EXPECT_TRUE(FindAll("Box/Deluxe").empty());
  Tap("Page/Box");
  Picture("type-locked");
  Tap("Content/Deluxe");
  EXPECT_EQ(Chosen(), "kites");
  PressBack();
  Own("kites_pro");
  Tap("Chart/Choose");
  Tap("Content/Deluxe");
  EXPECT_EQ(Chosen(), "kites_pro");
  EXPECT_FALSE(Shown<PlaySongScreenSongTypeSelect>()) << "it closes by itself";
  Picture("deluxe");
  EXPECT_EQ(FindAll("Box/Deluxe").size(), 1u) << "the background says so";
}

TEST_F(HomeTest, APressThatALockBreaksOffIsNoTap) {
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

TEST_F(HomeTest, AnUnlockedSongIsPresentedThroughTheCallersLock) {
  std::optional<InteractionLock> callersLock(std::in_place, Ask<EventBus>(), "Test");
  int closings = 0;
  auto present = [&](SongUnlockedDialog* dialog) {
    dialog->Setup(Beatmap("comet"), {dialog, [&] { ++closings; }}, /*forceUnlock=*/true);
    dialog->Enter();
  };
  Ask<ScreenManager>().RequestScreen<SongUnlockedDialog>({&Ask<ScreenManager>(), present});
  Wait(2);
  ASSERT_TRUE(Shown<SongUnlockedDialog>());
  Picture("song-unlocked");
  Tap("Page/Continue");
  EXPECT_EQ(closings, 1);
  EXPECT_FALSE(EventSystem::Current()->ActiveAndEnabled()) << "the caller's lock holds again";
  callersLock.reset();
  EXPECT_TRUE(EventSystem::Current()->ActiveAndEnabled());
}

TEST_F(HomeTest, TheLooksAreCoveredUntilTheirGateOpens) {
  config::GameConfig& content = Ask<config::GameConfig>();
  auto gate = New<config::FtueUiElementTemplate>(content.Root());
  gate->id = 7003;
  gate->uiElements = {"customisations-screen"};
  gate->showRequirement = New<config::RequirementTemplate>(content.Root());
  auto milestone = New<config::RequireStarMilestone>(content.Root());
  milestone->set_starMilestone(&content.StarMilestones[1]);
  milestone->comparer = config::ComparisonOperator::GreaterThanOrEqual;
  gate->showRequirement->requirements.Add(milestone);
  content.FtueUiElements.Add(gate);
  Ask<FtueUiElements>().OnInjected();
  Ask<ICoroutineRunner>().StartCoroutine(Ask<MainMenuController>().StartCustomisationsFlow());
  Wait(2);
  Picture("looks-covered");
  EXPECT_EQ(Read("Words/Stars"), "3");
  EXPECT_NE(Finger::WhatHinders(*FindAll("Parts/BannersTab").at(0)), "");
  Tap("Tabs/Play", 2);
  EXPECT_TRUE(Shown<PlaySongScreen>()) << "the tabs stay free";
}

TEST_F(HomeTest, WhoLacksADeluxeChartIsLedToTheSongsThatGiveOne) {
  Ask<ScreenManager>().RequestDialog<DifficultyScoringExplainedDialog>();
  Wait(1);
  Picture("difficulties");
  Tap("Continue");
  Ask<ScreenManager>().RequestDialog<HowToGetDeluxeBeatmapsDialog>();
  Wait(1);
  Picture("how-to-deluxe");
  Tap("Continue");
  EXPECT_EQ(Read("Filters/Filter"), "Deluxe to earn");
}

TEST_F(HomeTest, ASongWonElsewhereIsTheOneAtHomeAfterwards) {
  Own("postcard");
  Tap("Tabs/Events");
  Ask<PlaySongScreenController>().TriggerPlaySongScreenCollectedAnimation(Beatmap("postcard"));
  Wait(1);
  EXPECT_EQ(Chosen(), "kites");
  Tap("Tabs/Play", 2);
  EXPECT_EQ(Chosen(), "postcard");
  Picture("long-title");
}

TEST_F(HomeTest, SongsThatRestAreMadeUpForWithTimeToPlay) {
  const std::vector<std::uint32_t> songs{Beatmap("moths")->id, Beatmap("volcano")->id};
  Announce<logic::SongsDisabledTransactionStep>(songs);
  Announce<logic::SongsReenabledTransactionStep>(std::vector{songs[0]});
  ShowWhatWaits();
  ASSERT_TRUE(Shown<SongsDisabledDialog>());
  Picture("songs-disabled");
  PressBack();  // the dialog claims the reward anyway
  EXPECT_GT(Ask<logic::HardGates>().HardGatePassTimeLeft(), TimeSpan::FromMinutes(119));
  Picture("pass");
  ASSERT_TRUE(Until([this] { return Shown<SongsEnabledDialog>() != nullptr; }, 5));
  Tap("Ok");
  EXPECT_FALSE(Ask<logic::UserTransactions>().HasUnseenTransactions());
  EXPECT_FALSE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup());
}

TEST_F(HomeTest, ASongThatHasLeftIsReplaced) {
  Announce<logic::SongRemovedTransactionStep>(Beatmap("moths")->id);
  ShowWhatWaits();
  Picture("song-removed");
  Tap("Ok");
  EXPECT_EQ(Ask<logic::UserBeatmaps>().NumUnlockedSongs(), 4);
}

TEST_F(HomeTest, APresentIsChosenByEarAmongTheSongsThatAreNew) {
  Own("tram");
  for (auto& promo : Ask<config::GameConfig>().FreeSongChoicePromos) promo.requirements = nullptr;
  ShowWhatWaits();
  ASSERT_TRUE(Shown<FreeSongChoicePromoScreen>());
  const std::vector<FtueSelectSongElement*> choices = FindComponents<FtueSelectSongElement>();
  ASSERT_EQ(choices.size(), 2u);
  Tap("Confirm");
  EXPECT_TRUE(Shown<FreeSongChoicePromoScreen>()) << "nothing is chosen yet";
  Tap(*choices[1]->Owner());
  Picture("present");
  Tap("Confirm");
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("comet")));
}

TEST_F(HomeTest, ANewVersionIsMentionedOnce) {
  Ask<CommsBootstrap>().OnOptionalUpgrade(nullptr);
  ShowWhatWaits();
  Picture("new-version");
  EXPECT_TRUE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup());
  Tap("A");
  ShowWhatWaits();
  EXPECT_FALSE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup());
}

TEST_F(HomeTest, WhoLingersAtHomeIsPointedToPlayOnce) {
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
  EXPECT_FALSE(isPointedAfter(4)) << "he looks at his songs";
  Tap("Tabs/Play", 0);
  EXPECT_FALSE(isPointedAfter(2));
  EXPECT_TRUE(isPointedAfter(2));
  Ask<logic::UserFtueFlags>().SetLocalClientFlag(flag.get(), false);
  EXPECT_FALSE(isPointedAfter(4));
}

TEST_F(HomeTest, ANewPlayerPicksHisFirstSong) {
  Tap("Tabs/Events");
  const TaskHandle action = Ask<ActionsSystem>().Run(
      ActionRequest::FromActions({New<config::ShowFtueSelectSongAction>(Ask<config::GameConfig>().Root())}));
  ASSERT_TRUE(Until([this] { return Shown<FtueSelectSongScreen>() != nullptr; }));
  Tap(*FindComponents<FtueSelectSongElement>().at(1)->Owner());
  Picture("first-song");
  Tap("Confirm", 3);
  EXPECT_EQ(Ask<logic::FrontendStateData>().SelectedBeatmap(), Beatmap("moths"));
  EXPECT_TRUE(action.Done());
}

}  // namespace lumaro
