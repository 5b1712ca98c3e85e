#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/common.h"

namespace lumaro {

namespace logic {
class UserVideoAds;
class VantorTime;
}  // namespace logic

// How many ads the player was offered and watched in some days, as the profile remembers them.
class QAOverlayVideoAdsAdQuery final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;

 private:
  struct Period {
    int days = 0, offset = 0;  // the offset counts days back from today
  };
  int DaysSaved() const;
  std::optional<Period> ValidateInput();  // none: the fields are no numbers of days, and all labels stay
  void GetTotal();
  void CalculateDailyAverage() { CalculateAdDataAverages(config::AverageType::dailyAverage); }
  void CalculateActiveSessionAverage() { CalculateAdDataAverages(config::AverageType::activeSessionAverage); }
  void CalculateAdDataAverages(config::AverageType type);
  void LogDataToOVConsole();

  Inject<logic::UserVideoAds> userVideoAds;
  Inject<logic::VantorTime> vantorTime;

  Ref<InputField> dayDurationInput, dayOffsetInput;
  Ref<Label> daysOfDataSavedDescriptionLabel, numberOfAdsOfferedLabel, numberOfAdsWatchedLabel;

 public:
  using Authored = Fields<QAOverlayElement>;
};

}  // namespace lumaro
