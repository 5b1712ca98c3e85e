#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/frontend/rewards/RewardsForTests.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/text/Lang.h"
#include "game/ui/InteractionLocker.h"

namespace lumaro {

namespace {

using vantor::commands::CheatType;

class Boxes : public RewardsTest {
 protected:
  std::vector<SceneObject*> SlotObjects() {
    std::vector<SceneObject*> slots;
    for (Transform* slot : FindAll("Boxes/Slots")[0]->Transform()->Children())
      if (slot->Owner()->ActiveSelf()) slots.push_back(slot->Owner().get());
    return slots;
  }
  std::string Slot(int index) { return Read(*SlotObjects()[index]); }
  void TapSlot(int index) { Tap(*SlotObjects()[index]); }
  void PutIntoSlot(int index, std::string_view box) {
    Cheat(CheatType::ForceGachaBox, index, static_cast<int>(Row(Content().GachaBoxTemplates, box)->id));
    Wait(0.1f);
  }
  void StartSlot(int index) {
    TapSlot(index);
    Tap("Buttons/Confirm");
  }
  void PassMinutes(int minutes) {
    Cheat(CheatType::SkipTime, 0, minutes);
    Wait(0.2f);
  }
  void GiveGems(int amount) { Present({.Transaction = Give({Money("gems", amount)})}, 3); }

  GameController* SongThatPlays() {
    const Ref<DiSceneContext>& scene = *DiSceneContext::Current;
    GameController* game = scene && scene->Container() ? scene->Container()->Resolve<GameController>() : nullptr;
    return game && game->CurrentState() == GameController::StateType::Playing ? game : nullptr;
  }
  void PlayTheSongAndComeHome() {
    Tap("Page/Play");
    ASSERT_TRUE(Until([this] { return SongThatPlays(); }));
    const Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
    finger->PlaySong({});
    ASSERT_TRUE(Until([this] { return !SongThatPlays(); }, 200));
    finger->Forget();
    TapWhenItComes("Button_Continue", 2);
    if (CanTap("Button_Continue")) Tap("Button_Continue", 2);
    TapWhenItComes("Home");
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>(); }));
    Wait(1);
  }
  void Film(std::string_view name, int pictures, float seconds) {
    for (int index = 0; index < pictures; ++index) {
      Picture(Concat(name, "-", index < 10 ? "0" : "", index));
      Wait(seconds);
    }
  }
};

TEST_F(Boxes, TheFirstSongFillsABoxWhoseCardsFillACaseThatGivesASongToPlay) {
  EXPECT_EQ(Slot(0), "0/80");
  PlayTheSongAndComeHome();
  EXPECT_EQ(Slot(0), "Start | 5 s");
  EXPECT_EQ(Slot(1), "20/80") << "what is left over begins the next";

  TapSlot(0);
  Picture("start");
  Tap("Buttons/Confirm");
  Picture("counting");
  PassMinutes(1);
  EXPECT_EQ(Slot(0), "Open | !");
  Picture("ready");

  const std::string unseenBefore = Unseen();
  Tap(*SlotObjects()[0], 0.4f);
  Film("opening", 40, 0.3f);
  ASSERT_TRUE(Until([this] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(SongsOwned(), 4);
  const config::BeatmapTemplate* won = Ask<logic::UserBeatmaps>().Songs()[3].template_();
  EXPECT_EQ(won->Song()->GenreTags()[0]->idLabel, "pop") << "the genre of the case";
  EXPECT_TRUE(Read("OpenCaseFlow/Frame/Page/Song").starts_with("New song | " + Lang::Tran(won->Song()->SongTitleLoc())));

  Tap("Page/Continue", 2);
  Picture("home");
  EXPECT_EQ(Unseen(), unseenBefore);
  EXPECT_EQ(Slot(0), "");
  EXPECT_EQ(Ask<PlaySongScreenModel>().CurrentBeatmapTemplate().get(), won);
  PlayTheSongAndComeHome();
  EXPECT_EQ(Ask<logic::UserBeatmaps>().Songs()[3].PlayedCount, 1);
  EXPECT_EQ(Slot(1), "Start | 1 min") << "only the first box is a welcome";
}

TEST_F(Boxes, ThePriceOfNotWaitingFallsWithTheCountdownAndNobodyPaysForOneThatHasEnded) {
  GiveGems(100);
  PutIntoSlot(0, "song");
  StartSlot(0);
  TapSlot(0);
  Picture("skip");
  EXPECT_EQ(Read("Buttons/Confirm"), "18 · Open now");
  PassMinutes(2);
  EXPECT_EQ(Read("Buttons/Confirm"), "6 · Open now");
  PassMinutes(1);
  EXPECT_EQ(Read("Buttons/Confirm"), "Free");
  Tap("Buttons/Confirm");
  TapWhenItComes("Page/Continue");
  EXPECT_EQ(Gems(), 100);
  EXPECT_EQ(SongsOwned(), 4);
}

TEST_F(Boxes, WhileOneCountsDownAnotherOpensForGemsUnlessTheFirstEndsMeanwhile) {
  GiveGems(30);
  for (int slot : {0, 1, 2}) PutIntoSlot(slot, "song");
  StartSlot(0);
  EXPECT_EQ(Slot(1), "Next | 3 min");
  Picture("three");
  TapSlot(1);
  Picture("force");
  Tap("Buttons/Confirm");
  TapWhenItComes("Page/Continue", 3);
  EXPECT_EQ(Gems(), 12);
  EXPECT_EQ(Read("Money/Gems"), "12");
  EXPECT_EQ(SongsOwned(), 4);

  GiveGems(30);
  TapSlot(2);
  PassMinutes(3);
  Tap("Buttons/Confirm");
  EXPECT_EQ(Gems(), 42);
  EXPECT_EQ(Read("OpenCampaignGachaBoxConfirmationDialog/Sheet/Buttons/Confirm"), "Start unlocking");
}

TEST_F(Boxes, ATouchHurriesTheShowAndTheBackKeyEndsItOnlyAtItsEnd) {
  Present({.Transaction = Give({Box("song")})}, 0.6f);
  PressBack();
  EXPECT_FALSE(presenting.Done());
  Finger::Touch(TouchPhase::Began, {100, 100});
  Wait(0.05f);
  Finger::Touch(TouchPhase::Ended, {100, 100});
  EXPECT_TRUE(Until([this] { return CanTap("Page/Continue"); }, 1));
  PressBack();
  EXPECT_TRUE(presenting.Done());
  EXPECT_EQ(Unseen(), "");
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
}

TEST_F(Boxes, SeveralSongsOfOneBoxComeOneAfterTheOther) {
  Row(Content().GachaBoxTemplates, "song")->BeatmapPicker->PullCount = 3;
  Present({.Transaction = Give({Box("song")})});
  for (const char* button : {"Next | 2", "Next | 1", "Continue"}) {
    ASSERT_TRUE(Until([this] { return CanTap("Page/Continue"); }));
    EXPECT_EQ(Read("Page/Continue"), button);
    Tap("Page/Continue");
  }
  EXPECT_TRUE(presenting.Done());
  EXPECT_EQ(Unseen(), "");
}

}  // namespace

}  // namespace lumaro
