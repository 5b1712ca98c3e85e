#include "game/devtools/qa/ads/QAOverlayVideoAdsAdQuery.h"

#include "core/text/ParseNumber.h"
#include "core/text/ShortDate.h"
#include "logic/profile/UserVideoAds.h"
#include "logic/utilities/VantorTime.h"

namespace lumaro {

static constexpr int kMostDays = 10'000;

int QAOverlayVideoAdsAdQuery::DaysSaved() const {
  return gameConfig->VideoAdsSettings ? gameConfig->VideoAdsSettings->numberOfDaysToSaveWatchedAdData : 0;
}

void QAOverlayVideoAdsAdQuery::Build(PanelRows rows) {
  PanelRows saved = rows.Line();
  daysOfDataSavedDescriptionLabel = saved.Text("Days of data currently being saved: ");
  saved.Text(Concat(DaysSaved()));
  PanelRows names = rows.Line();
  names.Text("Days");
  names.Text("Ending so many days ago");
  PanelRows fields = rows.Line();
  dayDurationInput = fields.Field("Days", "1");
  dayOffsetInput = fields.Field("Days ago", "0");
  rows.Buttons({{"Total", {this, &QAOverlayVideoAdsAdQuery::GetTotal}},
                {"Average a day", {this, &QAOverlayVideoAdsAdQuery::CalculateDailyAverage}},
                {"Average an active day", {this, &QAOverlayVideoAdsAdQuery::CalculateActiveSessionAverage}}});
  auto add = [&rows](std::string_view name) {
    PanelRows line = rows.Line();
    line.Text(name);
    return line.Text("0");
  };
  numberOfAdsOfferedLabel = add("Ads offered");
  numberOfAdsWatchedLabel = add("Ads watched");
  rows.Button("Write all days to the log", {this, &QAOverlayVideoAdsAdQuery::LogDataToOVConsole});
}

std::optional<QAOverlayVideoAdsAdQuery::Period> QAOverlayVideoAdsAdQuery::ValidateInput() {
  const std::optional<int> days = ParseNumber<int>(dayDurationInput->Text());
  const std::optional<int> offset = ParseNumber<int>(dayOffsetInput->Text());
  auto isValid = [](const std::optional<int>& count) { return count && *count >= 0 && *count <= kMostDays; };
  if (!isValid(days) || !isValid(offset)) return {};
  const bool isTooLong = DaysSaved() < *days + *offset;
  daysOfDataSavedDescriptionLabel->SetText(
      isTooLong ? "WARNING: Asking for more data than days currently saved: " : "Days of data currently being saved: ");
  daysOfDataSavedDescriptionLabel->SetTint(isTooLong ? Color{1, 0, 0, 1} : Color{});
  return Period{*days, *offset};
}

void QAOverlayVideoAdsAdQuery::GetTotal() {
  const std::optional<Period> period = ValidateInput();
  if (!period) return;
  const auto data = userVideoAds->GetAdDataOverPeriod(period->days, period->offset);
  numberOfAdsOfferedLabel->SetText(Concat(data.numberOfAdsOffered));
  numberOfAdsWatchedLabel->SetText(Concat(data.numberOfAdsWatched));
}

void QAOverlayVideoAdsAdQuery::CalculateAdDataAverages(config::AverageType type) {
  const std::optional<Period> period = ValidateInput();
  if (!period) return;
  const auto data = userVideoAds->GetAdDataOverPeriod(period->days, period->offset);
  auto show = [&](Label& label, int sum) {
    const float average = logic::UserVideoAds::CalculateAverageOverPeriod(sum, period->days, data.activeSessions, type);
    label.SetText(Concat(std::nearbyint(static_cast<double>(average) * 100) / 100));
  };
  show(*numberOfAdsOfferedLabel, data.numberOfAdsOffered);
  show(*numberOfAdsWatchedLabel, data.numberOfAdsWatched);
}

void QAOverlayVideoAdsAdQuery::LogDataToOVConsole() {
  std::string text = "Ad data ";
  const auto& days = userVideoAds->Data().AdsWatchedAndOfferedOverPeriod;
  const int count = static_cast<int>(days.size());
  int number = 0;
  for (const vantor::model::WatchedAdsInfoTO& day : days) {
    const DateTime date = vantorTime->Timestamp() - TimeSpan::FromDays(count - ++number);
    text += Concat(number, " ", ShortDate(date, Lang::Culture()), " - Ads Offered: ", day.numberOfAdsOffered,
                   ", Ads Watched: ", day.numberOfAdsWatched, "\n");
  }
  Logger::LogCh("Debug", text);
}

}  // namespace lumaro
