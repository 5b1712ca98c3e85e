#pragma once

namespace lumaro::logic {

// Binds a signal for every event of src/logic, so that screens and services can listen to it:
//   Inject<Signal<logic::BeatmapUnlockedEvent>> unlocked;
//   Inject<Signal<logic::TransactionStepUnseenEvent<logic::CurrencyTransactionStep>>> moneyCame;
void BindLogicSignals(DiContainer& session);

}  // namespace lumaro::logic
