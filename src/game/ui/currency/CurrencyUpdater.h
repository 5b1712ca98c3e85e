#pragma once

namespace lumaro {

class CurrencyTotalizerElement;

// Increases the counters of one currency while its coins land. Several gains can happen at the same time. Their amounts
// are added to the value before the first gain. The player can spend money meanwhile.
class CurrencyUpdater final : public Object {
 public:
  explicit CurrencyUpdater(std::vector<Ref<CurrencyTotalizerElement>> counters);

  int AddGain(int amount);  // returns the gain's number for the next two functions
  void UpdateGain(int gain, float progress);
  void CompleteGain(int gain);
  void SetTotal(int total);  // what the counters show when all coins have landed
  bool IsCounting() const { return inTheAir > 0; }

 private:
  void ShowValue();

  struct Gain {
    int amount;
    float progress = 0;
  };
  std::vector<Ref<CurrencyTotalizerElement>> counters;
  std::vector<Gain> gains;
  int startingValue = 0, inTheAir = 0;
};

}  // namespace lumaro
