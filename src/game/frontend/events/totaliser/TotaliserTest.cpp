#include "core/time/TimeSpan.h"
#include "engine/audio/AudioEngine.h"
#include "engine/audio/SoundBank.h"
#include "engine/scene/Transform.h"
#include "engine/ui/CanvasGroup.h"
#include "game/config/Config.h"
#include "game/frontend/boxslots/dialogs/CampaignBoxesFullHardGateDialog.h"
#include "game/frontend/events/EventsGameForTests.h"
#include "game/frontend/events/totaliser/TotaliserEvent_EndedDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_InfoDialog.h"
#include "game/frontend/events/totaliser/TotaliserEvent_MainDialog.h"
#include "game/frontend/events/totaliser/track/TotaliserEvent_CurrencyTotaliser.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/mainmenu/MainMenu.h"
#include "game/frontend/profile/customisations/TrackSkinPreviewDialog.h"
#include "game/frontend/results/RhythmGameContinueScreen.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/frontend/rewardinfo/TransactionSteps.h"
#include "game/frontend/rewards/cases/AdChooseRewardDialog.h"
#include "game/frontend/tutorials/popups/InteractionTutorialDialog.h"
#include "game/rhythmgame/soundscape/AppMusicSelector.h"
#include "game/robot/OtherContent.h"
#include "game/ui/currency/CurrencyHUD.h"
#include "game/ui/currency/CurrencyHUDProfileElement.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/widgets/Gauge.h"
#include "logic/ads/BonusCardsSystem.h"
#include "logic/liveevents/TotaliserEvent.h"
#include "logic/liveevents/TotaliserProgress.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/random/VexorMath.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/TransactionStep.h"
#include "logic/rewards/transactions/UserTransactions.h"
#include "model/config/gameplay.h"
#include "model/config/onboarding.h"
#include "model/config/rewards.h"
#include "model/config/sounds.h"
#include "model/vantor.commands/events.h"

namespace lumaro {

namespace {

class Totaliser : public EventsTest {
 protected:
  logic::LiveOpsTotaliserEvent& Event() { return Running<logic::LiveOpsTotaliserEvent>(); }
  void Open() {
    Tap("Tabs/Events", 2);
    Tap("Last/Open");
    ASSERT_TRUE(Shown<TotaliserEvent_MainDialog>());
  }
  int Songs() { return int(FindAll("Rows/Song").size()); }
  void ClaimAtTheEnd(float thenWait = 2) {
    SkipTo(Event().EventEndTime());
    ASSERT_TRUE(Shown<TotaliserEvent_EndedDialog>());
    Tap("Buttons/Claim", thenWait);
  }
};

TEST_F(Totaliser, ASongBringsLightsAndTheyBringRewards) {
  EnterSeason();
  Give("gems", 100);
  Tap("Tabs/Events", 2);
  Picture("tab");
  EXPECT_TRUE(Says("Running", "Firefly Nights"));
  Tap("Last/Open");
  Picture("dialog");
  ASSERT_EQ(Songs(), 3);
  Tap("Top/Info");
  Picture("info");
  PressBack();

  Tap("Play");
  PlayToResults("totaliser");
  const int caught = Owned("lights");
  ASSERT_GE(caught, 40) << "a song without a fault reaches the first reward";
  EXPECT_EQ(Read("Way/Gained"), Concat("+", caught));
  Tap("ByGems/Boost");
  EXPECT_EQ(Owned("gems"), 85);
  EXPECT_EQ(Read("Way/Gained"), Concat("+", 2 * caught));
  EXPECT_EQ(Read("Parts/Boost"), Concat("+", caught, " boost"));
  EXPECT_EQ(Read("Event/ByGems"), "(not there)") << "once for a song";

  CurrencySteps seasonPoints = Held(Ask<logic::UserTransactions>().GetUnseenSteps<logic::CurrencyTransactionStep>());
  std::erase_if(seasonPoints, [&](const auto& step) { return step->Currency() != &Money("season_points"); });
  Ask<TransactionStepRewarderHelper>().SendTransactionStepsSeenAudit(seasonPoints);

  Tap("Button_Continue");
  ASSERT_TRUE(Until([&] { return Read("Way/Points") != "(not there)"; }));
  EXPECT_EQ(Read("Way/Points"), "0") << "they have yet to fly in";
  EXPECT_TRUE(Until([&] { return !FindAll("Frame/SeasonGain").empty() && !FindAll("Page/Boxes").empty(); }))
      << "stars alone show the season's bar, and the box slots fill at the same time";
  for (int i = 0; i < 4; ++i) {
    Wait(1.3f);
    Picture(Concat("after-", i));
  }
  ASSERT_TRUE(Until([&] { return Shown<TotaliserEvent_MainDialog>() != nullptr; }));
  Picture("after");
  EXPECT_EQ(Read("Way/Points"), Concat(2 * caught));
  EXPECT_FLOAT_EQ(FindAll("Way/Bar").at(0)->GetComponent<Gauge>()->Value(),
                  2 * float(caught) / float(Event().Progress().MaxCollectablePoints()));
  EXPECT_EQ(Songs(), 2) << "a song counts once";
  EXPECT_TRUE(Ask<logic::UserTransactions>().GetUnseenSteps<logic::CurrencyTransactionStep>().empty());

  Tap(*FindAll("Claim")[0]->GetComponent<Transform>()->Parent()->Owner(), 4);
  EXPECT_EQ(Owned("gems"), 95);
  EXPECT_EQ(Read("TotaliserEvent_MainDialog/Frame/Page/Top/Gems"), "95");
  PressBack();
  Tap("Tabs/Play", 3);
  Picture("home");
  EXPECT_EQ(FindAll("Boxes/Slots").size(), 1u) << "the box slots are back at home";
}

TEST_F(Totaliser, RewardsAheadCanBeLookedAtAndSongsHeard) {
  Open();
  Tap("Way/Ahead", 2);
  Tap("Row/Milestone");
  Picture("way-avatar-about");
  EXPECT_EQ(Read("Details/Bubble"), "A new avatar for your profile");
  Tap("TotaliserEvent_MainDialog/Details");
  Tap("Way/Ahead", 2);
  Tap(*FindAll("Row/Milestone").back(), 3);
  Picture("way-skin-about");
  EXPECT_TRUE(Shown<TrackSkinPreviewDialog>());
  PressBack();
  EXPECT_TRUE(Shown<TotaliserEvent_MainDialog>());
  Tap("Way/Final", 2);
  EXPECT_EQ(Finger::WhatHinders(*FindAll("Row/Tier").back()), "") << "the last reward is in view";

  Tap(*FindAll("Rows/Song").at(1), 2);
  EXPECT_EQ(Ask<AppMusicSelector>().SongTemplate().get(), Event().GetPlayableBeatmaps()[1]->Song());
}

TEST_F(Totaliser, TheCounterStaysInViewWhilePointsFlyIn) {
  Open();
  Cheat(vantor::commands::CheatType::Currency, Money("lights").id, 1300);
  auto isInView = [](const char* part) {
    const float x = Finger::MiddleOf(*FindAll(part).at(0)).x;
    return 0 < x && x < float(Screen::Width());
  };
  auto& counter = *FindComponents<TotaliserEvent_CurrencyTotaliser>().at(0);
  for (int points = 0; points < 1300; points += 20) {
    counter.SetNewValue(points, CurrencyTotaliserSource::FromAnimation);
    Wait(0.02f);
    ASSERT_TRUE(isInView("Row/Here")) << points;
  }
  EXPECT_EQ(Read("Row/Here"), "<b>1,280</b>/1,350");
  Picture("flown-in");
  counter.SetNewValue(1300, CurrencyTotaliserSource::FromAnimation);
  Wait(1);
  EXPECT_TRUE(isInView("Row/Tier")) << "the first reward can be claimed";
}

TEST_F(Totaliser, CardsWaitUntilThereIsASongToWinWithThem) {
  OwnSongsToWin();
  Give("lights", 120);
  Open();
  EXPECT_EQ(FindAll("Claim").size(), 1u) << "gems, but not the cards";
  Tap(*FindAll("Waiting").at(0)->GetComponent<Transform>()->Parent()->Owner());
  Picture("waiting");
  EXPECT_EQ(Event().Progress().FindIndexes(logic::TotaliserProgress::CollectionState::Collectable).size(), 2u);
}

TEST_F(Totaliser, APlayerWithAllSongsSeesAndGetsWhatReplacesTheCards) {
  OwnAllSongs();
  Give("lights", 120);
  Open();
  Picture("all-songs");
  ASSERT_EQ(FindAll("Claim").size(), 2u);
  const Ptr<config::BaseRewardTemplate> shown = Event().Progress().FindRewardToGive(1);
  EXPECT_NE(shown, Event().Progress().GetRewardAtIndex(1));
  Tap(*FindAll("Claim")[1]->GetComponent<Transform>()->Parent()->Owner(), 2);
  Picture("all-songs-claimed");
  EXPECT_EQ(Event().Progress().GetStateAtIndex(1), logic::TotaliserProgress::CollectionState::Collected);
}

TEST_F(Totaliser, OtherSongsAndBoostsCostGemsButTheFirstRefreshIsFree) {
  Give("gems", 80);
  Open();
  EXPECT_FALSE(CanTap("Swap")) << "the player has no other songs";
  EXPECT_FALSE(CanTap("Others/Refresh"));
  PressBack();
  OwnSongsToWin();
  Open();
  SkipTo(Event().Data().nextRefreshTime());  // this change by itself is not the player's free one
  const auto first = Event().GetPlayableBeatmaps();
  Tap("Swap");
  Picture("swap");
  Tap("Buttons/Pay");
  EXPECT_NE(Event().GetPlayableBeatmaps()[0], first[0]);
  EXPECT_EQ(Event().GetPlayableBeatmaps()[1], first[1]);
  EXPECT_EQ(Owned("gems"), 75);

  for (int left : {75, 55}) {
    const auto before = Event().GetPlayableBeatmaps();
    Tap("Others/Refresh");
    Picture(Concat("refresh-", left));
    Tap("Buttons/Pay");
    EXPECT_NE(Event().GetPlayableBeatmaps(), before);
    EXPECT_EQ(Owned("gems"), left);
  }
  const auto paid = Event().GetPlayableBeatmaps();
  Tap("Others/Refresh");
  SkipTo(Event().Data().nextRefreshTime());
  EXPECT_NE(Event().GetPlayableBeatmaps(), paid) << "in time they come by themselves";
  Wait(1);
  EXPECT_FALSE(CanTap("Buttons/Pay")) << "then the question has no sense any more";

  Tap("BuyBoosts");
  Picture("boosts");
  Tap("Buttons/Buy", 4);
  EXPECT_EQ(Owned("gems"), 5);
  EXPECT_EQ(Read("Page/Bottom"), "×2 lights · 5 left");

  Tap("Play");
  ASSERT_TRUE(Until([] { return !FindAll("Central/Circle").empty(); }));
  EXPECT_EQ(Ask<RhythmGameTotaliserEventTilesSystem>().ActiveBoosterMultiplier, 2) << "the song shows the boost";
}

TEST_F(Totaliser, APassThatCameWithBoostsIsAddedAtHome) {
  auto pass = New<config::HardGatePassRewardTemplate>(Ask<config::GameConfig>().Root());
  pass->set_duration(TimeSpan::FromMinutes(30));
  auto gems = New<config::CurrencyRewardTemplate>(Ask<config::GameConfig>().Root());
  gems->set_Currency(&Money("gems"));
  gems->Amount = 123;
  auto& event = static_cast<liveopseventconfig::LiveOpsTotaliserEventTemplate&>(Event().BaseTemplate());
  event.boosterShopRewards.Add(pass);
  event.boosterShopRewards.Add(gems);
  Restart();  // the shop reads the offers when a session starts
  Give("gems", 50);
  Open();
  Tap("BuyBoosts");
  Picture("boosts-and-pass");
  EXPECT_TRUE(Says("Sheet/Content", "Unlimited play: 30 MIN"));
  EXPECT_EQ(Read("Content/Goods"), "5 | 123");
  Tap("Buttons/Buy", 4);
  PressBack();
  Tap("Tabs/Play", 0);
  EXPECT_TRUE(Until([] { return Read("Bought") == "+30 min"; }));
}

TEST_F(Totaliser, AnOfferOfBoostsSaysThatItHasEnded) {
  Give("gems", 50);
  Open();
  Tap("BuyBoosts");
  SkipTo(Event().EventEndTime());
  Picture("boosts-over");
  EXPECT_EQ(Read("Content/Over"), "This offer has ended.");
  EXPECT_FALSE(CanTap("Buttons/Buy"));
  Tap("Buttons/Back");
  EXPECT_FALSE(Shown<TotaliserEvent_MainDialog>());
}

TEST_F(Totaliser, AtItsEndWhatWasReachedIsGivenAndTheNextBegins) {
  Open();
  Give("lights", 60);
  SkipTo(Event().EventEndTime() - TimeSpan::FromHours(30));
  PressBack();
  Tap("Tabs/Play", 2);
  Tap("Tabs/Events", 2);
  Picture("coming-soon");
  EXPECT_TRUE(Says("Rows/Soon", "Lantern Tide"));
  Tap("Last/Open");

  const int gems = Owned("gems");
  SkipTo(Event().EventEndTime());
  ASSERT_TRUE(Shown<TotaliserEvent_EndedDialog>());
  EXPECT_FALSE(Shown<TotaliserEvent_MainDialog>());
  Picture("ended");
  Tap("Buttons/Claim", 5);
  EXPECT_EQ(Owned("gems"), gems + 10);
  EXPECT_TRUE(Says("Running", "Lantern Tide"));
  EXPECT_FALSE(Says("Running", "Firefly"));
  EXPECT_EQ(Read("Rows/Soon"), "");
  EXPECT_EQ(Owned("lights"), 0);
}

// The home screen notices the end behind the song list, and then ends the event before the events tab can.
TEST_F(Totaliser, ItsCardGivesWayToTheNextAlsoIfItEndedBehindTheSongList) {
  Give("lights", 60);
  Tap("Tabs/Songs", 2);
  SkipTo(Event().EventEndTime());
  Tap("Tabs/Events", 2);
  Tap("Buttons/Claim", 5);
  EXPECT_TRUE(Says("Running", "Lantern Tide"));
  EXPECT_FALSE(Says("Running", "Firefly"));
}

TEST_F(Totaliser, ItsEndIsSilentWhileThePlayerIsAway) {
  const auto loudest = [] {
    std::vector<float> heard(audio::kRate * 2);
    audio::Advance(audio::kRate, heard);
    return std::ranges::max(heard);
  };
  Open();
  Ask<config::GameConfig>().Audio->PlayerTimeoutSeconds = 1;
  Wait(8);
  SkipTo(Event().EventEndTime());
  ASSERT_FALSE(Shown<TotaliserEvent_MainDialog>());
  Wait(2);
  EXPECT_EQ(loudest(), 0);
  Tap("Tabs/Events");
  EXPECT_GT(loudest(), 0.01f) << "soft music, because no song plays";
}

TEST_F(Totaliser, IfAnAuthorExtendsItItKeepsItsLightsAndTheNextWaits) {
  Give("lights", 60);
  const DateTime planned = Event().EventEndTime();
  Event().BaseData().set_endTime(planned + TimeSpan::FromHours(24));
  SkipTo(planned);
  Tap("Tabs/Events", 2);
  EXPECT_EQ(Owned("lights"), 60);
  EXPECT_FALSE(Says("Running", "Lantern Tide"));
  ClaimAtTheEnd(/*thenWait=*/5);
  EXPECT_TRUE(Says("Running", "Lantern Tide"));
}

TEST_F(Totaliser, ItsEndWaitsForWhateverIsGoingOnAndLeavesInputOn) {
  Give("lights", 60);
  const int gems = Owned("gems");
  {
    const InteractionLock boxIsOpening(Ask<EventBus>(), "OpenBox");
    SkipTo(Event().EventEndTime());
    Wait(3);
    EXPECT_FALSE(Shown<TotaliserEvent_EndedDialog>());
  }
  ASSERT_TRUE(Until([this] { return Shown<TotaliserEvent_EndedDialog>() != nullptr; }));
  PressBack();  // claims like the button
  Wait(4);
  EXPECT_EQ(Owned("gems"), gems + 10);
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
  Tap("Tabs/Events", 3);
  EXPECT_TRUE(Says("Running", "Lantern Tide"));
}

TEST_F(Totaliser, AtItsEndAnIconThatThePlayerOwnsIsReplaced) {
  auto& rewards = static_cast<liveopseventconfig::LiveOpsTotaliserEventTemplate&>(Event().BaseTemplate()).rewards;
  const Ptr<config::BaseRewardTemplate> icon = rewards[4].reward;
  ASSERT_TRUE(As<config::ProfileIconRewardTemplate>(icon));
  auto& system = Ask<logic::IRewardSystem>();
  const Ref<logic::Transaction> owned = system.CreateTransaction(logic::RewardSource::Unknown);
  system.AddRewardFromTemplate(icon.get(), owned.get());
  ASSERT_FALSE(system.HasContentToBeRewarded(*icon));
  rewards[0].reward = icon;
  Give("lights", 60);
  ClaimAtTheEnd();
  Picture("replaced");
  EXPECT_TRUE(Until([] { return FindAll("Replacement").size() + FindAll("Buttons/Continue").size() > 0; }));
}

TEST_F(Totaliser, AtItsEndASkinIsPresentedInFrontOfTheDialog) {
  auto& rewards = static_cast<liveopseventconfig::LiveOpsTotaliserEventTemplate&>(Event().BaseTemplate()).rewards;
  const Ptr<config::BaseRewardTemplate> skin = rewards[7].reward;
  ASSERT_TRUE(As<config::TrackSkinRewardTemplate>(skin));
  rewards[0].reward = skin;
  Give("lights", 60);
  ClaimAtTheEnd();
  Picture("skin");
  EXPECT_TRUE(CanTap("Buttons/View"));
}

TEST_F(Totaliser, AtItsEndCardsThatWaitForSongsBecomeGems) {
  auto& replacements = Ask<config::GameConfig>().CaseSettings->songRewardReplacements;
  replacements.RemoveAt(0);  // as for a player who owns all cosmetics
  const int worth = Cast<config::CurrencyRewardTemplate>(&replacements[0])->Amount;
  OwnSongsToWin();
  Give("lights", 120);
  const int gems = Owned("gems");
  ClaimAtTheEnd(/*thenWait=*/0);
  ASSERT_TRUE(Until([] { return !FindAll("Rewards/Replacement").empty(); })) << "the player learns of the exchange";
  EXPECT_EQ(Read("Money/Gems"), Concat(gems + 10))
      << "the first reward has arrived before the message hides the counter";
  Wait(1);
  Picture("cards-replaced");
  Tap("Buttons/Continue", 5);
  EXPECT_EQ(Owned("gems"), gems + 10 + worth);
  EXPECT_FALSE(Shown<TotaliserEvent_EndedDialog>());
  EXPECT_TRUE(Ask<logic::UserTransactions>().GetUnseenSteps<logic::CurrencyTransactionStep>().empty());
}

TEST_F(Totaliser, AnAdSwapsASongOnceInEachRefresh) {
  OwnSongsToWin();
  KnowTheGame();
  Open();
  const auto first = Event().GetPlayableBeatmaps();
  Tap("Swap");
  Picture("swap-ad");
  Ads().watched = false;
  Tap("Buttons/Watch", 5);
  EXPECT_EQ(Event().GetPlayableBeatmaps(), first) << "an ad that was broken off brings nothing";
  Ads().watched = true;
  Tap("Buttons/Watch", 5);
  EXPECT_NE(Event().GetPlayableBeatmaps()[0], first[0]);
  EXPECT_EQ(Ads().shown.back(), "TotaliserEventSongReroll");
  Tap("Swap");
  EXPECT_EQ(Read("Buttons/Watch"), "(not there)");
}

TEST_F(Totaliser, AnAdBoostsASongOnce) {
  KnowTheGame();
  EnterSeason();
  Open();
  Tap("Play");
  PlayToResults("by-ad");
  const int caught = Owned("lights");
  Tap("ByAd/Watch", 4);
  Picture("boosted-by-ad");
  EXPECT_EQ(Ads().shown, std::vector<std::string>{"TotaliserEventSongPtsBoost"});
  const int boost = logic::VexorMath::RoundToInt(float(caught) * 1.5f) - caught;
  EXPECT_EQ(Owned("lights"), caught + boost);
  EXPECT_EQ(Read("Parts/Boost"), Concat("+", boost, " boost"));
  EXPECT_EQ(Read("Event/ByAd"), "(not there)");
}

TEST_F(Totaliser, ASongCountsAlsoWhileAllBoxSlotsAreFullAndLeadsToBonusCards) {
  KnowTheGame();
  FillBoxSlots();
  Ask<logic::UserVideoAds>().ActiveVideoAdsProfile()->bonusCardSettings->canShowRequirement = nullptr;
  Ask<logic::UserVideoAds>().ActiveVideoAdsProfile()->bonusCardSettings->homeScreenWidgetEnabled = false;
  for (int song = 0; song < 3; ++song) Ask<logic::BonusCardsSystem>().Cmd_SongEnded();
  Open();
  Tap("Play");
  PlayToResults("slots-full");
  EXPECT_EQ(Read("Rewards/BoxesFull"), "Boxes full");
  const int caught = Owned("lights");
  EXPECT_GT(caught, 0);
  Tap("Button_Continue");
  ASSERT_TRUE(Until([this] { return Shown<TotaliserEvent_MainDialog>() != nullptr; }));
  EXPECT_EQ(Read("Way/Points"), Concat(caught));
  Wait(3);
  PressBack();
  EXPECT_TRUE(Until([this] { return Shown<AdChooseRewardDialog>() != nullptr; }, 10));
}

TEST_F(Totaliser, WhereFullBoxSlotsStopPlayAnAdStartsTheSong) {
  Ask<config::GameConfig>().Config->HardGateEnabled = true;
  Ask<logic::UserVideoAds>().ActiveVideoAdsProfile()->hardGateSettings->canShowRequirement = nullptr;
  FillBoxSlots();
  Open();
  Tap("Play");
  ASSERT_TRUE(Shown<CampaignBoxesFullHardGateDialog>());
  Tap("Sheet/Buttons/Close", 3);
  EXPECT_TRUE(Shown<TotaliserEvent_MainDialog>()) << "the player stays where they were";
  Tap("Play");
  Tap("WatchAd", 0);
  EXPECT_TRUE(Until([] { return SongThatPlays() != nullptr; }));
  EXPECT_TRUE(Ask<RhythmGameTotaliserEventTilesSystem>().IsActive()) << "it is the event's song";
}

TEST_F(Totaliser, WhoGivesUpAFailedSongIsAskedOnceBecauseItsLightsAreLost) {
  auto& content = Ask<config::GameConfig>();
  content.Gameplay->softFailEnabled = false;
  content.TopOfFunnelConfig->RetryCountdown = 0;  // the screen has a button to end the song instead
  Open();
  Tap("Play");
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameContinueScreen>() != nullptr; }, 60));
  Wait(1);
  Tap("Buttons/End");
  Picture("lights-lost");
  EXPECT_FALSE(CanTap("Buttons/End"));
  Tap("Buttons/Stay");
  EXPECT_TRUE(CanTap("Buttons/Continue"));
  Tap("Buttons/End");
  EXPECT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
}

TEST_F(Totaliser, ItBeginsWhileThePlayerIsAtHomeAndLeadsBackThere) {
  EXPECT_EQ(Read("EventSong"), "Firefly Nights") << "all of a new player's songs count";
  Tap("Open");
  ASSERT_TRUE(Shown<TotaliserEvent_MainDialog>());
  PressBack();
  EXPECT_TRUE(Shown<PlaySongScreen>());
  SkipTo(Event().EventEndTime());
  EXPECT_EQ(Read("EventSong"), "Lantern Tide");
  Own("comb");
  Ask<PlaySongScreenController>().SetSong(Beatmap("comb"), vantor::model::SongSelectSourceType::SongCollection);
  Wait(2);
  EXPECT_EQ(Read("EventSong"), "") << "the event has begun without this song";
}

TEST_F(Totaliser, AMessageConfirmsBoostsThatWereNotBoughtInTheEventsTab) {
  Give("gems", 50);
  Event().Template().boosterShopMaxPurchases = 1;
  Tap("Open");
  Tap("BuyBoosts");
  Tap("Buttons/Buy", /*thenWait=*/0.05f);
  EXPECT_FALSE(CanTap("Buttons/Buy"));
  EXPECT_TRUE(FindAll("Content/Over").empty()) << "the player has just bought the last ones";
  ASSERT_TRUE(Until([] { return Read("Toast") != "(not there)"; }));
  Wait(1);
  Picture("boosts-bought-at-home");
  EXPECT_EQ(Read("Toast"), "Boosts are ready | Your next 5 event songs count more.");
}

TEST_F(Totaliser, ASongThatWasStartedFromHomeShowsThereWhatItGave) {
  Tap("Open");
  Tap("Play");
  PlayToResults("totaliser-from-home");
  Tap("Button_Continue");
  ASSERT_TRUE(Until([&] { return Shown<TotaliserEvent_MainDialog>() != nullptr; }, 60));
  Wait(2);
  int animations = 0;
  auto& animationStart = Ask<Signal<PlaySongScreenAnimationStart>>();
  animationStart.Add({&animationStart, [&](PlaySongScreenAnimationStart) { ++animations; }});
  PressBack();
  ASSERT_TRUE(Until([&] { return Shown<PlaySongScreen>() != nullptr; }));
  EXPECT_EQ(animations, 1);
  EXPECT_EQ(Read("Texts/Stars"), std::to_string(Owned("stars")));
}

TEST_F(Totaliser, ASongWhoseEventEndsWhileItLoadsStartsWithoutIt) {
  EnterSeason();
  Open();
  Tap("Play", 0.2f);
  auto end = New<vantor::commands::LiveOpsEvent_End_VexorAudit>(Ask<config::GameConfig>().Root());
  end->set_eventToEnd(&Event().BaseTemplate());
  Event().BaseData().set_endTime(Now() - TimeSpan::FromMinutes(1));
  Ask<logic::VexorLegacyClient>().Execute(end);
  PlayTheSong();
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }));
  Picture("song-without-its-event");
}

TEST_F(Totaliser, OtherContentMayLeaveOutSomeParts) {
  const auto leaveOut = [](const char* file, const char* component, std::initializer_list<const char*> fields) {
    LeaveOut(Concat("Managed/events/totaliser/", file), component, fields);
  };
  leaveOut("HomeWidget", "TotaliserEvent_PlaySongScreenWidget", {"totaliserElement"});
  leaveOut("MainDialog", "TotaliserEvent_SongListElement", {"state", "refreshTime", "payToRefreshCost"});
  leaveOut("Song", "TotaliserEvent_SongElement", {"swappedAni", "allSongsRefreshedAni"});
  leaveOut("RefreshDialog", "TotaliserEvent_RefreshSongsConfirmationDlg", {"timeElement", "timeWarning"});
  leaveOut("BoostDialog", "TotaliserEvent_BoostBundleDialog", {"state"});
  leaveOut("BoostDialog", "ShopItemElement_TotaliserEventBooster", {"pointMultiplierText"});
  leaveOut("Result", "TotaliserEvent_ResultsAddon", {"state", "difficultyBonusTxt"});
  Restart();
  OwnSongsToWin();
  Give("gems", 100);
  Open();
  const auto first = Event().GetPlayableBeatmaps();
  Tap("Swap");
  Tap("Buttons/Pay");
  Tap("Others/Refresh");
  Tap("Buttons/Pay");
  EXPECT_NE(Event().GetPlayableBeatmaps(), first);
  Tap("BuyBoosts");
  PressBack();
  Tap("Play");
  PlayToResults("parts-left-out");
  EXPECT_EQ(Read("Way/Gained"), Concat("+", Owned("lights")));
}

class TotaliserWithLessons : public Totaliser {
  bool MeetsTutorials() const override { return true; }
};

TEST_F(TotaliserWithLessons, ItsSongsStayWhileTheFirstLessonIsRead) {
  OwnSongsToWin();
  Open();
  const auto offered = Event().GetPlayableBeatmaps();
  Tap("Play");
  ASSERT_TRUE(Shown<InteractionTutorialDialog>());
  SkipTo(Event().Data().nextRefreshTime());
  EXPECT_EQ(Event().GetPlayableBeatmaps(), offered);
  bool areLightsExplained = false;
  EXPECT_TRUE(Until([&] {
    if (CanTap("Ready")) Tap("Ready");  // a lesson on swipes follows
    if (Shown<TotaliserEvent_InfoDialog>() && CanTap("Buttons/Close")) {
      areLightsExplained = true;
      Picture("lights-explained");
      Tap("Buttons/Close");
    }
    return SongThatPlays() != nullptr;
  }));
  EXPECT_TRUE(areLightsExplained);
}

TEST_F(TotaliserWithLessons, WhoHasReadAboutTheLightsIsNotToldAgain) {
  OwnSongsToWin();
  Open();
  Tap("Top/Info");
  Tap("Buttons/Close");
  Tap("Play");
  EXPECT_TRUE(Until([&] {
    if (CanTap("Ready")) Tap("Ready");
    EXPECT_FALSE(Shown<TotaliserEvent_InfoDialog>());
    return SongThatPlays() != nullptr;
  }));
}

// The results open the loading screen of the next song themselves. It must not cover the explanation.
TEST_F(TotaliserWithLessons, TheLightsAreExplainedAlsoIfTheSongFollowsAnother) {
  Own("ferry");
  Ask<PlaySongScreenController>().SetSong(Beatmap("ferry"), vantor::model::SongSelectSourceType::SongCollection);
  Wait(1);
  Tap("Page/Play");
  const auto songPlays = [this] {
    if (CanTap("Ready")) Tap("Ready");  // a lesson on notes
    return SongThatPlays() != nullptr;
  };
  ASSERT_TRUE(Until(songPlays));
  ASSERT_FALSE(Event().IsBeatmapActive(Beatmap("ferry")));
  PlayToResults("before-lights");
  Tap("Button_Continue", 3);
  Tap("Page/Play", 2);
  Picture("lights-after-song");
  ASSERT_TRUE(Shown<TotaliserEvent_InfoDialog>());
  Tap("Buttons/Chances", 2);
  Picture("lights-chances");
  PressBack();
  Tap("Buttons/Close");
  EXPECT_TRUE(Until(songPlays));
}

TEST_F(Totaliser, ASongThatReachesAVenueLeadsHomeToTheWholeTopBar) {
  Reach("kites", 3);
  for (const char* song : {"moths", "volcano"}) Reach(song, 4);
  Open();
  Tap("Play");
  PlayToResults("totaliser-to-venue");
  Tap("Button_Continue");
  const char* next = "Celebration/Frame/Page/Continue";
  ASSERT_TRUE(Until([&] { return CanTap(next); }, 60));
  while (CanTap(next)) Tap(next, 3);
  PressBack();
  ASSERT_TRUE(Until([&] { return Shown<PlaySongScreen>() != nullptr; }));
  Picture("totaliser-home-after-venue");
  EXPECT_EQ(Shown<CurrencyHUD>()->GetComponent<CanvasGroup>()->Alpha(), 1);
  EXPECT_EQ(Shown<CurrencyHUDProfileElement>()->GetComponent<CanvasGroup>()->Alpha(), 1);

  Tap("Tabs/Events", 3);
  EXPECT_FALSE(Shown<TotaliserEvent_MainDialog>()) << "the home screen has presented the song";
  Tap("Last/Open");
  EXPECT_EQ(Read("Way/Points"), Concat(Owned("lights")));
}

}  // namespace

}  // namespace lumaro
