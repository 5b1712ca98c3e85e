#include "game/frontend/home/HomeGameForTests.h"
#include "game/frontend/home/PlaySongScreenController.h"
#include "game/frontend/home/PostTransitionPopups.h"
#include "game/frontend/rewards/availability/SongAvailabilityDialog.h"
#include "game/frontend/rewards/availability/SongUnlockedDialog.h"
#include "game/ui/input/InteractionLock.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/transactions/SongTransactionSteps.h"
#include "logic/rewards/transactions/UserTransactions.h"

namespace lumaro {

namespace {

class Availability : public HomeGameTest {
 protected:
  // Does what src/logic does when a session begins.
  template <class TStep, class TWhich> void Announce(const TWhich& songs) {
    const Ref<logic::Transaction> news =
        Ask<logic::VexorLegacyClient>().Context().DiContainer()->Create<logic::Transaction>();
    news->Setup(logic::RewardSource::SongRemoval);
    news->AddStep(New<TStep>(Ask<config::GameConfig>().Root(), songs));
    news->Complete();
  }
};

TEST_F(Availability, AnUnlockedSongIsPresentedThroughTheCallersLock) {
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

TEST_F(Availability, SongsThatRestAreMadeUpForWithGems) {
  const auto& gems = *Ask<config::GameConfig>().CommonCurrencies->HardCurrency();
  const int before = Ask<logic::UserCurrencies>().GetActualValue(&gems);
  const std::vector<std::uint32_t> songs{Beatmap("moths")->id, Beatmap("volcano")->id};
  Announce<logic::SongsDisabledTransactionStep>(songs);
  Announce<logic::SongsReenabledTransactionStep>(std::vector{songs[0]});
  ShowWhatWaits();
  ASSERT_TRUE(Shown<SongsDisabledDialog>());
  Picture("songs-disabled");
  PressBack();  // the dialog claims the reward anyway
  EXPECT_EQ(Ask<logic::UserCurrencies>().GetActualValue(&gems), before + 250);
  ASSERT_TRUE(Until([this] { return Shown<SongsEnabledDialog>() != nullptr; }, 5));
  Tap("Ok");
  EXPECT_FALSE(Ask<logic::UserTransactions>().HasUnseenTransactions());
  EXPECT_FALSE(Ask<PostTransitionPopups>().IsShowingPostTransitionPopup());
}

TEST_F(Availability, ASongThatHasLeftIsReplaced) {
  Announce<logic::SongRemovedTransactionStep>(Beatmap("moths")->id);
  ShowWhatWaits();
  Picture("song-removed");
  Tap("Ok");
  EXPECT_EQ(Ask<logic::UserBeatmaps>().NumUnlockedSongs(), 4);
}

TEST_F(Availability, TheChosenSongLeavesBetweenTwoSessionsAndComesBack) {
  Own("volcano");
  Ask<PlaySongScreenController>().SetSong(Beatmap("volcano"), vantor::model::SongSelectSourceType::SongCollection);
  Wait(1);
  const auto isOwned = [this] { return Ask<logic::UserBeatmaps>().IsOwned(Beatmap("volcano")); };
  Beatmap("volcano")->Song()->LegalState = config::LegalState::Internal;
  Restart();
  Picture("song-has-left");
  EXPECT_FALSE(isOwned());
  EXPECT_NE(Chosen(), "volcano");
  Tap("Ok", 2);
  for (int taps = 0; taps < 10 && !CanTap("Page/Play"); ++taps) {  // the box with another song
    if (CanTap("Page/Continue")) Tap("Page/Continue", 2);
    else Swipe(*FindAll("GameCanvas")[0], {}, 2);
  }
  Picture("song-has-left-home");
  PlayPerfectly();

  Beatmap("volcano")->Song()->LegalState = config::LegalState::Approved;
  Restart();
  Picture("song-is-back");
  EXPECT_TRUE(isOwned());
}

}  // namespace

}  // namespace lumaro
