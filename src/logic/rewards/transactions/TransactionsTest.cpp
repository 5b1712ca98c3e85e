#include "logic/RulesForTests.h"
#include "logic/campaign/boxes/BoxSteps.h"
#include "logic/rewards/IRewardSystem.h"
#include "logic/rewards/transactions/TransactionStepsMapping.h"
#include "model/vantor.commands/rewards.h"

namespace lumaro::logic {

namespace {

using TransactionsTest = PlayerTest;

// A present: a box that contains a song.
TEST_F(TransactionsTest, StepsAreFoundByTheirSourceAndParents) {
  game->AddRecordBoxes();
  auto vinyl = New<config::GachaBoxRewardTemplate>(game->root);
  vinyl->GachaBox_id = 1;
  const Ref<Transaction> present = Ask<IRewardSystem>().CreateTransaction(RewardSource::ClaimableReward);
  Ask<IRewardSystem>().AddRewardFromTemplate(vinyl.get(), present.get());
  present->Complete();
  RestartRules();  // the transactions are then loaded from the profile

  auto& transactions = Ask<UserTransactions>();
  using Song = SongAddedTransactionStep;
  using Box = GachaBoxTransactionStep;
  EXPECT_EQ((transactions.GetStepsWithAnyParent<Song, Box>(RewardSource::ClaimableReward).size()), 1u);
  EXPECT_TRUE((transactions.GetStepsWithAnyParent<Song, Box>(RewardSource::IAP).empty()));
  EXPECT_TRUE((transactions.GetStepsWithAnyParent<Box, Song>().empty()));
  EXPECT_TRUE(transactions.GetAllSteps(RewardSource::IAP).empty());
  const std::vector<TransactionStep*> steps = transactions.GetAllSteps();
  ASSERT_EQ(steps.size(), 2u);
  for (const TransactionStep* step : steps) EXPECT_TRUE(Ask<TransactionStepsMapping>().HasStepMapping(*step));

  EXPECT_TRUE(transactions.HasUnseenTransactionSteps({}));
  EXPECT_TRUE(transactions.HasUnseenTransactionSteps({TypeOf<Song>()}));
  EXPECT_FALSE(transactions.HasUnseenTransactionSteps({TypeOf<Song>(), TypeOf<Box>()}));
  EXPECT_TRUE(transactions.HasUnseenTransactionSteps({TypeOf<TransactionStep>()})) << "a base class does not count";
}

}  // namespace

}  // namespace lumaro::logic
