#include "game/devtools/qa/overlay/QAOverlayGameForTests.h"
#include "game/devtools/qa/session/TransactionInspectorDataCollector.h"
#include "game/frontend/rewardinfo/TransactionStepRewarderHelper.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/UserCurrencies.h"

namespace lumaro {

namespace {

using SessionPanels = QAOverlayTest;

TEST_F(SessionPanels, SkippingTheTutorialGivesAnAdvancedPlayerWhoComesHomeAgain) {
  OpenTab("Info");
  TapAndRestart("Skip the tutorial");
  Picture("qa-advanced");
  EXPECT_GE(Ask<logic::UserBeatmaps>().NumUnlockedSongs(), 9);
  EXPECT_GE(Ask<logic::UserCurrencies>().ActualStarCurrencyAmount(), 12);
}

TEST_F(SessionPanels, AGrantIsListedAsActiveUntilItWasSeen) {
  const Ref<TransactionInspectorDataCollector> collector = *TransactionInspectorDataCollector::Instance;
  const std::size_t before = collector->HistoricalTransactions().size();
  const auto audit = New<vantor::commands::Cheat_VexorAudit>(Ask<config::GameConfig>().Root());
  audit->cheat = vantor::commands::CheatType::Currency;
  audit->value1 = 50;
  audit->longvalue1 = Ask<logic::UserCurrencies>().HardCurrencyDefinition()->id;
  audit->dontMarkTransactionsAsSeen = true;
  Ask<logic::VexorLegacyClient>().Execute(audit);
  ASSERT_EQ(collector->HistoricalTransactions().size(), before + 1);
  const HistoricalTransaction granted = collector->HistoricalTransactions().back();
  EXPECT_TRUE(collector->IsHistoricalTransactionStillActive(granted));
  PressEntry("QA/Transactions", 0);
  const std::string line = Logger::Ring()->GetLatestLines(1).at(0).message;
  EXPECT_TRUE(line.ends_with("Cheat CurrencyTransactionStepTO (active)")) << line;
  Ask<TransactionStepRewarderHelper>().SendAllTransactionStepsSeenAudit(granted.Transaction.get());
  EXPECT_FALSE(collector->IsHistoricalTransactionStillActive(granted));
}

}  // namespace

}  // namespace lumaro
