#include "game/frontend/boxslots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/navigation/PlaySongScreenModel.h"
#include "game/frontend/rewards/boxes/BoxesGameForTests.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"
#include "game/text/Lang.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/commands/ChooseBeatmapOption_VexorAuditCmd.h"
#include "logic/campaign/songs/LikedBeatmapsSystem.h"
#include "logic/platform/Require.h"

namespace lumaro {

namespace {

class Boxes : public BoxesTest {
 protected:
  void PlayTheSongAndComeHome() {
    Tap("Page/Play");
    FinishTheSongAndComeHome();
  }
  void Film(std::string_view name, int pictures, float seconds) {
    for (int index = 0; index < pictures; ++index) {
      Picture(Concat(name, "-", index < 10 ? "0" : "", index));
      Wait(seconds);
    }
  }
};

TEST_F(Boxes, TheFirstSongFillsABoxThatHoldsASongToPlay) {
  EXPECT_EQ(Slot(0), Filled(0));
  PlayTheSongAndComeHome();
  EXPECT_EQ(Slot(0), "Start | 5 s");
  EXPECT_EQ(Slot(1), Filled(30)) << "what is left over begins the next, at its own price";

  TapSlot(0);
  Picture("start");
  Tap("Buttons/Confirm");
  Picture("counting");
  PassMinutes(1);
  EXPECT_EQ(Slot(0), "Open | !");
  Picture("ready");

  Tap(*SlotObjects()[0], 0.4f);
  Film("opening", 40, 0.3f);
  ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(SongsOwned(), 4);
  const config::BeatmapTemplate* won = Ask<logic::UserBeatmaps>().Songs()[3].template_();
  EXPECT_EQ(won, Beatmap("postcard")) << "an easy song for everybody";
  EXPECT_TRUE(
      Read("OpenCaseFlow/Frame/Page/Song").starts_with("New song | " + Lang::Tran(won->Song()->SongTitleLoc())));

  Tap("Page/Continue", 2);
  Picture("home");
  EXPECT_EQ(Unseen(), "");
  EXPECT_EQ(Slot(0), "");
  EXPECT_EQ(Ask<PlaySongScreenModel>().CurrentBeatmapTemplate().get(), won);
  PlayTheSongAndComeHome();
  EXPECT_EQ(Ask<logic::UserBeatmaps>().Songs()[3].PlayedCount, 1);
  EXPECT_EQ(Slot(1), Filled(130));
}

TEST_F(Boxes, ABoxWithNothingLeftToGiveBringsAnEarnedDeluxeChart) {
  OpenAllVenuesSongs();
  OwnAllSongs("minnows");
  OpenDeluxeCharts();
  Reach("kites", /*gradeRank=*/5);
  PutIntoSlot(0, "cards");
  StartSlot(0);
  PassMinutes(1);
  Own("minnows");
  TapSlot(0);
  GoThroughWhatIsShown();
  EXPECT_TRUE(Ask<logic::UserBeatmaps>().IsOwned(Beatmap("kites_pro")));
}

TEST_F(Boxes, AFullWishListBringsOneBoxThatGrantsAWish) {
  Row(Content().GachaBoxTemplates, "wish")->Cadence[0].Cadence = 0;  // without the boxes before it
  for (const char* ofBeginners : {"first_case", "song"}) Row(Content().GachaBoxTemplates, ofBeginners)->Cadence.Clear();
  auto& wishes = Ask<logic::LikedBeatmapsSystem>();
  for (const char* song : {"tram", "comet", "minnows"})
    Ask<logic::VexorLegacyClient>().Execute(wishes.GetAuditLikeBeatmap(*Beatmap(song)));
  Ask<logic::UserTransactions>().MarkAllTransactionStepsSeen(*Give({Money("coins", 700)}));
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
  EXPECT_TRUE(CanTap("Page/Continue")) << "touches hurry the show";
  GoThroughWhatIsShown();
  EXPECT_EQ(SongsOwned(), 4);
  EXPECT_EQ(wishes.GetTotalNumLikedAndUnownedBeatmaps(), 2);

  for (const char* song : {"ferry", "orchard"})
    if (!Ask<logic::UserBeatmaps>().IsOwned(Beatmap(song)))
      Ask<logic::VexorLegacyClient>().Execute(wishes.GetAuditLikeBeatmap(*Beatmap(song)));
  Give({Money("coins", Ask<logic::UserCampaignGachaBoxSlots>().GetAmountToStartCountdown())});
  EXPECT_EQ(Ask<logic::UserCampaignGachaBoxSlots>().Data().nextGachaBoxForSlot->box()->idLabel, "wish")
      << "the next one, because no slot holds one any more";
}

TEST_F(Boxes, TheLastSongComesInOneOfManyBoxes) {
  OpenAllVenuesSongs();
  OwnAllSongs("minnows");
  auto& slots = Ask<logic::UserCampaignGachaBoxSlots>();
  vantor::model::CampaignGachaBoxSlotTO& slot = slots.Data().slots[0];
  std::vector<std::string> boxes;
  auto& cadence = Row(Content().GachaBoxTemplates, "song")->Cadence;
  cadence.RemoveAt(0);  // of beginners
  const auto expected = std::size_t(cadence[0].Cadence) + 1;
  while ((boxes.empty() || boxes.back() != "song") && boxes.size() < expected + 10) {
    slots.Cmd_AddProgressToSlot(slot, slot.requiredAmount - slot.currentAmount);
    boxes.push_back(slot.gachaBox->box()->idLabel);
    slot.gachaBox = nullptr;
    slot.currentAmount = 0;
  }
  EXPECT_EQ(boxes.size(), expected) << "the history of boxes must be as long";
}

TEST_F(Boxes, TheRulesGiveOneOptionOfABoxOnceAndTakeItOutOfTheNext) {
  OpenDeluxeCharts();
  Own("comet");
  for (const char* song : {"kites", "comet"}) Reach(song, /*gradeRank=*/5);
  const Ref<logic::Transaction> given = Give({Box("deluxe"), Box("deluxe"), Box("song"), Money("gems", 1)});
  const auto boxes = given->FindStepsForType<logic::GachaBoxTransactionStep>();
  ASSERT_EQ(boxes.size(), 3u);
  const auto choose = [this](int uid, std::string_view song) -> std::string {
    auto audit = Make<vantor::commands::ChooseBeatmapOption_VexorAudit>();
    audit->transactionId = uid;
    audit->beatmapId = Beatmap(song)->id;
    const logic::VexorResult result = logic::ResultOf([&] {
      return Ask<DiContainer>().Create<logic::ChooseBeatmapOption_VexorAuditCmd>()->Execute(*audit);
    });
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

}  // namespace

}  // namespace lumaro
