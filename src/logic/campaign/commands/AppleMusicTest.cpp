/*
 * Runs claims against a small test game and compares error codes, the number of unlocked songs and
 * the gems.
 */
#include "logic/RulesForTests.h"
#include "logic/platform/ErrorCodes.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro::logic {

namespace {

// Three songs for connecting the library, and 7 gems for each song that cannot be found.
class AppleMusicTest : public PlayerTest {
 protected:
  AppleMusicTest() {
    game->AddRecordBoxes();
    // The configuration and the fixture share this object, so a test can still change the settings
    // before it claims.
    game->config->AppleMusicSettings = settings;
    settings->NumberOfSongRewards = 3;
    settings->FallbackRewards.Add(game->Money(7));
  }
  int Claim(std::vector<std::uint32_t> matched) {
    auto audit = New<commands::ClaimAppleMusicSignup_VexorAudit>(game->root);
    audit->matchedBeatmaps_id = std::move(matched);
    return Run(audit);
  }
  Ptr<config::AppleMusicSettingsTemplate> settings = New<config::AppleMusicSettingsTemplate>(game->root);
};

TEST_F(AppleMusicTest, GemsStandInForMissingSongsOnce) {
  const Bytes before = Saved();
  // The player owns song 1 from the start, the second claim repeats song 2, and 99 is not in the
  // game. Each claim also holds a good song, which must not be given.
  EXPECT_EQ(Claim({2, 1}), ErrorCodes::AppleMusic_BeatmapAlreadyOwned);
  EXPECT_EQ(Claim({2, 2}), ErrorCodes::AppleMusic_BeatmapAlreadyOwned);
  EXPECT_EQ(Claim({2, 99}), ErrorCodes::AppleMusic_BeatmapNotInGame);
  EXPECT_EQ(Saved(), before);

  // One of three songs is found, so two are missing: 2 * 7 = 14 gems.
  EXPECT_EQ(Claim({2}), 0);
  EXPECT_EQ(Ask<UserBeatmaps>().NumUnlockedSongs(), 2);
  EXPECT_EQ(Gems(), 14);
  EXPECT_EQ(Claim({3}), ErrorCodes::AppleMusic_AlreadyClaimed);
}

TEST_F(AppleMusicTest, ALargeLibraryIsWorthNoMore) {
  // Six matches are cut to three, which makes four songs with the first one.
  EXPECT_EQ(Claim({2, 3, 4, 5, 6, 7}), 0);
  EXPECT_EQ(Ask<UserBeatmaps>().NumUnlockedSongs(), 4);
  EXPECT_EQ(Gems(), 0);
}

TEST_F(AppleMusicTest, ASongThatIsBeingPaidForIsNotGiven) {
  BeginToPayFor(2);
  // Song 2 drops out and song 3 is given, which leaves 3 - 1 = 2 places.
  EXPECT_EQ(Claim({2, 3}), 0);
  EXPECT_FALSE(Ask<UserBeatmaps>().IsOwned(game->songs->GetBeatmapById(2)));
  EXPECT_EQ(Gems(), 14) << "for the two songs that are missing";
}

TEST_F(AppleMusicTest, APickerFindsWhatTheLibraryLacks) {
  settings->NumberOfSongRewards = 1;
  settings->FalbackBeatmapPickers.Add(game->config->GachaBoxTemplates[0].BeatmapPicker);
  // Nothing matches, so the picker fills the one place and no gems are due.
  EXPECT_EQ(Claim({}), 0);
  EXPECT_EQ(Ask<UserBeatmaps>().NumUnlockedSongs(), 2);
  EXPECT_EQ(Gems(), 0);
}

}  // namespace

}  // namespace lumaro::logic
