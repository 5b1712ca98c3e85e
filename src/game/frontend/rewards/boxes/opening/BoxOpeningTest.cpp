#include "engine/ui/CanvasGroup.h"
#include "game/frontend/rewards/boxes/BoxesGameForTests.h"
#include "game/frontend/rewards/boxes/opening/OpenCaseFlow.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/ScreenManager.h"
#include "model/assets.h"

namespace lumaro {

namespace {

using BoxOpening = BoxesTest;

TEST_F(BoxOpening, ATouchSkipsOneStageAndTheBackKeyEndsTheShowOnlyAtItsEnd) {
  const auto touch = [this](float thenWait) {
    Finger::Touch(TouchPhase::Began, {100, 100});
    Wait(0.05f);
    Finger::Touch(TouchPhase::Ended, {100, 100});
    Wait(thenWait);
  };
  Present({.Transaction = Give({Box("song")})}, 0.3f);
  PressBack();
  EXPECT_FALSE(presenting.Done());
  touch(0.3f);
  Picture("box-skipped");
  EXPECT_FALSE(CanTap("Page/Continue")) << "the song is still presented";
  touch(0);
  EXPECT_TRUE(Until([] { return CanTap("Page/Continue"); }, 0.8f));
  PressBack();
  EXPECT_TRUE(presenting.Done());
  EXPECT_EQ(Unseen(), "");
  EXPECT_TRUE(Until([this] { return !Ask<InteractionLocker>().Locked(); }, 2)) << "once home has presented the song";
}

TEST_F(BoxOpening, SeveralSongsOfOneBoxComeOneAfterTheOther) {
  Row(Content().GachaBoxTemplates, "song")->BeatmapPicker->PullCount = 3;
  Present({.Transaction = Give({Box("song")})});
  for (const char* button : {"Next | 2", "Next | 1", "Continue"}) {
    ASSERT_TRUE(Until([] { return CanTap("Page/Continue"); }));
    EXPECT_EQ(Read("Page/Continue"), button);
    Tap("Page/Continue");
  }
  EXPECT_TRUE(presenting.Done());
  EXPECT_EQ(Unseen(), "");
}

TEST_F(BoxOpening, ThePlayerKeepsTheDeluxeChartThatWasChosenLast) {
  OpenDeluxeCharts();
  for (const char* song : {"comet", "heron"}) Own(song);
  for (const char* song : {"kites", "comet", "heron"}) Reach(song, /*gradeRank=*/5);
  PutIntoSlot(0, "deluxe");
  StartSlot(0);
  PassMinutes(2);
  TapSlot(0);
  ASSERT_TRUE(Until([] { return CanTap("Fan/Song"); }));
  Wait(0.5f);
  Picture("options");
  const std::vector<SceneObject*> covers = FindAll("Fan/Song");
  ASSERT_EQ(covers.size(), 3u);
  for (SceneObject* cover : covers) {
    Tap(*cover);
    Picture("option");
  }
  const std::string chosen = Read("OpenCaseFlow/Frame/Page/Song");
  Tap("Songs/Keep");
  TapWhenItComes("Page/Continue", 2);
  for (const auto& [song, title] : {std::pair("kites_pro", "Kites"), {"comet_pro", "Comet"}, {"heron_pro", "Heron"}})
    EXPECT_EQ(Ask<logic::UserBeatmaps>().IsOwned(Beatmap(song)), chosen.find(title) != std::string::npos) << song;
  EXPECT_EQ(Unseen(), "");
}

// The template is that of the usual box, so that only its place shows which one opens.
TEST_F(BoxOpening, ABoxThatTheContentBringsOpensInPlaceOfTheUsualOne) {
  auto& assets = Ask<assets::AssetsConfig>();
  const auto prefab = New<assets::EngineAsset>(assets.Root());
  prefab->id = "boxes/OpeningBox";
  assets.assets.Add(prefab);
  for (config::BoxOpeningVisualAsset& look : Content().GachaBoxVisualAssets) look.set_prefab(prefab.get());
  for (config::GachaBoxVisual& visual : Content().GachaBoxVisuals)
    visual.OpeningVisual->set_asset(&Content().GachaBoxVisualAssets[0]);
  for (int box = 0; box < 2; ++box) {
    Present({.Transaction = Give({Box("song")})}, 1.4f);
    Picture("box-brought");
    std::string visible;
    for (const SceneObject* floor : FindAll("Box/Floor"))
      if (floor->GetComponentInChildren<CanvasGroup>()->Alpha() == 1) visible += " usual";
    for (const SceneObject* floor : FindAll("OpeningBox/Floor"))
      if (floor->GetComponentInChildren<CanvasGroup>()->Alpha() == 1) visible += " brought";
    EXPECT_EQ(visible, " brought");
    TapWhenItComes("Page/Continue", 2);
    EXPECT_EQ(Unseen(), "");
  }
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

}  // namespace

}  // namespace lumaro
