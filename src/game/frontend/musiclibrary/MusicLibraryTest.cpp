#include "game/app/lifecycle/AppPauseResumeRestartDetection.h"
#include "game/app/lifecycle/RestartEvent.h"
#include "game/config/DeviceSettings.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/musiclibrary/AppleMusicInfoPopup.h"
#include "game/frontend/musiclibrary/AppleMusicSyncDialog.h"
#include "game/frontend/musiclibrary/MusicLibraryGameForTests.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/promos/InterstitialActionRunner.h"
#include "game/frontend/shop/ShopGameForTests.h"
#include "game/robot/OnlineGameForTests.h"
#include "game/services/actions/ActionsSystem.h"
#include "game/services/analytics/AnalyticsLoggerManager.h"
#include "game/services/analytics/testing/RecordedEvents.h"
#include "game/services/musiclibrary/IMusicKitAPI.h"
#include "game/services/musiclibrary/MusicKitController.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/SmallSubProfiles.h"
#include "model/config/onboarding.h"

namespace lumaro {

namespace {

template <class T> Task<> Keep(Task<T> task, std::shared_ptr<T> result) { *result = co_await std::move(task); }

class MusicLibraryOnline : public MusicLibraryTestOf<OnlineGameTest> {
 protected:
  template <class T> T ResultOf(Task<T> task) {
    const auto result = std::make_shared<T>();
    const TaskHandle running = Ask<ICoroutineRunner>().StartCoroutine(Keep(std::move(task), result));
    EXPECT_TRUE(Until([&] { return running.Done(); }));
    return *result;
  }
  musickit::IMusicKitAPI& Api() { return Ask<musickit::MusicKitController>().MusicKitApi(); }
  std::string SongsInPlaylist() {
    const auto playlist = ResultOf(Api().GetPlaylist(Ask<logic::UserMusicKit>().AppleMusicPlaylistId()));
    std::string names;
    if (playlist.HasSingleResult())
      for (const musickit::Track& track : playlist.SingleResult()->Tracks()) names += track.Name() + ", ";
    return names;
  }
  std::size_t Playlists() { return ResultOf(Api().GetPlaylists()).Response->data.size(); }
};

TEST_F(MusicLibraryOnline, ANewPlayerSignsUpIsRewardedAndKeepsTheirPlaylist) {
  const auto events = RecordedEvents::Of(Ask<AnalyticsLoggerManager>());
  Like("comet");
  Like("tram");
  const std::size_t owned = Ask<logic::UserBeatmaps>().Songs().size();
  Tap("Tabs/Songs");
  Tap("Top/Options");
  Picture("options");
  Tap("MusicLibrary/Info");
  Picture("info");
  ASSERT_TRUE(Shown<AppleMusicInfoPopup>());
  Tap("Buttons/Close");
  Tap("MusicLibrary/Link");
  Picture("signup");
  Tap("Signup/Link", 0.5f);
  Picture("progress");
  ASSERT_TRUE(WaitFor("Complete/Continue"));
  Picture("complete");
  EXPECT_EQ(Read("Complete/Continue"), "Claim your reward");
  EXPECT_EQ(Ask<logic::UserBeatmaps>().Songs().size(), owned + 1) << "a song that stands in the player's library";
  Tap("Complete/Continue", 4);
  EXPECT_FALSE(Shown<AppleMusicSyncDialog>());
  EXPECT_FALSE(Shown<OptionsDialog>());
  Picture("reward");
  const std::string songs = SongsInPlaylist();
  EXPECT_EQ(Playlists(), 3u);

  Like("postcard");
  EXPECT_TRUE(Ask<DeviceSettings>().AppleMusicUnsyncedLikedSong.Value());
  Become(State::Subscribed);
  AppleMusicSyncDialog::Open(Ask<ScreenManager>(), AppleMusicSyncDialog::EntryLocationType::Wishlist);
  ASSERT_TRUE(WaitFor("Complete/Continue"));
  EXPECT_EQ(Read("Complete/Continue"), "OK");
  EXPECT_EQ(SongsInPlaylist(), songs + "Postcard from the Rain, ");
  EXPECT_FALSE(Ask<DeviceSettings>().AppleMusicUnsyncedLikedSong.Value());
  EXPECT_FALSE(server->Said("refused"));

  EXPECT_EQ(events->Told("apple_music.signup", {"apple_placement", "signup_success"}), "Options yes");
  EXPECT_EQ(events->Told("apple_music.login", {"apple_placement"}), "Options");
  EXPECT_EQ(events->Told("apple_music.sync", {"apple_placement"}), "Options, Wishlist");
}

TEST_F(MusicLibraryOnline, AServiceThatFailsCostsNeitherThePlaylistNorTheReward) {
  Ask<DeviceSettings>().DebugSettings_VerboseMusicKitLogging.SetValue(true);
  Become(State::Subscribed);
  Like("comet");
  const auto sync = [this] { return ResultOf(Ask<musickit::MusicKitController>().SyncLikedSongs()).Result; };
  using enum musickit::MusicKitController::SyncLikedSongsResult::SyncLikedSongsResultType;
  EXPECT_EQ(sync(), Success);
  const std::string playlist = Ask<logic::UserMusicKit>().AppleMusicPlaylistId();
  for (const char* how : {"Unauthorised", "Broken", "Rubbish"}) {
    server->Control(Concat("music?how=", how));
    EXPECT_EQ(sync(), ErrorGettingStorefront) << how;
  }
  AppleMusicSyncDialog::Open(Ask<ScreenManager>(), AppleMusicSyncDialog::EntryLocationType::Options);
  ASSERT_TRUE(WaitFor("Message/Title"));
  Picture("sync-error");
  EXPECT_EQ(Read("Message/Title"), "Not synced");
  Tap("Message/Button");
  server->Control("music?how=Normal");
  EXPECT_FALSE(Ask<logic::UserMusicKit>().HasReceivedSyncReward());
  EXPECT_EQ(sync(), Success);
  EXPECT_EQ(Ask<logic::UserMusicKit>().AppleMusicPlaylistId(), playlist);
  EXPECT_EQ(Playlists(), 3u);

  // A song is not added twice when the response to the first request was lost.
  Like("tram");
  server->Control("music?how=LosesAnswers");
  EXPECT_EQ(sync(), Success);
  EXPECT_TRUE(Ask<DeviceSettings>().AppleMusicUnsyncedLikedSong.Value());
  server->Control("music?how=Normal");
  EXPECT_EQ(sync(), Success);
  EXPECT_FALSE(Ask<DeviceSettings>().AppleMusicUnsyncedLikedSong.Value());
  EXPECT_EQ(SongsInPlaylist(), "Comet in a Jar, Last Tram to Saffron Street, ");

  // If the player has deleted the playlist, the game creates a new one. It creates only one, even if the response is
  // lost.
  server->Control("music?how=LosesAnswers");
  auto audit = New<vantor::commands::SetAppleMusicPlaylistId_VexorAudit>(Ask<config::GameConfig>().Root());
  audit->playlistId = "p.deleted";
  Ask<logic::VexorLegacyClient>().Execute(audit);
  EXPECT_EQ(sync(), ErrorCreatingPlaylist);
  server->Control("music?how=Normal");
  const Ref<SessionContext> old = *SessionContext::Current;
  Ask<Signal<RestartEvent>>().Dispatch({});
  ASSERT_TRUE(Until([&] { return !old && Shown<PlaySongScreen>(); }));
  EXPECT_EQ(sync(), Success);
  EXPECT_EQ(Playlists(), 4u);

  std::string logs = server->Output();
  for (const LogEntry& line : Logger::Ring()->GetLatestLines(1024)) logs += line.message;
  EXPECT_NE(logs.find("SignInIfRequired"), std::string::npos);
  for (const std::string& token : {Phone().userToken, Api().DeveloperToken()->Token})
    EXPECT_EQ(logs.find(token), std::string::npos) << "a token stands in a log";
}

// ---- Without a server, the game simulates the music service

using MusicLibraryTest = MusicLibraryTestOf<GameTest>;

TEST_F(MusicLibraryTest, TheButtonsComeAndGoWithTheStatus) {
  Tap("Tabs/Songs");
  Tap("Top/ShowWishes");
  Picture("wishes");
  EXPECT_FALSE(FindAll("Wishes/MusicLibrary/Link").empty());
  Become(State::Missing);
  EXPECT_TRUE(FindAll("Wishes/MusicLibrary/Link").empty());
  Become(State::Subscribed);
  EXPECT_EQ(Read("Wishes/MusicLibrary/Link/Text"), "Sync your songs");
  Like("comet");
  Wait(1);
  Picture("wishes-unsynced");
  EXPECT_EQ(Read("Wishes/MusicLibrary/Link/Rooster"), "! | 1");
}

TEST_F(MusicLibraryTest, PermissionThatWasDeniedIsCheckedAgainAfterTheDevicesSettings) {
  Phone().allows = false;
  AppleMusicSyncDialog::Open(Ask<ScreenManager>(), AppleMusicSyncDialog::EntryLocationType::Options);
  Wait(1);
  Tap("Signup/Link", 4);
  Picture("denied");
  EXPECT_EQ(Read("Message/Title"), "Access is off");
  Tap(*FindAll("Message/Button").at(0));
  Ask<AppPauseResumeRestartDetection>().DebugSetPaused(true);
  Wait(0.1f);
  Phone().state = State::Subscribed;
  Ask<AppPauseResumeRestartDetection>().DebugSetPaused(false);
  ASSERT_TRUE(WaitFor("Complete/Continue"));
  EXPECT_EQ(Read("Complete/Continue"), "Claim your reward") << "gems, as no song was found";
}

TEST_F(MusicLibraryTest, ASignUpThatFailsOrIsLeftHarmsNothing) {
  Phone().signupResult = 5;
  Become(State::Eligible);
  AppleMusicSyncDialog::Open(Ask<ScreenManager>(), AppleMusicSyncDialog::EntryLocationType::Options);
  Wait(1);
  Tap("Signup/Link", 3);
  EXPECT_EQ(Read("Message/Title"), "Not signed up");
  PressBack();
  EXPECT_FALSE(Shown<AppleMusicSyncDialog>());

  // The player closes the dialog while it waits for the phone, and later during the sync.
  Phone().signupResult = 0;
  AppleMusicSyncDialog::Open(Ask<ScreenManager>(), AppleMusicSyncDialog::EntryLocationType::Options);
  Wait(1);
  Tap("Signup/Link", 0.5f);
  PressBack();
  Wait(10);
  EXPECT_FALSE(Shown<AppleMusicSyncDialog>());
  EXPECT_FALSE(Ask<logic::UserMusicKit>().HasReceivedSyncReward());
}

using MusicLibraryPromo = MusicLibraryTestOf<ShopTest>;

TEST_F(MusicLibraryPromo, APromoReportsOnceAfterItsRewardHasBeenShown) {
  Become(State::Subscribed);
  int reports = 0;
  const auto setUp = [&](AppleMusicSyncDialog* dialog) {
    dialog->Setup(&Ask<config::GameConfig>().PromoInterstitialTemplates[0],
                  {&Ask<ScreenManager>(), [&reports](bool goesOn) { reports += goesOn ? 1 : 100; }});
    dialog->Enter();
  };
  Ask<ScreenManager>().RequestScreen<AppleMusicSyncDialog>({&Ask<ScreenManager>(), setUp});
  ASSERT_TRUE(WaitFor("Complete/Continue"));
  PressBack();  // the reward has been claimed, so it is presented anyway
  Wait(1);
  EXPECT_FALSE(Shown<AppleMusicSyncDialog>());
  EXPECT_EQ(reports, 0);
  TakeGoods();
  EXPECT_EQ(reports, 1);
  EXPECT_EQ(Gems(), 40) << "in place of a song";
}

TEST_F(MusicLibraryTest, PromosAndTutorialsOfferTheLink) {
  DrovikRoot& root = Ask<config::GameConfig>().Root();
  int completed = 0;
  const auto promo = New<config::AppleMusicInterstitialActionTemplate>(root);
  Ask<InterstitialActionRunner>().RunAction(
      promo.get(), {&Ask<InterstitialActionRunner>(), [&completed](int result) { completed = result; }});
  EXPECT_EQ(completed, 1);
  Wait(1);
  EXPECT_TRUE(Shown<AppleMusicSyncDialog>());
  PressBack();

  // The tutorial's offer starts with the sign-up panel, even if the player could sync at once.
  Become(State::Subscribed);
  List<config::BaseActionTemplate> actions;
  actions.Add(New<config::ShowAppleMusicUpsellAction>(root));
  Ask<ActionsSystem>().Run(ActionRequest::FromActions(actions));
  Wait(1);
  EXPECT_FALSE(FindAll("Signup/Link").empty());
  Tap("Signup/Link", 0);
  EXPECT_TRUE(WaitFor("Complete/Continue"));
}

}  // namespace

}  // namespace lumaro
