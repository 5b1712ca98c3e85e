#pragma once
#include "game/devtools/qa/overlay/QAOverlayElement.h"
#include "model/config/common.h"

namespace lumaro {

namespace logic {
class UserVideoAds;
class VantorTime;
}  // namespace logic

// Shows how many ads the player was offered and has watched in a period of days. The numbers come from the profile.
class QAOverlayVideoAdsAdQuery final : public QAOverlayElement {
 protected:
  void Build(PanelRows rows) override;

 private:
  struct Period {
    int days = 0, offset = 0;  // `offset` counts days back from today
  };
  int DaysSaved() const;
  // Nullopt when the fields are not valid numbers of days; the labels then do not change.
  std::optional<Period> ValidateInput();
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
