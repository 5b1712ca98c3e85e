#include "game/devtools/qa/session/SessionToolsFeature.h"

#include "core/text/LongTime.h"
#include "game/devtools/console/MenuEntries.h"
#include "game/devtools/qa/session/TransactionInspectorDataCollector.h"
#include "game/frontend/options/NativeFontFindingDialog.h"
#include "game/ui/screens/ScreenManager.h"

namespace lumaro {

namespace {

class TransactionsEntry final : public MenuEntries {
  void OnInjected() override { AddMenu("QA/Transactions", {this, &TransactionsEntry::LogAll}); }

  void LogAll() {
    const auto& collector = *TransactionInspectorDataCollector::Instance;
    if (!collector) return;
    for (const HistoricalTransaction& entry : collector->HistoricalTransactions())
      Logger::LogCh(
          "Transactions", Concat(LongTime(entry.Timestamp, *currentCulture), " ", Describe(*entry.Transaction),
                                 collector->IsHistoricalTransactionStillActive(entry) ? " (active)" : ""));
  }

  static std::string Describe(const logic::Transaction& transaction) {
    std::string text(EnumName(transaction.Source()));
    for (const Ref<logic::TransactionStep>& step : transaction.RawSteps())
      if (const auto* record = step->BaseStepTO()) text += Concat(" ", record->Type().ShortName());
    return text;
  }
};

class FontsEntry final : public MenuEntries {
  void OnInjected() override {
    AddMenu("QA/Fonts of this device",
            {this, [this] {
               HideConsole();
               screenManager->RequestDialog<NativeFontFindingDialog>();
             }});
  }
  Inject<ScreenManager> screenManager;
};

}  // namespace

void SessionToolsFeature::BindSession(DiContainer& session) {
  session.Bind<FontsEntry>();
  session.Bind<TransactionInspectorDataCollector>();
  session.Bind<TransactionsEntry>();
}

}  // namespace lumaro
