#include "game/app/events/FtueTriggerEvent.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/frontend/events/totaliser/TotaliserEvent_InfoDialog.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/home/shuffle/ShufflePlayFrontendController.h"
#include "game/frontend/news/LiveopsNewsFeedDialog.h"
#include "game/frontend/options/ChangeMusicPreferenceDialog.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenSubElement.h"
#include "game/frontend/rewards/RewardsGameForTests.h"
#include "game/frontend/rewards/songchoice/FtueSelectSongScreen.h"
#include "game/frontend/seasons/levels/Season_LevelRewardElement.h"
#include "game/frontend/tutorials/popups/TutorialPopupBubbleUi.h"
#include "game/frontend/tutorials/questionnaire/IntroQuestionnaireDialog.h"
#include "game/frontend/tutorials/questionnaire/QuestionnaireDialog.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/robot/careless/Surroundings.h"
#include "game/services/news/LiveopsNewsController.h"
#include "logic/profile/UserCampaignSongsProfile.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/requirements/Conditions.h"

namespace lumaro {

// Tests the tutorials of the shipped content, starting with the first question.
class FirstVisitTest : public RewardsTest {
 protected:
  bool MeetsTutorials() const override { return true; }
  bool MeetsIntro() const override { return true; }

  // Taps the first element of type T whose text starts with `words`.
  template <class T> void TapWords(std::string_view words, float thenWait = 1) {
    for (T* element : FindComponents<T>())
      if (Read(*element->Owner()).starts_with(words) && Finger::WhatHinders(*element->Owner()).empty())
        return Tap(*element->Owner(), thenWait);
    ADD_FAILURE() << "No '" << words << "' can be touched";
  }
  void Answer(std::string_view genre) {
    ASSERT_TRUE(Until([this] { return Shown<IntroQuestionnaireDialog>() && Takes("Rows/Answer"); }));
    TapWords<QuestionnaireAnswerElement>(genre);
    Tap("MultiChoice/Buttons/Continue");
  }
  // Ends before the song is confirmed.
  void AnswerAndChooseASong() {
    ASSERT_NO_FATAL_FAILURE(Answer("Dance"));
    ASSERT_TRUE(Until([this] { return Takes("Ready"); }));
    Tap("Ready");
    ASSERT_TRUE(Until([this] { return Shown<FtueSelectSongScreen>() && Takes("Confirm"); }));
    const std::string first = Read(*FindComponents<FtueSelectSongElement>().at(0)->Owner());
    EXPECT_TRUE(first.starts_with("Nine Moths")) << first << " is no dance song";
    TapWords<FtueSelectSongElement>("Kites");
  }
  void PlayTheFirstSongOfTheEvent() {  // up to the explanation of its lights
    Tap("Page/Play");
    ASSERT_TRUE(Until([this] { return Shown<TotaliserEvent_InfoDialog>() && CanTap("Buttons/Close"); }));
    Tap("Buttons/Close");
  }
  bool SongReaches(GameController::StateType state) {
    return Until([state] { return Surroundings::Song() && Surroundings::Song()->CurrentState() == state; }, 60);
  }
  std::string Preference() {
    std::string tags;
    for (const auto& score : Ask<logic::UserCampaignSongsProfile>().WeightingScores())
      if (score.weight3dp > 0) tags += score.tag()->idLabel;
    return tags;
  }

  // Continues through results, rewards and bubbles, until the home screen stays free.
  void GoHome() {
    for (int round = 0, freeRounds = 0; round < 200; ++round) {
      Wait(0.5f);
      if (Shown<TutorialPopupBubbleUi>()) {
        const std::string words = Read("Bubble/Paper");
        if (bubbles.empty() || bubbles.back() != words) bubbles.push_back(words);
        Picture(Concat("first-bubble-", bubbles.size()));
        if (Takes("Page/Play")) return;  // the last bubble leaves the home screen touchable
        Swipe(*FindAll("Bubble/Paper").at(0), {}, 0.5f);
      }
      if (Shown<LiveopsNewsFeedDialog>()) PressBack();

      freeRounds = Takes("Page/Play") && !Shown<TutorialPopupBubbleUi>() ? freeRounds + 1 : 0;
      if (freeRounds == 4) return;
      for (const char* button : {"Button_Continue", "Home", "Page/Continue", "Buttons/Continue", "Close"})
        if (Takes(button)) Tap(button, 0.5f);
    }
    Picture("first-stuck");
    FAIL() << "The player does not get home";
  }

  std::vector<std::string> bubbles;
};

TEST_F(FirstVisitTest, ANewPlayerIsLedFromTheQuestionnaireToTheirFirstRewards) {
  ASSERT_NO_FATAL_FAILURE(AnswerAndChooseASong());
  Picture("first-song");
  Tap("Confirm");
  ASSERT_NO_FATAL_FAILURE(PlayTheSong());
  ASSERT_NO_FATAL_FAILURE(GoHome());
  EXPECT_EQ(Preference(), "dance");
  EXPECT_EQ(bubbles.size(), 1u) << "only the box that waits";
  Picture("first-home");

  Tap("Slots/Slot");
  Tap("Buttons/Confirm", 7);
  Tap("Slots/Slot");
  ASSERT_NO_FATAL_FAILURE(GoHome());
  EXPECT_EQ(SongsOwned(), 4) << "the first box holds one";

  Reach("moths", 5);
  Ask<PlaySongScreenController>().SetSong(Beatmap("volcano"), vantor::model::SongSelectSourceType::SongCollection);
  Wait(1);
  ASSERT_NO_FATAL_FAILURE(PlayTheFirstSongOfTheEvent());
  ASSERT_TRUE(Until([this] { return Takes("Ready"); }, 60)) << "the third song has the first swipes";
  Tap("Ready");
  ASSERT_NO_FATAL_FAILURE(PlayTheSong());
  ASSERT_NO_FATAL_FAILURE(GoHome());
  EXPECT_TRUE(Read("StarRoad/Way").starts_with("The fir wood")) << Read("StarRoad/Way");
  EXPECT_EQ(bubbles.size(), 2u) << "now what the next box costs";

  int gems = Gems();
  Tap("Journey/StarRoad", 2);
  TapWords<StarMilestonesScreenSubElement>("15 | Claim", 3);
  EXPECT_EQ(Gems(), gems + 15);

  gems = Gems();
  Tap("Journey/Season", 6);
  TapWords<Season_LevelRewardElement>("10 | Claim", 3);
  EXPECT_EQ(Gems(), gems + 10);
  Tap("Top/Back");
  EXPECT_EQ(Unseen(), "");

  Tap("Right/Options");
  Tap("Settings");
  Tap("MusicPreference");
  ASSERT_TRUE(Shown<ChangeMusicPreferenceDialog>());
  EXPECT_EQ(Read("Content/Answer"), "Dance");
  Picture("first-preference");
  Tap("Buttons/Change");
  ASSERT_NO_FATAL_FAILURE(Answer("Pop"));
  ASSERT_TRUE(Until([this] { return !Shown<PlaySongScreen>(); })) << "the session begins anew";
  ASSERT_NO_FATAL_FAILURE(GoHome());
  EXPECT_EQ(Preference(), "pop");
  EXPECT_EQ(Ask<logic::UserCurrencies>().MusicPreferenceChangeCurrencyAmount(), 2);
}

TEST_F(FirstVisitTest, TheFirstBoxIsAnnouncedOnceItHasCome) {
  ASSERT_NO_FATAL_FAILURE(AnswerAndChooseASong());
  Tap("Confirm");
  ASSERT_TRUE(Until([] { return Surroundings::Song() && Surroundings::Song()->SongTime() > 1; }, 60));
  PressBack();
  Tap("Buttons/Quit");
  Tap("Buttons/Yes");
  ASSERT_NO_FATAL_FAILURE(GoHome());
  ASSERT_EQ(bubbles.size(), 1u);
  EXPECT_TRUE(bubbles[0].starts_with("Welcome!")) << bubbles[0];

  ASSERT_NO_FATAL_FAILURE(PlayTheFirstSongOfTheEvent());
  ASSERT_NO_FATAL_FAILURE(PlayTheSong());
  ASSERT_NO_FATAL_FAILURE(GoHome());
  EXPECT_TRUE(bubbles.back().starts_with("Your first box")) << bubbles.back();
  Tap("Slots/Slot");
  EXPECT_TRUE(CanTap("Buttons/Confirm")) << "the box can be opened";
}

TEST_F(FirstVisitTest, TheFirstSongWaitsForItsPlayerAlsoAfterAPause) {
  using State = GameController::StateType;
  ASSERT_NO_FATAL_FAILURE(AnswerAndChooseASong());
  Tap("Confirm");
  ASSERT_TRUE(SongReaches(State::WaitingForInputOnInteractions));
  Wait(0.5f);
  Picture("first-note");
  const double firstNote = Surroundings::Song()->SongTime();
  PressBack();
  ASSERT_EQ(Surroundings::Song()->CurrentState(), State::Paused);
  Tap("Buttons/Resume");
  ASSERT_TRUE(SongReaches(State::Playing));
  ASSERT_TRUE(SongReaches(State::WaitingForInputOnInteractions));
  EXPECT_NEAR(Surroundings::Song()->SongTime(), firstNote, 0.05);
}

TEST_F(FirstVisitTest, APlayerWhoLeavesTheFirstSongIsTaughtInTheNextOne) {
  using State = GameController::StateType;
  ASSERT_NO_FATAL_FAILURE(AnswerAndChooseASong());
  Tap("Confirm");
  ASSERT_TRUE(SongReaches(State::WaitingForInputOnInteractions));
  PressBack();
  Tap("Buttons/Quit");
  Tap("Buttons/Yes");
  ASSERT_NO_FATAL_FAILURE(GoHome());
  ASSERT_NO_FATAL_FAILURE(PlayTheFirstSongOfTheEvent());
  ASSERT_TRUE(SongReaches(State::WaitingForInputOnInteractions));
  const Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
  for (const TouchPhase phase : {TouchPhase::Began, TouchPhase::Ended})
    for (int lane = 1; lane <= 3; ++lane) finger->TouchNow(phase, lane, /*finger=*/lane);
  EXPECT_TRUE(SongReaches(State::RewindForMiss)) << "the song comes back to the note that nobody has played";
}

TEST_F(FirstVisitTest, AnIntroThatIsCutShortGoesOnWhereItStopped) {
  auto restart = [] { (*SessionContext::Current)->Container()->Resolve<Signal<RestartEvent>>()->Dispatch({}); };
  ASSERT_TRUE(Until([this] { return Shown<IntroQuestionnaireDialog>() && Takes("Rows/Answer"); }));
  TapWords<QuestionnaireAnswerElement>("Pop");
  Picture("first-question");
  PressBack();
  ASSERT_TRUE(Shown<IntroQuestionnaireDialog>()) << "the back key is no answer";
  restart();
  ASSERT_TRUE(Until([this] { return !Shown<IntroQuestionnaireDialog>(); }));

  ASSERT_NO_FATAL_FAILURE(Answer("Dance"));
  ASSERT_TRUE(Until([this] { return Takes("Ready"); }));
  Tap("Ready");
  ASSERT_TRUE(Until([this] { return Shown<FtueSelectSongScreen>(); }));
  restart();
  ASSERT_TRUE(Until([this] { return !Shown<FtueSelectSongScreen>(); }));
  EXPECT_TRUE(Until([this] { return Shown<FtueSelectSongScreen>() && Takes("Confirm"); }));
}

class LessonTest : public RewardsTest {
 protected:
  bool MeetsTutorials() const override { return true; }
};

// With a mouse, a song starts by itself.
TEST_F(LessonTest, ANewKindOfNoteIsExplainedBeforeASongThatStartsByItself) {
  ASSERT_TRUE(Until([this] { return Takes("Page/Play"); }));
  Tap("Page/Play");
  ASSERT_TRUE(Until([this] { return Takes("Ready"); }));
  EXPECT_TRUE(Read("Sheet/Content").starts_with("Tap |")) << Read("Sheet/Content");
  Tap("Ready");
  ASSERT_TRUE(Until([this] { return Surroundings::Song() && Takes("Ready"); }, 60));
  EXPECT_TRUE(Read("Sheet/Content").starts_with("Swipe |")) << Read("Sheet/Content");
  Picture("lesson-swipe");
  EXPECT_EQ(Surroundings::Song()->CurrentState(), GameController::StateType::TutorialPopups);
  Tap("Ready");
  EXPECT_TRUE(Until([] { return Surroundings::Song()->CurrentState() == GameController::StateType::Playing; }));
}

TEST_F(LessonTest, ABubbleAboutTheHomeScreenWaitsWhileTheSongListCoversIt) {
  ASSERT_TRUE(Until([this] { return Takes("Page/Play"); }));
  PressBack();  // closes the first bubble
  for (config::FtueFlag& flag : Ask<config::GameConfig>().FtueFlags)
    if (flag.idLabel == "knows_home") Ask<logic::UserFtueFlags>().SetFlag(&flag);
  Cheat(vantor::commands::CheatType::SetBeatmapPlayCount, Beatmap("kites")->id, 2);
  Tap("Tabs/Shop", 2);
  Tap("Tabs/Songs", 3);
  EXPECT_FALSE(Shown<TutorialPopupBubbleUi>());
  Tap("Tabs/Shop", 2);
  Tap("Tabs/Play", 3);
  ASSERT_TRUE(Shown<TutorialPopupBubbleUi>());
  EXPECT_TRUE(Read("Bubble/Paper").starts_with("Play well to earn stars")) << Read("Bubble/Paper");
  Picture("lesson-star-road");
  Tap("Journey/StarRoad", 2);
  EXPECT_FALSE(FindComponents<StarMilestonesScreenSubElement>().empty()) << "the bubble lets the tap through";
  EXPECT_FALSE(Shown<TutorialPopupBubbleUi>());
}

TEST_F(LessonTest, AfterEachSongComesOneStoryOfferOrQuestion) {
  ASSERT_TRUE(Until([this] { return Takes("Page/Play"); }));
  PressBack();  // closes the bubble
  Cheat(vantor::commands::CheatType::SetBeatmapPlayCount, Beatmap("kites")->id, 15);
  logic::FinishTutorial(Ask<logic::VexorLegacyClient>());
  Ask<LiveopsNewsController>().RefreshNews();
  Ask<PostTransitionPopups>().ShowPostTransitionPopupsIfNotAlready();
  Wait(2);
  EXPECT_TRUE(Takes("Page/Play")) << "none comes before the first song of a session";
  const std::pair<const char*, const char*> expected[] = {
      {"Story/View/Rows/Title", "A gift to begin with"},
      {"Sheet/Title", "New every day"},
      {"Content/Title", "Lantern bundle"},
      {"QuestionnaireDialog", "Did you like this song? | Kites over Velmora"}};
  for (const auto& [place, words] : expected) {
    SCOPED_TRACE(words);
    Ask<Signal<FtueTriggerEvent>>().Dispatch(FtueTriggerEvent(FtueTriggerEventType::OnRhythmGameResultFinished));
    Wait(0.1f);
    Ask<ShufflePlayFrontendController>().OnComingHome(/*fromRhythmGame=*/true);
    Ask<PostTransitionPopups>().ShowPostTransitionPopupsIfNotAlready();
    ASSERT_TRUE(Until([&] { return !FindAll(place).empty(); }));
    Wait(1);
    EXPECT_TRUE(Read(place).starts_with(words)) << Read(place);
    if (Shown<QuestionnaireDialog>()) break;
    PressBack();
    Wait(2);
    EXPECT_TRUE(Takes("Page/Play"));
  }
  Tap("Buttons/Yes", 2);
  Tap("Tabs/Events", 2);
  Tap("Tabs/Play", 3);
  EXPECT_TRUE(Takes("Page/Play")) << "the next question waits for another song";
}

}  // namespace lumaro
