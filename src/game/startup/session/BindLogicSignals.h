#pragma once

namespace lumaro::logic {

// Gives every event of the rules its signal in the session, so that screens and services can listen:
//   Inject<Signal<logic::BeatmapUnlockedEvent>> unlocked;
//   Inject<Signal<logic::TransactionStepUnseenEvent<logic::CurrencyTransactionStep>>> moneyCame;
void BindLogicSignals(DiContainer& session);

}  // namespace lumaro::logic
