#pragma once

namespace lumaro {

class CurrencyTotalizerElement;

// Counts the counters of one currency up while its coins land. Gains that are in the air together add up, from what was
// shown before the first.
class CurrencyUpdater final : public Object {
 public:
  explicit CurrencyUpdater(std::vector<Ref<CurrencyTotalizerElement>> counters);

  int AddGain(int amount);  // its number, for the next two
  void UpdateGain(int gain, float progress);
  void CompleteGain(int gain);
  bool IsCounting() const { return inTheAir > 0; }

 private:
  struct Gain {
    int amount;
    float progress = 0;
  };
  std::vector<Ref<CurrencyTotalizerElement>> counters;
  std::vector<Gain> gains;
  int startingValue = 0, inTheAir = 0;
};

}  // namespace lumaro
