#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/Config.h"
#include "game/frontend/boxes/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/boxes/opening/OpenCaseFlow.h"
#include "game/frontend/boxes/slots/CampaignGachaBoxesVisualController.h"
#include "game/frontend/options/PushNotificationPermissionDialog.h"
#include "game/frontend/playsong/PlaySongScreenModel.h"
#include "game/frontend/rewards/RewardsForTests.h"
#include "game/frontend/rewards/iPurchaseResultsHandler.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/ScriptedFinger.h"
#include "game/services/notifications/device/AskPushNotificationHandling.h"
#include "game/services/payments/Money.h"
#include "game/text/Lang.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/ads/UserVideoAds.h"
#include "logic/boxes/CampaignGachaBoxesSystem.h"
#include "logic/boxes/commands/ChooseBeatmapOption_VexorAuditCmd.h"
#include "logic/campaign/CampaignSongsSystem.h"
#include "logic/campaign/LikedBeatmapsSystem.h"
#include "logic/gates/HardGates.h"
#include "logic/shop/UserShopItems.h"
#include "model/assets.h"
#include "model/config/common.h"
#include "model/config/features.h"
#include "model/config/shop.h"
#include "model/config/tracks.h"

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
    FinishTheSongAndComeHome();
  }
  void FinishTheSongAndComeHome() {
    ASSERT_TRUE(Until([this] { return SongThatPlays(); }));
    const Ref<ScriptedFinger> finger = (*DiSceneContext::Current)->Container()->Create<ScriptedFinger>();
    finger->PlaySong({});
    ASSERT_TRUE(Until([this] { return !SongThatPlays(); }, 200));
    finger->Forget();
    TapWhenItComes("Button_Continue", 2);
    if (CanTap("Button_Continue")) Tap("Button_Continue", 2);
    Until([this] { return CanTap("Home") || Shown<PlaySongScreen>(); });
    if (CanTap("Home")) Tap("Home");
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>(); }));
    Wait(1);
  }
  void RestartTheSession() {
    Ask<Signal<RestartEvent>>().Dispatch({});
    ASSERT_TRUE(Until([this] { return !Shown<PlaySongScreen>(); }));
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>(); }));
  }
  // Taps the first button that is offered, again and again, until the home screen is free. Returns the names of the
  // tapped buttons.
  std::string GoThroughWhatIsShown() {
    std::string tapped;
    for (int round = 0; round < 100; ++round) {
      Wait(0.5f);
      if (Unseen().empty() && CanTap("Page/Play")) return tapped;
      for (const char* button : {"Fan/Song", "Songs/Keep", "Options/Option", "Page/Continue"}) {
        if (!CanTap(button)) continue;
        Wait(0.6f);  // waits until the animation has ended
        Tap(button, 0.5f);
        tapped += Concat(tapped.empty() ? "" : ", ", button);
      }
    }
    ADD_FAILURE() << "He does not get home. Unseen: " << Unseen();
    return tapped;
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

  Tap(*SlotObjects()[0], 0.4f);
  Film("opening", 40, 0.3f);
  ASSERT_TRUE(Until([this] { return CanTap("Page/Continue"); }));
  EXPECT_EQ(SongsOwned(), 4);
  const config::BeatmapTemplate* won = Ask<logic::UserBeatmaps>().Songs()[3].template_();
  EXPECT_EQ(won->Song()->GenreTags()[0]->idLabel, "pop") << "the genre of the case";
  EXPECT_TRUE(
      Read("OpenCaseFlow/Frame/Page/Song").starts_with("New song | " + Lang::Tran(won->Song()->SongTitleLoc())));

  Tap("Page/Continue", 2);
  Picture("home");
  EXPECT_EQ(Unseen(), "");
  EXPECT_EQ(Slot(0), "");
  EXPECT_EQ(Ask<PlaySongScreenModel>().CurrentBeatmapTemplate().get(), won);
  PlayTheSongAndComeHome();
  EXPECT_EQ(Ask<logic::UserBeatmaps>().Songs()[3].PlayedCount, 1);
  EXPECT_EQ(Slot(1), "Start | 1 min") << "only the first box is a welcome";
}

TEST_F(Boxes, CoinsThatWereBoughtFlyIntoTheSlotThatTheyFill) {
  Give({Money("coins", 20)});
  const Ref<RectTransform> from = FindAll("Page/Play")[0]->GetComponent<RectTransform>();
  bool completed = false;
  Ask<ICoroutineRunner>().StartCoroutine(
      Ask<iPurchaseResultsHandler>().ShowRewardsTask(nullptr, from, {&Owner(), [&] { completed = true; }}));
  Wait(0.5f);
  Picture("coins");
  ASSERT_TRUE(Until([&] { return completed; }));
  EXPECT_EQ(Slot(0), "20/80");
  EXPECT_EQ(Unseen(), "");
}

TEST_F(Boxes, AStartedBoxBecomesReadyWhileThePlayerOnlyWatches) {
  PutIntoSlot(0, "song");
  StartSlot(0);
  PassMinutes(2);
  EXPECT_NE(Slot(0), "Open | !");
  Wait(60);
  EXPECT_EQ(Slot(0), "Open | !");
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
  EXPECT_EQ(Slot(1), "Waiting | 3 min");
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

TEST_F(Boxes, OfTheDeluxeChartsThatHeHasEarnedThePlayerKeepsTheOneThatHeChoseLast) {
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

TEST_F(Boxes, OnceAllSongsAreWonSlotsFillOnlyWithDeluxeChartsThatWereEarned) {
  for (const char* song : {"ferry", "orchard", "postcard", "tram", "comet", "minnows"}) Own(song);
  const auto fillASlot = [this] {
    Give({Money("coins", 80)});
    const auto& box = Ask<logic::CampaignGachaBoxesSystem>().GetActiveSlots()[0].gachaBox;
    return box ? box->box()->idLabel : "nothing";
  };
  EXPECT_EQ(fillASlot(), "nothing");
  Reach("kites", /*gradeRank=*/5);
  EXPECT_EQ(fillASlot(), "deluxe");
}

TEST_F(Boxes, WithTheLastSongBoxesThatCouldGiveNothingFreeTheirSlots) {
  OpenAllVenuesSongs();
  for (const char* song : {"ferry", "orchard", "postcard", "tram", "comet"}) Own(song);
  PutIntoSlot(0, "song");
  PutIntoSlot(1, "cards");
  PutIntoSlot(2, "song");
  StartSlot(0);
  PassMinutes(3);
  TapSlot(0);
  GoThroughWhatIsShown();
  Picture("all-won");
  EXPECT_EQ(SongsOwned(), 9);
  for (int slot : {0, 1, 2}) EXPECT_EQ(Slot(slot), "All songs won") << slot;
}

TEST_F(Boxes, WhoHasEarnedADeluxeChartGetsItForTheBoxThatHeHasWaitedForInVain) {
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

TEST_F(Boxes, ABoxWithoutASongToGiveTellsWhichStarsBringMore) {
  PutIntoSlot(0, "song");
  for (config::BeatmapTemplate* song : Ask<logic::CampaignSongsSystem>().GetUnownedBeatmapsInUserRank())
    Own(song->idLabel);
  Ask<CampaignGachaBoxesVisualController>().RequestVisualsRefresh();
  Wait(0.2f);
  EXPECT_EQ(Slot(0), "From 12 stars");
  Picture("needs-stars");
  TapSlot(0);
  Picture("needs-stars-popup");
  EXPECT_NE(Read(*FindAll("GameCanvas")[0]).find("More songs from 12 stars on"), std::string::npos);
}

TEST_F(Boxes, ADoubleTapPaysAndOpensOnce) {
  const auto tapTwice = [this](SceneObject& button) {
    Tap(button, 0.05f);
    if (Finger::WhatHinders(button).empty()) Tap(button, 0.05f);
    Wait(1);
  };
  GiveGems(100);
  PutIntoSlot(0, "song");
  for (int dialog = 0; dialog < 2; ++dialog) {  // the first starts the countdown, the second skips it
    tapTwice(*SlotObjects()[0]);
    tapTwice(*FindAll("Buttons/Confirm")[0]);
  }
  EXPECT_EQ(GoThroughWhatIsShown(), "Page/Continue");
  EXPECT_EQ(Gems(), 82);
  EXPECT_EQ(SongsOwned(), 4);
}

TEST_F(Boxes, AShowThatThrowsClosesAndLeavesInputOn) {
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

struct Interruption {
  const char* name;
  const char* box;
  const char* lastTap;  // the last tap before the session ends; null: the session ends while the box is falling
  const char* tapsAfterwards;
  bool hasTwoCharts = false;
};
class InterruptedBoxes : public Boxes, public testing::WithParamInterface<Interruption> {};

TEST_P(InterruptedBoxes, GiveTheirSongOnceAndLeaveTheHomeScreenFree) {
  const Interruption& interruption = GetParam();
  if (interruption.hasTwoCharts) {
    Own("comet");
    Reach("comet", /*gradeRank=*/5);
  }
  const int songs = SongsOwned();
  Reach("kites", /*gradeRank=*/5);
  // Five cards fill a case at once.
  for (config::CardPickerTemplate& picker : Content().CardPickers) picker.cardsMin = picker.cardsMax = 5;
  // The player can choose between cards.
  Row(Content().CardPickers, "few")->pickWeight = 0;
  PutIntoSlot(0, interruption.box);
  StartSlot(0);
  PassMinutes(3);
  TapSlot(0);
  if (interruption.lastTap) {
    ASSERT_TRUE(Until([&] { return CanTap(interruption.lastTap); }));
    Wait(1);
    if (interruption.hasTwoCharts) Tap("Fan/Song");
    Tap(interruption.lastTap, 0.8f);
  }

  RestartTheSession();
  EXPECT_EQ(GoThroughWhatIsShown(), interruption.tapsAfterwards);
  EXPECT_EQ(SongsOwned(), songs + 1);
  EXPECT_EQ(Slot(0), "0/80");
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
}

const Interruption kInterruptions[] = {
    {"Song", "song", nullptr, "Page/Continue"},
    {"CardsThatFillACase", "welcome", nullptr, "Page/Continue"},  // the cards fill a case, so its song follows at once
    {"BeforeCardsAreChosen", "cards", nullptr, "Options/Option, Page/Continue"},
    {"AfterCardsAreChosen", "cards", "Options/Option", "Page/Continue"},
    {"BeforeAChartIsChosen", "deluxe", nullptr, "Fan/Song, Songs/Keep, Page/Continue", /*hasTwoCharts=*/true},
    {"TheOnlyChart", "deluxe", nullptr, "Page/Continue"},
    {"AfterAChartIsChosen", "deluxe", "Songs/Keep", "", /*hasTwoCharts=*/true}};
INSTANTIATE_TEST_SUITE_P(, InterruptedBoxes, testing::ValuesIn(kInterruptions), [](const auto& each) {
  return each.param.name;
});

TEST_F(Boxes, TheRulesGiveOneOptionOfABoxOnceAndTakeItOutOfTheNext) {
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

TEST_F(Boxes, AWishListBoxWaitsForThePlayersWishesAndGrantsOne) {
  auto& pool = Row(Content().GachaBoxTemplates, "song")->BeatmapPicker->SelectionGroups[0];
  pool.AvailableSongs = false;
  pool.LikedSongs = true;
  Present({.Transaction = Give({Box("song")})});
  Picture("too-few-wishes");
  EXPECT_EQ(SongsOwned(), 3);
  Tap("Buttons/Confirm");
  Picture("wishes");
  Tap("AutoFill");
  Tap("B");
  ASSERT_TRUE(Until([this] { return CanTap("Page/Continue"); }));
  Tap("Page/Continue", 2);
  EXPECT_EQ(SongsOwned(), 4);
  EXPECT_EQ(Ask<logic::LikedBeatmapsSystem>().GetTotalNumLikedAndUnownedBeatmaps(), 2);
  EXPECT_TRUE(presenting.Done());
}

TEST_F(Boxes, AFullWishListBringsOneBoxThatGrantsAWish) {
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

TEST_F(Boxes, WhereFullSlotsBarTheWayAPassOpensIt) {
  Content().Config->HardGateEnabled = true;
  Content().FeatureFlags->HardGatePassShopBundleEnabled_id = Content().FeatureFlags->TrackSkinsEnabled_id;
  auto pass = Make<config::HardGatePassRewardTemplate>();
  pass->set_duration(TimeSpan::FromSeconds(1800));
  config::ShopItemTemplate* item = Row(Content().ShopItems, "lucky_dip");
  auto& rewards = As<config::InGameCurrencyPurchasableTemplate>(item->PurchasableTemplate())->Rewards->Rewards;
  rewards.Clear();
  rewards.Add(pass);
  Content().CampaignGachaBoxesSettings->hardGatePassShopItemList_id = {item->id};
  Ask<logic::UserShopItems>().GetItems().Clear();
  Ask<logic::VexorLegacyClient>().Execute(Make<vantor::commands::ShopSystemRefresh_VexorAudit>());
  GiveGems(60);
  for (int slot : {0, 1, 2}) PutIntoSlot(slot, "cards");

  Tap("Page/Play");
  ASSERT_TRUE(Shown<CampaignBoxesFullHardGateDialog>());
  Picture("full");
  Tap("Pass/Buy", 0);
  ASSERT_TRUE(Until([this] { return SongThatPlays(); })) << "the song that was asked for starts by itself";
  EXPECT_EQ(Gems(), 0);
}

TEST_F(Boxes, TheQuestionAboutNotificationsShowsTheBoxThatCountsDown) {
  auto ask = [this] {
    Ask<EngineFactory>().InstantiateUIDialog<PushNotificationPermissionDialog>(
        Config::AssetConfig().GetAssetById("options/Notifications"),
        {&Ask<EngineFactory>(), [](PushNotificationPermissionDialog* dialog) { dialog->Enter(); }});
    Wait(1);
  };
  auto& handling = Ask<AskPushNotificationHandling>();
  const DateTime never = handling.GetPromptedTime();
  ask();
  EXPECT_EQ(Read("Content/Time"), "(not there)");
  Tap("Buttons/Close");
  EXPECT_GT(handling.GetPromptedTime(), never);
  const DateTime closed = handling.GetPromptedTime();
  ask();
  PressBack();
  EXPECT_GT(handling.GetPromptedTime(), closed) << "the back key closes it like the button";
  EXPECT_EQ(handling.GetPromptedCount(), 0) << "the device was not asked";

  PutIntoSlot(0, "song");
  StartSlot(0);
  ask();
  Picture("notifications");
  EXPECT_NE(Read("Content/Time"), "(not there)");
  Tap("Buttons/Allow");
  EXPECT_EQ(handling.GetPromptedCount(), 1);
}

TEST_F(Boxes, AnAdFreesTheWayForASongAndAnotherEndsACountdown) {
  Content().Config->HardGateEnabled = true;
  const auto& ads = *Ask<logic::UserVideoAds>().ActiveVideoAdsProfile();
  ads.hardGateSettings->canShowRequirement = ads.boxSpeedupSettings->canShowRequirement = nullptr;
  for (int slot : {0, 1, 2}) PutIntoSlot(slot, "cards");
  Tap("Page/Play");
  Picture("full-ad");
  Tap("WatchAd", 0);
  FinishTheSongAndComeHome();

  PutIntoSlot(0, "song");
  StartSlot(0);
  TapSlot(0);
  Picture("skip-ad");
  Tap("WatchAd", 4);
  EXPECT_EQ(Read("Buttons/Confirm"), "5 · Open now") << "the ad took two minutes off, and some seconds have passed";
  Tap("WatchAd", 4);
  TapWhenItComes("Page/Continue");
  EXPECT_EQ(SongsOwned(), 4);
}

}  // namespace

}  // namespace lumaro
