#include "logic/RulesForTests.h"
#include "logic/campaign/songs/UnlockSongProcess.h"
#include "logic/cosmetics/UserCosmetics.h"
#include "logic/promos/commands/ClaimableRewardCommands.h"
#include "logic/testing/Fair.h"

namespace lumaro::logic {

namespace {

using PromosTest = PlayerTest;

TEST_F(PromosTest, APresentThatIsOfNoUseBecomesSomethingElse) {
  Fair{*game};
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(40));
  Ask<UserProfileIcons>().Cmd_Unlock(3, nullptr, nullptr, RewardSource::Unknown);
  for (BeatmapTemplate& song : game->songs->Beatmaps)
    Ask<UnlockSongProcess>().Cmd_UnlockSong(song, config::BeatmapRewardSource::NA, nullptr, nullptr);
  auto song = New<config::BeatmapRewardTemplate>(game->root);
  song->Beatmap_id = 2;
  auto icon = New<config::ProfileIconRewardTemplate>(game->root);
  icon->profileIcon_id = 3;
  auto cards = New<config::CardRewardTemplate>(game->root);
  cards->card_id = 1;
  cards->amount = 3;
  for (const Ptr<config::BaseRewardTemplate>& reward :
       std::initializer_list<Ptr<config::BaseRewardTemplate>>{song, icon, cards}) {
    auto answer = New<commands::ClaimClaimableReward_VexorRpcResp>(game->root);
    answer->rewards.Add(New<commands::ClaimableReward>(game->root));
    answer->rewards[0].rewards.Add(reward);
    const int gems = Gems();
    const auto claim = Ask<DiContainer>().Create<ClaimClaimableReward_VexorRpcCmd>();
    EXPECT_TRUE(claim->ExecuteResponseOnBoth({}, *answer).IsSuccessful());
    EXPECT_EQ(Gems(), gems + 40) << reward->Type().name;
  }
}

}  // namespace

}  // namespace lumaro::logic
