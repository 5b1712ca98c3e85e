#include "logic/RulesForTests.h"
#include "logic/campaign/gates/HardGates.h"
#include "logic/cosmetics/CosmeticSteps.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/rewards/IRewardSystem.h"
#include "model/vantor.commands/campaign.h"
#include "model/vantor.commands/profile.h"
#include "model/vantor.model/cosmetics.h"

namespace lumaro::logic {

namespace {

// Each removed song, disabled song and removed cosmetic is compensated with 5 gems, 30 minutes of play and 7 gems.
class RemovalTest : public PlayerTest {
 protected:
  RemovalTest() {
    game->AddRecordBoxes();
    for (config::SongTemplate& song : game->songs->Songs) song.LegalState = config::LegalState::Internal;  // no box
    game->config->Config->SongRemovalGachaBoxReward = New<config::GachaBoxRewardTemplate>(game->root);
    game->config->Config->SongRemovalGachaBoxReward->GachaBox_id = 1;
    game->config->Config->SongRemovalFallbackReward = game->Money(5);
    game->config->SongDisableSettings = New<config::SongDisableSettings>(game->root);
    game->config->SongDisableSettings->set_unlimitedPlayPerSongDisabled(TimeSpan::FromMinutes(30));
    game->config->SongDisableSettings->set_maxUnlimitedPlayRewarded(TimeSpan::FromMinutes(120));
    game->config->CosmeticSettings = New<config::CosmeticSettings>(game->root);
    game->config->CosmeticSettings->secondaryCompensationReward = game->Money(7);
  }
  void Announce(Ref<TransactionStep> notice) {
    const Ref<Transaction> news = Ask<IRewardSystem>().CreateTransaction(RewardSource::SongRemoval);
    news->AddStep(notice);
    news->Complete();
  }
  int MinutesOfPlay() { return int(Ask<HardGates>().HardGatePassTimeLeft().WholeMilliseconds() / 60'000); }
};

TEST_F(RemovalTest, EachNoticePaysOnce) {
  auto song = New<commands::ClaimSongRemovalReward_VexorAudit>(game->root);
  song->forBeatmapRemovedId = 2;
  auto songs = New<commands::ClaimSongsDisabledReward_VexorAudit>(game->root);
  songs->disabledBeatmapIds = {1, 2};
  auto cosmetic = New<commands::ClaimCosmeticRemovalReward_VexorAudit>(game->root);
  cosmetic->cosmeticId = 3;
  cosmetic->cosmeticType = CosmeticType::Emoji;
  const struct {
    const char* what;
    Ptr<VexorCmdAudit> claim;
    std::function<Ref<TransactionStep>()> notice;
    int gems, minutes;
  } cases[] = {
      {"a song", song, [&] { return New<SongRemovedTransactionStep>(game->root, 2u); }, 5, 0},
      {"songs that rest", songs,
       [&] { return New<SongsDisabledTransactionStep>(game->root, std::vector<std::uint32_t>{1, 2}); }, 0, 60},
      {"an emoji", cosmetic, [&] { return New<CosmeticRemovedTransactionStep>(game->root, 3u, CosmeticType::Emoji); },
       7, 0}};
  for (auto& c : cases) {
    StartOver();
    const Bytes before = Saved();
    EXPECT_NE(Run(c.claim), 0) << c.what << " that nobody has removed";
    EXPECT_EQ(Saved(), before) << c.what;
    for (int time : {1, 2}) {  // it may come back and leave again
      Announce(c.notice());
      EXPECT_EQ(Run(c.claim), 0) << c.what;
      EXPECT_NE(Run(c.claim), 0) << c.what << " was paid for already";
      EXPECT_EQ(Gems(), c.gems * time) << c.what;
      EXPECT_EQ(MinutesOfPlay(), c.minutes * time) << c.what;
    }
  }
}

}  // namespace

}  // namespace lumaro::logic
