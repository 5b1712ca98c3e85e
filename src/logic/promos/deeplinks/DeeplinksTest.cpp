#include "logic/RulesForTests.h"
#include "logic/platform/ErrorCodes.h"
#include "logic/promos/deeplinks/DeeplinkRewardSystem.h"
#include "logic/testing/Fair.h"
#include "model/config/promos.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro::logic {

namespace {

class DeeplinksTest : public PlayerTest {
 protected:
  using Claim = commands::LiveOpsDeeplinkClaimLink_VexorAudit;
  using Collect = commands::LiveOpsDeeplinkCollectRewards_VexorAudit;

  DeeplinksTest() {
    link->id = "hello";
    link->idLabel = "Hello";
    link->viewerStatus = liveopsdeeplinkrewardconfig::DeeplinkViewerStatus::Live;
    link->set_startTime(clock->Now());
    link->set_endTime(clock->Now() + TimeSpan::FromMilliseconds(600'000));
    link->rewards = New<config::BaseRewardCollectionTemplate>(game->root);
    link->rewards->Rewards.Add(game->Money(5));
    game->root.GetDb<liveopsdeeplinkrewardconfig::LiveOpsDeeplinkRewardConfig>()->LiveOpsDeeplinkRewards.Add(link);
  }
  template <class TAudit> int Run(Ptr<LiveOpsDeeplinkRewardTemplate> reward) {
    auto audit = New<TAudit>(game->root);
    audit->liveOpsDeeplinkReward = reward;
    return PlayerTest::Run(audit);
  }
  Ptr<LiveOpsDeeplinkRewardTemplate> link = New<LiveOpsDeeplinkRewardTemplate>(game->root);
};

TEST_F(DeeplinksTest, APresentIsCollectedOnce) {
  constexpr int claimFailed = ErrorCodes::Deeplink_ClaimFailed, collectFailed = ErrorCodes::Deeplink_CollectFailed;
  Ask<DeeplinkRewardSystem>().Cmd_OnSessionStarted();
  auto forged = New<LiveOpsDeeplinkRewardTemplate>(game->root);  // the same id, but a million gems
  forged->id = link->id;
  forged->rewards = New<config::BaseRewardCollectionTemplate>(game->root);
  forged->rewards->Rewards.Add(game->Money(1'000'000));

  EXPECT_EQ(Run<Collect>(link), collectFailed);
  EXPECT_EQ(Run<Claim>(link), 0);
  EXPECT_EQ(Run<Claim>(link), claimFailed);
  EXPECT_EQ(Run<Collect>(forged), 0);
  EXPECT_EQ(Gems(), 5);
  EXPECT_EQ(Run<Collect>(link), collectFailed);
  EXPECT_EQ(Run<Claim>(link), claimFailed);
}

TEST_F(DeeplinksTest, ALinkGivesCosmeticsOnlyInABox) {
  Fair{*game};
  auto icon = New<config::ProfileIconRewardTemplate>(game->root);
  icon->profileIcon_id = 1;
  link->rewards->Rewards.Add(icon);
  Ask<DeeplinkRewardSystem>().Cmd_OnSessionStarted();
  ASSERT_EQ(Run<Claim>(link), 0);
  EXPECT_EQ(Run<Collect>(link), ErrorCodes::Deeplink_CollectFailed);
  EXPECT_EQ(Gems(), 0);

  auto box = New<config::CosmeticGachaBoxRewardTemplate>(game->root);
  box->profileIcons_id = {1};
  link->rewards->Rewards.RemoveAt(1);
  link->rewards->Rewards.Add(box);
  EXPECT_EQ(Run<Collect>(link), 0);
  EXPECT_EQ(Gems(), 5);
}

TEST_F(DeeplinksTest, APlayerWithTheSongGetsSomethingElse) {
  game->config->CaseSettings = New<config::CaseSettings>(game->root);
  game->config->CaseSettings->songRewardReplacements.Add(game->Money(7));
  auto song = New<config::BeatmapRewardTemplate>(game->root);
  song->Beatmap_id = 1;
  link->rewards->Rewards.Add(song);
  Ask<DeeplinkRewardSystem>().Cmd_OnSessionStarted();
  ASSERT_EQ(Run<Claim>(link), 0);
  EXPECT_EQ(Run<Collect>(link), 0);
  EXPECT_EQ(Gems(), 5 + 7);
}

TEST_F(DeeplinksTest, APresentThatIsPendingAgainIsNotCollectedAgain) {
  auto& deeplinks = Ask<DeeplinkRewardSystem>();
  deeplinks.Cmd_OnSessionStarted();
  ASSERT_EQ(Run<Claim>(link), 0);
  ASSERT_EQ(Run<Collect>(link), 0);
  deeplinks.Cmd_Claim(*link, /*campaignIdForAnalytics=*/"");
  EXPECT_EQ(deeplinks.GetCollectRewardsResult(link.get()), CollectRewardsState::AlreadyInCollectedRewards);
}

TEST_F(DeeplinksTest, DevelopersAreToldOfTheLists) {
  Ask<DeeplinkRewardSystem>().Cmd_OnSessionStarted();
  Ask<DeeplinkRewardSystem>().Cmd_Claim(*link, "summer");
  EXPECT_EQ(Ask<DeeplinkRewardSystem>().GetViewerType(), model::DeeplinkViewerType::OnlyLive);
  EXPECT_TRUE(Ask<DeeplinkRewardSystem>().GetClaimLinkResultFromRewardId("hello").IsWaitingToBeCollected());
  testing::internal::CaptureStdout();
  Ask<DeeplinkRewardSystem>().DebugInfo();
  const std::string told = testing::internal::GetCapturedStdout();
  EXPECT_NE(told.find("-> hello = Hello  -> campaignIdForAnalytics: summer"), std::string::npos) << told;
  EXPECT_EQ(DeeplinkRewardSystem::GetCheatViewerTypeIndex(model::DeeplinkViewerType::OnlyLive),
            int(model::DeeplinkViewerType::OnlyLive));
  EXPECT_EQ(
      DeeplinkRewardSystem::GetCheatViewerTypeIndex(model::DeeplinkViewerType(4)), std::numeric_limits<int>::max());
}

}  // namespace

}  // namespace lumaro::logic
