/*
 * Plays whole ad journeys in a running game against ScriptedAds, a provider whose filling, clicks
 * and outcome the tests set. The tests act through taps or directly through the services, let time
 * pass with Wait or Until, and then compare views such as what the provider was asked to show,
 * what the player's data counted and what the analytics recorded. Changes to content and player
 * data are made in memory before the step that reads them.
 */
#include "engine/app/ScriptedServices.h"
#include "game/app/events/SongPlayingEvent.h"
#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/DeveloperSettings.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/results/SongResultsScreen.h"
#include "game/rhythmgame/hud/RhythmGameIntroHUD.h"
#include "game/rhythmgame/play/GameController.h"
#include "game/rhythmgame/play/IRhythmGameFlowListener.h"
#include "game/robot/GameForTests.h"
#include "game/services/ads/LumaroVideoAdController.h"
#include "game/services/ads/StandInAdCard.h"
#include "game/services/ads/VideoAdController.h"
#include "game/services/ads/VideoAdShowHelper.h"
#include "game/services/analytics/testing/RecordedEvents.h"
#include "game/startup/LocalSaves.h"
#include "game/ui/input/InteractionLocker.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/popups/PopupScreen.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/requirements/Requirements.h"
#include "model/assets.h"
#include "model/config/interface.h"
#include "model/config/onboarding.h"
#include "model/config/requirements.h"

namespace lumaro {

namespace {

using Place = VideoAdInProgressType;
using Age = vantor::model::AgeProvidedStateType;
using config::VideoAdType;

class AdsTest : public GameTest {
 protected:
  void SetUp() override {
    GameTest::SetUp();
    recorded = RecordedEvents::Of(Ask<AnalyticsLoggerManager>());
  }
  // The cast to a reference throws std::bad_cast if another ads service is installed, so no test
  // can run on against it unnoticed.
  static ScriptedAds& Provider() { return dynamic_cast<ScriptedAds&>(*PlatformServices::Current().ads); }
  logic::UserVideoAds& Watched() { return Ask<logic::UserVideoAds>(); }
  int Gems() { return Ask<logic::UserCurrencies>().ActualHardCurrencyAmount(); }
  void Play(logic::GameSetup::GameBehaviour behaviour) {
    auto& home = Ask<PlaySongScreenController>();
    home.TryPlaySong({&home, [=](logic::GameSetup& setup) { setup.Behaviour = behaviour; }}, {});
  }
  // Places an enabled interstitial in the active profile; the settings type follows from the
  // member pointer passed. The cooldown is borrowed from continueGameplaySettings, so the profile
  // must have those.
  template <class Settings> void AddInterstitial(Ptr<Settings> config::VideoAdsProfileTemplate::* place) {
    auto settings = New<Settings>();
    settings->enabled = true;
    settings->videoAdType = VideoAdType::Interstitial;
    settings->cooldownSettings = Watched().ActiveVideoAdsProfile()->continueGameplaySettings->cooldownSettings;
    Watched().ActiveVideoAdsProfile()->*place = settings;
  }
  // Both parameters are taken by value because they must live in the coroutine's frame: the task
  // can outlast the lambda that started it. Appending rather than assigning makes a second answer
  // visible, as in watchedwatched.
  static Task<> Note(VideoAdShowHelper::Show show, std::shared_ptr<std::string> told) {
    *told += co_await std::move(show) ? "watched" : "failed";
  }

  Ref<RecordedEvents> recorded;
};

// Fails a song and asks for the ad twice, first cut short and then watched. The gem balance must
// stay as it was, which shows that the ad and not the currency paid for going on.
TEST_F(AdsTest, OnlyAnAdThatWasWatchedToItsEndPaysForGoingOn) {
  Cheat(vantor::commands::CheatType::Currency, Ask<config::GameConfig>().CommonCurrencies->HardCurrency()->id, 50);
  const int gems = Gems();
  Ask<config::GameConfig>().FtueConfig->freeGemSkipRequirement_id = "never";  // as after the first songs
  Play(logic::GameSetup::GameBehaviour::Normal);
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameIntroHUD>() != nullptr; }));
  Wait(3);
  EXPECT_TRUE(Provider().shown.empty()) << "none that was not asked for";
  bool resumed = false;
  auto& flow = Ask<IRhythmGameFlowListener>();
  flow.HandleGameStart();
  flow.ShowGameFailed({recorded, [&] { resumed = true; }}, {}, /*numStars=*/1);
  Wait(2);
  Picture("continue");
  EXPECT_EQ(recorded->Told("ad.offer", {"ad_placement", "ad_type"}), "ContinueGameplay Rewarded");

  Provider().watched = false;
  Tap("WatchAd", 4);
  EXPECT_FALSE(resumed);
  Provider().watched = true;
  Tap("WatchAd", 4);
  EXPECT_TRUE(resumed);
  EXPECT_EQ(Gems(), gems);
  EXPECT_EQ(Provider().shown, std::vector<std::string>(2, "ContinueGameplay"));
  EXPECT_EQ(Watched().NumberOfAdsWatchedTotal(), 1);
  EXPECT_FALSE(Ask<LoadingScreenController>().Showing());
}

TEST_F(AdsTest, TheDaysGemsComeOnceMoreForAnAd) {
  Watched().ActiveVideoAdsProfile()->shopSettings->freeGemAdCooldownMsecs = 0;
  Tap("Tabs/Shop", 2);
  Tap("DailyGems/Buy", 5);
  Picture("gems");
  EXPECT_EQ(recorded->Told("ad.offer", {"ad_placement"}), "DailyFreeGems");
  Tap("DailyGems/Watch", 8);
  // 10 gems from the purchase and 10 more from the ad.
  EXPECT_EQ(Gems(), 20);
  EXPECT_EQ(Provider().shown, std::vector<std::string>{"DailyFreeGems"});
}

// The first pass takes the daily 10 gems and stops the ad after 5 seconds, so 10 remain. The
// second finds those 10, skips the purchase, stops the ad after 20 seconds and ends with 20.
TEST_F(AdsTest, AnAdThatTheEndOfTheGameCutsShortPaysInTheNextSession) {
  for (const auto& [secondsWatched, gems] : {std::pair(5, 10), {20, 20}}) {
    Watched().ActiveVideoAdsProfile()->shopSettings->freeGemAdCooldownMsecs = 0;
    Tap("Tabs/Shop", 2);
    if (Gems() == 0) Tap("DailyGems/Buy", 5);
    Provider().play = &ScriptedAds::PlayForEver;
    Tap("DailyGems/Watch", static_cast<float>(secondsWatched));
    Ask<Signal<RestartEvent>>().Dispatch({});
    // Waits for the old session to go first, so that the home screen found next belongs to the new
    // one.
    ASSERT_TRUE(Until([] { return !SessionContext::Exists(); }));
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
    Wait(3);
    EXPECT_EQ(Gems(), gems) << secondsWatched << " seconds";
  }
}

TEST_F(AdsTest, TheDesktopsCardPaysAfterThreeSecondsAndNotWhenItIsClosed) {
  StandInAdCard::UseForAllAds();
  const auto told = std::make_shared<std::string>();
  auto show = [&] {
    StartAsync(Note(Ask<VideoAdShowHelper>().ShowVideoAdFor(Place::ContinueGameplay), told));
    return Until([this] { return Shown<StandInAdCard>() != nullptr; }, 6);
  };
  // Takes the answer and clears it, so the next call reports only what came since.
  auto outcome = [&] {
    Wait(2);
    return std::exchange(*told, "");
  };
  ASSERT_TRUE(show());
  EXPECT_EQ(Read("StandInAdCard"), "3 | This is where an ad would play | Close without reward");
  Picture("stand-in");
  // The card counts down from 3: after 2 seconds there is no answer yet, after 4 there is.
  EXPECT_EQ(outcome(), "");
  EXPECT_EQ(outcome(), "watched");
  ASSERT_TRUE(show());
  Tap("CloseAd", 0);
  EXPECT_EQ(outcome(), "failed");
  ASSERT_TRUE(show());
  PressBack();
  EXPECT_EQ(outcome(), "failed");
  EXPECT_EQ(Watched().NumberOfAdsWatchedTotal(), 1);
  EXPECT_FALSE(Ask<InteractionLocker>().Locked());
}

// Restarts once as soon as the provider has been asked, and once with the card on screen. Neither
// may leave the input lock held or an error in the log.
TEST_F(AdsTest, ARestartDuringTheDesktopsCardLeavesInputOn) {
  StandInAdCard::UseForAllAds();
  for (const bool isStillLoading : {true, false}) {
    Provider().shown.clear();
    StartAsync(Ask<VideoAdShowHelper>().ShowVideoAdFor(Place::ContinueGameplay));
    ASSERT_TRUE(
        Until([&] { return isStillLoading ? !Provider().shown.empty() : Shown<StandInAdCard>() != nullptr; }, 6));
    Ask<Signal<RestartEvent>>().Dispatch({});
    Wait(1);
    EXPECT_FALSE(Shown<StandInAdCard>());
    ASSERT_TRUE(Until([this] { return Shown<PlaySongScreen>() != nullptr; }));
    Wait(3);
    EXPECT_FALSE(Ask<InteractionLocker>().Locked());
  }
  const std::shared_ptr<LogRing> log = Logger::Ring();
  for (int line = 0; line <= log->GetLatestIndex(); ++line) {
    const std::optional<LogEntry> entry = log->FindLogLine(line);
    // The message is evaluated only when the expectation fails, and that takes an entry, so an
    // index without one is never dereferenced.
    EXPECT_FALSE(entry && entry->level == LogLevel::Error) << entry->message;
  }
}

TEST_F(AdsTest, TwoClicksAreTrackedOnceAndAnInvalidUnitNeverLoads) {
  auto& ads = Ask<VideoAdController>();
  Provider().clicks = 2;
  StartAsync(Ask<VideoAdShowHelper>().ShowVideoAdFor(Place::ContinueGameplay));
  Wait(4);
  EXPECT_EQ(recorded->Told("ad.click", {"ad_placement", "ad_type"}), "ContinueGameplay Rewarded");

  ads.SetVerboseLogging(/*verbose=*/true);
  ads.ShowDebugger();
  EXPECT_TRUE(Provider().isVerbose && Provider().debuggerShown == 1);
  Ask<DeveloperSettings>().DebugSettings_ReturnInvalidAdUnitId.SetValue(true);
  // Consent runs the loading pass, which skips a format that is ready or loading. IsAdLoading
  // proves that a load was under way, so not being ready 4 seconds later means it failed rather
  // than never began.
  Ask<LumaroVideoAdController>().VideoAdsConsentGiven();
  EXPECT_TRUE(ads.IsAdLoading(VideoAdType::RewardedAd));
  Wait(4);
  EXPECT_FALSE(ads.IsAdReady(VideoAdType::RewardedAd));
}

TEST_F(AdsTest, InterstitialsAreLoadedOnlyForPlacesThatShowThem) {
  EXPECT_FALSE(Ask<VideoAdController>().IsAdReady(VideoAdType::Interstitial));
  AddInterstitial(&config::VideoAdsProfileTemplate::startSongSettings);
  // No earlier entry in kPlacesThatLoad is enabled, allowed and of this format, so the search gets
  // as far as the start of a song.
  EXPECT_EQ(Ask<LumaroVideoAdController>().ShouldLoadVideoOfType(VideoAdType::Interstitial).VideoAdPlacement,
            LumaroVideoAdController::VideoAdPlacementType::SongStart);
  Play(logic::GameSetup::GameBehaviour::Normal);
  ASSERT_TRUE(Until([this] { return Shown<RhythmGameIntroHUD>() != nullptr; }));
  Wait(3);
  EXPECT_EQ(Provider().shown, std::vector<std::string>{"StartSong"});
  EXPECT_FALSE(Shown<RhythmGameIntroHUD>()->IsAnimatingSongIntro());
}

TEST_F(AdsTest, TheResultsWaitForTheirAd) {
  AddInterstitial(&config::VideoAdsProfileTemplate::resultsSettings);
  Play(logic::GameSetup::GameBehaviour::StartAndAutoComplete);
  ASSERT_TRUE(Until([this] { return Shown<SongResultsScreen>() != nullptr; }, 60));
  EXPECT_EQ(Provider().shown, std::vector<std::string>{"Results"});
  EXPECT_FALSE(Watched().IsAdInProgress());
}

TEST_F(AdsTest, TheAnswerWaitsForTheAppsReturnAndLoadsAreTriedAgainButNotDuringPlay) {
  const auto told = std::make_shared<std::string>();
  auto show = [&] { StartAsync(Note(Ask<VideoAdShowHelper>().ShowVideoAdFor(Place::ContinueGameplay), told)); };
  auto tell = [this](GameController::StateType state) {
    Ask<EventBus>().Fire(SongPlayingEvent{state == GameController::StateType::Playing});
  };
  auto isReady = [this] { return Ask<VideoAdController>().IsAdReady(VideoAdType::RewardedAd); };
  // From here no load succeeds, but the ad loaded before is still there. The first show uses it up
  // and the second has nothing left to play.
  Provider().fills = false;
  show();
  Ask<AppPauseResumeRestartDetection>().DebugSetPaused(true);
  Wait(4);
  EXPECT_EQ(*told, "");
  Ask<AppPauseResumeRestartDetection>().DebugSetPaused(false);
  Wait(2);
  EXPECT_EQ(std::exchange(*told, ""), "watched");
  show();
  Wait(4);
  EXPECT_EQ(*told, "failed") << "there is no other";
  EXPECT_FALSE(Watched().IsAdInProgress());

  Provider().fills = true;
  EXPECT_TRUE(Until(isReady, 3.1f));
  // The show uses up the ad that was just loaded. With the song playing, 8 seconds bring no new
  // one, though outside play it took at most 3.1; pausing lifts the ban and the ad is ready
  // without another wait.
  tell(GameController::StateType::Playing);
  show();
  Wait(8);
  EXPECT_FALSE(isReady());
  tell(GameController::StateType::Paused);
  EXPECT_TRUE(isReady());
}

// Each player gets a new controller, so no pass inherits the initialised state or the waiting
// callbacks of the one before. A null button marks players whose stored age settles the matter
// without a popup.
TEST_F(AdsTest, WhereTheAgeIsAskedForAChildGetsNoAds) {
  auto& config = Ask<config::GameConfig>();
  config.VideoAdsSettings->requireExplicitConsent = true;
  const struct {
    Age stored;
    const char* button;
    bool getsAds;
  } players[] = {
      {Age::NotDetermined, "No", false},
      {Age::NotDetermined, "Yes", true},
      {Age::UnderThirteen, nullptr, false},
      {Age::ThirteenOrOver, nullptr, true}};
  for (const auto& [stored, button, getsAds] : players) {
    Watched().Data().AgeProvidedState = stored;
    const Ref<VideoAdController> ads = Ask<DiContainer>().Create<VideoAdController>();
    ads->SetupForSession("me", config.UIConfig->Screens->VideoAdsATTPopupScreen());
    std::vector<bool> answers;
    auto ask = [&] { ads->TryInitialiseSDK({ads, [&](bool initialised) { answers.push_back(initialised); }}); };
    // Two requests share one question: closing it must answer both with false and store no age, so
    // that it can be asked again.
    ask();
    ask();
    Wait(1);
    ASSERT_EQ(Shown<PopupScreen>() != nullptr, button != nullptr);
    if (button) {
      Shown<PopupScreen>()->Close();
      Wait(1);
      EXPECT_EQ(std::exchange(answers, {}), std::vector<bool>(2, false)) << "the game has closed the question";
      EXPECT_EQ(Watched().Data().AgeProvidedState, Age::NotDetermined);
      ask();
      ask();
      Wait(1);
      // The back button must not count as an answer, so both requests stay open.
      PressBack();
      Picture("age");
      EXPECT_TRUE(answers.empty());
      const auto labels = Shown<PopupScreen>()->Owner()->GetComponentsInChildren<Label>();
      const auto answer = std::ranges::find(labels, button, &Label::Text);
      ASSERT_NE(answer, labels.end());
      Swipe(*(*answer)->Owner(), {});
    }
    ask();
    // Three answers: the two that waited or were settled earlier, and the one from the call just
    // above, which is answered without a wait.
    EXPECT_EQ(answers, std::vector<bool>(3, getsAds));
    EXPECT_EQ(ads->IsInitialised(), getsAds);
    EXPECT_EQ(Watched().Data().AgeProvidedState, getsAds ? Age::ThirteenOrOver : Age::UnderThirteen);
  }
}

// For the child the provider is still off right after the age is changed and on a second later,
// because its start takes time. For the other player it is on throughout.
TEST_F(AdsTest, WhereTheAgeIsNotAskedAChildsEarlierAnswerStillCounts) {
  for (const auto& [stored, getsAds] : {std::pair(Age::NotDetermined, true), {Age::UnderThirteen, false}}) {
    Watched().Data().AgeProvidedState = stored;
    const Ref<VideoAdController> ads = Ask<DiContainer>().Create<VideoAdController>();
    ads->TryInitialiseSDK({});
    Wait(1);
    EXPECT_EQ(ads->IsInitialised(), getsAds);
    ads->SetIs13YearsOrOlder(true);
    EXPECT_EQ(ads->IsInitialised(), getsAds) << "the provider must not be started again";
    Wait(1);
    EXPECT_TRUE(ads->IsInitialised());
  }
}

TEST_F(AdsTest, TheQuestionForTheAgeCanBeAnsweredDuringTheStart) {
  Ask<config::GameConfig>().VideoAdsSettings->requireExplicitConsent = true;
  Watched().Data().AgeProvidedState = Age::NotDetermined;
  // Saved first, because the restart ends the session that holds the age in memory.
  Ask<LocalSaves>().SaveNow();
  Ask<Signal<RestartEvent>>().Dispatch({});
  ASSERT_TRUE(Until([this] { return Shown<PopupScreen>() != nullptr; }));
  Wait(2);
  Picture("age-at-start");
  Tap("Buttons/A", 0);
  ASSERT_TRUE(Until(&IsHome));
  EXPECT_TRUE(Ask<VideoAdController>().IsInitialised());
}

// Sets one field per requirement and tries it both ways. With resultsAdEnabled, which does not
// hold, Yes must fail and No must be met.
TEST_F(AdsTest, ContentCanAskWhetherAPlaceHasAnAd) {
  using Item = config::RequireVideoAds;
  const struct {
    config::YesNoAny Item::* asked;
    bool holds;
  } cases[] = {
      {&Item::videoAdsInitialised, true},
      {&Item::continueGameplayAdAvailableToShow, true},
      {&Item::resultsAdEnabled, false},
      {&Item::startSongAdAvailableToShow, false}};
  for (const auto& [asked, holds] : cases) {
    for (config::YesNoAny wanted : {config::YesNoAny::Yes, config::YesNoAny::No}) {
      auto item = New<Item>();
      (*item).*asked = wanted;
      auto requirement = New<config::RequirementTemplate>();
      requirement->requirements.Add(item);
      EXPECT_EQ(
          Ask<logic::Requirements>().IsRequirementsMet(requirement.get()), holds == (wanted == config::YesNoAny::Yes));
    }
  }
}

}  // namespace

}  // namespace lumaro
