#include "core/objects/EnumName.h"
#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/CampaignGachaBoxesSystem.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/cheats/Cheat_VexorAuditCmd.h"
#include "logic/cosmetics/CosmeticRewardsSystem.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/platform/VexorEnvironment.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserFtueFlags.h"
#include "logic/profile/UserLocalisedCampaigns.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "logic/rewards/transactions/NoticeSteps.h"
#include "logic/testing/Fair.h"
#include "logic/utilities/UserDebugData.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro::logic {

namespace {

using commands::CheatType;

class CheatsTest : public PlayerTest {
 protected:
  CheatsTest() { *VexorEnvironment::isDebug = true; }
  ~CheatsTest() override { *VexorEnvironment::isDebug = false; }

  struct Arguments {
    int value1 = 0;
    std::int64_t id = 0;
    std::string text = {};
    int value2 = 0;
  };
  int Cheat(CheatType cheat, Arguments arguments) {
    auto audit = New<commands::Cheat_VexorAudit>(game->root);
    audit->cheat = cheat;
    audit->value1 = arguments.value1;
    audit->value2 = arguments.value2;
    audit->longvalue1 = arguments.id;
    audit->string1 = arguments.text;
    return Run(audit);
  }
  int Songs() { return Ask<UserBeatmaps>().NumUnlockedSongs(); }
  int Stars() { return Ask<UserCurrencies>().ActualStarCurrencyAmount(); }
};

TEST_F(CheatsTest, AreNotForPlayers) {
  *VexorEnvironment::isDebug = false;
  Bytes before = Saved();
  for (const EnumInfo::Value& cheat : commands::CheatType_info.values) {
    EXPECT_EQ(Cheat(CheatType(cheat.value), {.value1 = 1, .id = 1}), ErrorCodes::CheatingNotAllowed) << cheat.name;
  }
  EXPECT_EQ(Saved(), before);
}

TEST_F(CheatsTest, MoneyAndTimeComeAndGo) {
  EXPECT_EQ(Cheat(CheatType::Currency, {.value1 = 30, .id = 1}), 0);
  EXPECT_EQ(Gems(), 30);
  EXPECT_EQ(Cheat(CheatType::Currency, {.value1 = -50, .id = 1}), 0);
  EXPECT_EQ(Gems(), 30) << "more than there are";
  EXPECT_EQ(Cheat(CheatType::Currency, {.value1 = -30, .id = 1}), 0);
  EXPECT_EQ(Gems(), 0);
  EXPECT_EQ(Cheat(CheatType::Currency, {.value1 = 5, .id = 99}), 0);  // there is no such currency
  DateTime before = Ask<VantorTime>().Timestamp();
  EXPECT_EQ(Cheat(CheatType::SkipTime, {.value1 = 90}), 0);
  EXPECT_EQ((Ask<VantorTime>().Timestamp() - before).WholeMilliseconds(), 90 * 60'000);
  EXPECT_FALSE(Ask<UserTransactions>().HasUnseenTransactions());  // cheats must not show reward screens
}

TEST_F(CheatsTest, SongsAreGivenTakenAndPlayed) {
  game->AddRecordBoxes();
  int songsInGame = int(game->songs->Beatmaps.size());
  EXPECT_EQ(Cheat(CheatType::UnlockSong, {.id = 3}), 0);
  EXPECT_EQ(Cheat(CheatType::UnlockSong, {.id = 3}), 0);
  EXPECT_EQ(Songs(), 2);
  EXPECT_EQ(Cheat(CheatType::LockSong, {.id = 3}), 0);
  EXPECT_EQ(Songs(), 1);
  EXPECT_EQ(Cheat(CheatType::CompleteSongWithStars, {.value1 = 1, .id = 1}), 0);
  EXPECT_EQ(Stars(), 1);
  EXPECT_EQ(Cheat(CheatType::Currency, {.value1 = 4, .id = 3}), 0);  // these are stars, which need more songs
  EXPECT_EQ(Stars(), 5);
  EXPECT_EQ(Cheat(CheatType::UnlockAllSongs, {.value1 = 2}), 0);
  EXPECT_EQ(Songs(), songsInGame - 2);
}

TEST_F(CheatsTest, EachChangesWhatItPromises) {
  Fair{*game};
  auto gift = New<config::GameHubGiftableTemplate>(game->root);
  gift->id = 1;
  gift->rewards = New<config::BaseRewardCollectionTemplate>(game->root);
  gift->rewards->Rewards.Add(game->Money(5));
  game->config->GameHubGiftables.Add(gift);
  Ask<CampaignGachaBoxesSystem>().OnSessionStarted();
  Ask<UserMusicKit>().Cmd_SetSyncRewardGiven(true);
  auto& debug = Ask<UserDebugData>();
  const auto owns = [&](CosmeticType type, std::uint32_t id) {
    return [this, type, id] { return int(Ask<CosmeticRewardsSystem>().CollectionOf(type).IsUnlocked(id)); };
  };
  const struct {
    CheatType cheat;
    Arguments arguments;
    std::function<int()> measure;
    int before, after;
  } cases[] = {
      {CheatType::SongScore,
       {.value1 = 1, .value2 = 700},
       [&] {
         return profile->beatmaps->beatmaps[0].HighestScore
                    ? profile->beatmaps->beatmaps[0].HighestScore->absoluteScore
                    : 0;
       },
       0,
       700},
      {CheatType::SetBeatmapPlayCount, {.value1 = 7}, [&] { return profile->beatmaps->beatmaps[0].PlayedCount; }, 0, 7},
      {CheatType::ForceGachaBox,
       {.value1 = 2, .id = 1},
       [&] { return Ask<CampaignGachaBoxesSystem>().GetNumSlotsWithGachaBoxes(); },
       0,
       1},
      {CheatType::UnlockCurrentRecordBoxSongs, {.value1 = 1}, [&] { return Songs(); }, 1, 2},
      {CheatType::CardCaseForceAmount, {.value1 = 3}, [&] { return debug.GetCardCaseForceAmount(); }, 0, 3},
      {CheatType::SetKeepSongsNotInCampaign, {.value1 = 1}, [&] { return int(debug.KeepSongsNotInCampaign()); }, 0, 1},
      {CheatType::ChangeBaseLocation,
       {.text = "NO"},
       [&] { return int(Ask<UserLocalisedCampaigns>().GetBaseLocation() == "NO"); },
       0,
       1},
      {CheatType::ChangeLocalisedCampaign,
       {.text = "default"},
       [&] { return int(Ask<UserLocalisedCampaigns>().HasCurrentCampaign()); },
       0,
       1},
      {CheatType::AddHardGatePassTime,
       {.value1 = 1, .value2 = 30},
       [&] { return int(Ask<HardGates>().HardGatePassTimeLeft().WholeMilliseconds() / 60'000); },
       0,
       90},
      {CheatType::GiveGameHubGiftable,
       {.id = 1},
       [&] { return Gems() * int(Ask<UserTransactions>().GetUnseenSteps<RewardGiftedTransactionStep>().size()); },
       0,
       5},
      {CheatType::UnlockEmoji, {.id = 1}, owns(CosmeticType::Emoji, 1), 0, 1},
      {CheatType::UnlockProfileIcon, {.id = 2}, owns(CosmeticType::ProfileIcon, 2), 0, 1},
      {CheatType::UnlockCallingCard, {.value1 = 1, .id = 2}, owns(CosmeticType::CallingCard, 2), 0, 1},
      {CheatType::UnlockTrackSkin, {.id = 3}, owns(CosmeticType::TrackSkin, 3), 0, 1},
      {CheatType::ClearOwnedTrackSkins, {}, owns(CosmeticType::TrackSkin, 3), 1, 0},
      {CheatType::ClearAppleMusicReward, {}, [&] { return int(Ask<UserMusicKit>().HasReceivedSyncReward()); }, 1, 0},
      {CheatType::ForceVideoAdsProfile,
       {.text = "everybody"},
       [&] { return int(Ask<UserVideoAds>().ActiveVideoAdsProfile() != nullptr); },
       0,
       1},
      {CheatType::SetNameUidNeedsSync, {}, [&] { return int(profile->nameUidNeedsSync); }, 0, 1}};
  for (auto& c : cases) {
    EXPECT_EQ(c.measure(), c.before) << EnumName(c.cheat);
    EXPECT_EQ(Cheat(c.cheat, c.arguments), 0) << EnumName(c.cheat);
    EXPECT_EQ(c.measure(), c.after) << EnumName(c.cheat);
  }
}

TEST_F(CheatsTest, WhoSkipsTheTutorialHasSongsAndMoney) {
  game->AddRecordBoxes();
  auto isWelcomed = New<config::FtueFlag>(game->root);
  isWelcomed->id = 1;
  isWelcomed->FtueSkippedValue = true;
  game->config->FtueFlags.Add(isWelcomed);
  EXPECT_EQ(Cheat(CheatType::SkipTutorial, {.id = 5, .value2 = 3}), 0);
  EXPECT_TRUE(Ask<UserFtueFlags>().IsFlagSet(isWelcomed.get()));
  EXPECT_GE(Songs(), 5);
  EXPECT_EQ(Stars(), 3);
  EXPECT_EQ(Gems(), 200);
  for (const auto& song : Ask<UserBeatmaps>().Songs())
    EXPECT_TRUE(GameConfigMetaLogicExtensions::HasReachedEndBefore(song)) << "the next song would be a lesson";
}

}  // namespace

}  // namespace lumaro::logic
