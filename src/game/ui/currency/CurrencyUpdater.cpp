#include "game/ui/currency/CurrencyUpdater.h"

#include "game/ui/currency/CurrencyTotalizerElement.h"

namespace lumaro {

CurrencyUpdater::CurrencyUpdater(std::vector<Ref<CurrencyTotalizerElement>> moved)
    : counters(std::move(moved)), startingValue(counters.at(0)->Value()) {
  for (const auto& counter : counters) counter->StartCurrencyChange();
}

int CurrencyUpdater::AddGain(int amount) {
  ++inTheAir;
  gains.push_back({amount});
  return static_cast<int>(gains.size()) - 1;
}

void CurrencyUpdater::UpdateGain(int gain, float progress) {
  gains.at(gain).progress = std::clamp(progress, 0.0f, 1.0f);
  ShowValue();
}

void CurrencyUpdater::SetTotal(int total) {
  startingValue = total;
  for (const Gain& each : gains) startingValue -= each.amount;
  ShowValue();
}

void CurrencyUpdater::ShowValue() {
  int landed = startingValue;
  for (const Gain& each : gains)
    landed += static_cast<int>(std::nearbyint(static_cast<double>(each.amount) * each.progress));
  for (const auto& counter : counters)
    if (counter) counter->SetNewValue(landed, CurrencyTotaliserSource::FromAnimation);
}

void CurrencyUpdater::CompleteGain(int gain) {
  UpdateGain(gain, 1);
  if (--inTheAir > 0) return;
  for (const auto& counter : counters)
    if (counter) counter->EndCurrencyChange();
}

}  // namespace lumaro
