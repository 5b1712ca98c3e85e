#include "game/frontend/boxes/BoxesForTests.h"
#include "game/frontend/boxes/opening/OpenCaseFlow.h"
#include "game/frontend/boxes/slots/CampaignGachaBoxesVisualController.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/boxes/commands/ChooseBeatmapOption_VexorAuditCmd.h"
#include "logic/campaign/LikedBeatmapsSystem.h"

namespace lumaro {

namespace {

using BoxOpening = BoxesTest;

TEST_F(BoxOpening, ATouchHurriesTheShowAndTheBackKeyEndsItOnlyAtItsEnd) {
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

TEST_F(BoxOpening, SeveralSongsOfOneBoxComeOneAfterTheOther) {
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

TEST_F(BoxOpening, OfTheDeluxeChartsThatHeHasEarnedThePlayerKeepsTheOneThatHeChoseLast) {
  Own("comet");
  for (const char* song : {"kites", "comet"}) Reach(song, /*gradeRank=*/5);
  PutIntoSlot(0, "deluxe");
  StartSlot(0);
  PassMinutes(2);
  TapSlot(0);
  ASSERT_TRUE(Until([this] { return CanTap("Fan/Song"); }));
  Wait(0.5f);
  Picture("options");
  const std::vector<SceneObject*> covers = FindAll("Fan/Song");
  ASSERT_EQ(covers.size(), 2u);
  for (SceneObject* cover : covers) Tap(*cover);
  Picture("option");
  const bool choseKites = Read("OpenCaseFlow/Frame/Page/Song").find("Kites") != std::string::npos;
  Tap("Songs/Keep");
  TapWhenItComes("Page/Continue", 2);
  EXPECT_EQ(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("kites_pro")), choseKites);
  EXPECT_EQ(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("comet_pro")), !choseKites);
  EXPECT_EQ(Unseen(), "");
}

TEST_F(BoxOpening, WhoHasEarnedADeluxeChartGetsItForTheBoxThatHeHasWaitedForInVain) {
  OpenAllVenuesSongs();
  for (const char* song : {"ferry", "orchard", "postcard", "tram", "comet"}) Own(song);
  Reach("kites", /*gradeRank=*/5);
  PutIntoSlot(0, "cards");
  StartSlot(0);
  PassMinutes(1);
  Own("minnows");
  TapSlot(0);
  GoThroughWhatIsShown();
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("kites_pro")));
}

TEST_F(BoxOpening, AShowThatThrowsClosesAndLeavesInputOn) {
  const Ref<logic::Transaction> given = Give({Box("song")});
  bool closed = false;
  Ask<ScreenManager>().RequestScreen<OpenCaseFlow>(
      {&Owner(), [&](OpenCaseFlow* flow) {
         flow->Setup(
             {.Boxes = Held(given->FindStepsForType<logic::GachaBoxTransactionStep>()),
              .OnRecordBoxTransitionOutComplete = {&Owner(), [&] { closed = true; }},
              .OnTransactionStepsSeen = {&Owner(), [](const TransactionSteps&) { throw Error("Broken on purpose"); }}});
         flow->Enter();
       }});
  TapWhenItComes("Page/Continue", 2);
  EXPECT_TRUE(closed);
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
  EXPECT_TRUE(CanTap("Page/Play"));
}

TEST_F(BoxOpening, TheRulesGiveOneOptionOfABoxOnceAndTakeItOutOfTheNext) {
  Own("comet");
  for (const char* song : {"kites", "comet"}) Reach(song, /*gradeRank=*/5);
  const Ref<logic::Transaction> given = Give({Box("deluxe"), Box("deluxe"), Box("song"), Money("gems", 1)});
  const auto boxes = given->FindStepsForType<logic::GachaBoxTransactionStep>();
  ASSERT_EQ(boxes.size(), 3u);
  const auto choose = [this](int uid, std::string_view song) -> std::string {
    auto audit = Make<vantor::commands::ChooseBeatmapOption_VexorAudit>();
    audit->transactionId = uid;
    audit->beatmapId = Beatmap(song)->id;
    const logic::VexorResult result =
        Ask<DiContainer>().Create<logic::ChooseBeatmapOption_VexorAuditCmd>()->Execute(*audit);
    return result.IsSuccessful() ? "given" : Concat(result.Error);
  };
  EXPECT_EQ(choose(9999, "kites_pro"), "9080");
  EXPECT_EQ(choose(given->RawSteps().back()->Uid(), "kites_pro"), "9081");
  EXPECT_EQ(choose(boxes[2]->Uid(), "kites_pro"), "9083");
  EXPECT_EQ(choose(boxes[0]->Uid(), "tram_pro"), "9084");
  EXPECT_EQ(choose(boxes[0]->Uid(), "kites_pro"), "given");
  EXPECT_EQ(choose(boxes[0]->Uid(), "comet_pro"), "9085");
  EXPECT_EQ(choose(boxes[1]->Uid(), "kites_pro"), "9084");
  EXPECT_EQ(choose(boxes[1]->Uid(), "comet_pro"), "given");
}

TEST_F(BoxOpening, AFullWishListBringsOneBoxThatGrantsAWish) {
  auto& wishes = Ask<logic::LikedBeatmapsSystem>();
  for (const char* song : {"tram", "comet", "minnows"})
    Ask<logic::VexorLegacyClient>().Execute(wishes.GetAuditLikeBeatmap(*Beatmap(song)));
  Ask<logic::UserTransactions>().MarkAllTransactionStepsSeen(*Give({Money("coins", 240)}));
  Ask<CampaignGachaBoxesVisualController>().RequestVisualsRefresh();
  std::string boxes;
  for (const auto& slot : Ask<logic::CampaignGachaBoxesSystem>().GetActiveSlots())
    boxes += slot.gachaBox->box()->idLabel + " ";
  ASSERT_EQ(boxes, "welcome wish cards ");

  TapSlot(1);
  Picture("wish");
  Tap("Buttons/Confirm");
  PassMinutes(2);
  Tap(*SlotObjects()[1], 0);
  ASSERT_TRUE(Until([this] { return Shown<OpenCaseFlow>(); }));
  for (int touch = 0; touch < 6; ++touch) {
    Finger::Touch(TouchPhase::Began, {100, 900});
    Wait(0.1f);
    Finger::Touch(TouchPhase::Ended, {100, 900});
    Wait(0.1f);
  }
  EXPECT_FALSE(CanTap("Page/Continue")) << "a touch does not hurry the granting of a wish";
  GoThroughWhatIsShown();
  EXPECT_EQ(SongsOwned(), 4);
  EXPECT_EQ(wishes.GetTotalNumLikedAndUnownedBeatmaps(), 2);
}

}  // namespace

}  // namespace lumaro
