#include "game/devtools/qa/ads/QAOverlayVideoAdsAdSegmentationTags.h"

#include "core/text/LongTime.h"
#include "core/text/ShortDate.h"
#include "engine/app/Application.h"
#include "logic/platform/VexorPlayerData.h"
#include "logic/platform/VexorTime.h"
#include "logic/profile/CountryTierSystem.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/shop/purchases/PurchasingSystemV2.h"
#include "logic/utilities/UserDebugData.h"

namespace lumaro {

static std::string TimeAndDate(DateTime moment) {
  return Concat(LongTime(moment, Lang::Culture()), " ", ShortDate(moment, Lang::Culture()));
}

void QAOverlayVideoAdsAdSegmentationTags::Build(PanelRows rows) {
  auto add = [&rows](std::string_view name, const std::string& value) {
    PanelRows line = rows.Line();
    line.Text(name);
    return line.Text(value);
  };
  add("Last purchase", LastPurchase());
  add("Country and tiers", CountryAndTiers());
  add("Platform", Application::Platform() == kAndroid ? "Android" : Concat(Application::Platform()));
  add("Profile made", TimeAndDate(playerData->ProfileCreationTime()));
  timeSinceProfileCreationLabel = add("Age of the profile", "");
}

std::string QAOverlayVideoAdsAdSegmentationTags::LastPurchase() const {
  const DateTime time = userIAPs->LastPurchaseTime();
  return time == DateTime() || time.UnixMilliseconds() == 0 ? "N/A" : TimeAndDate(time);
}

std::string QAOverlayVideoAdsAdSegmentationTags::CountryAndTiers() const {
  const config::CountryTierCountryTemplate* country = countryTierSystem->GetCountry();
  if (!country) return "N/A";
  std::string text = country->id;
  for (const config::CountryTierTemplate* tier : country->tiers()) text += Concat(", ", tier->id);
  return text;
}

void QAOverlayVideoAdsAdSegmentationTags::OnUpdate() {
  const DateTime now = vexorTime->ExecutionTimestamp() + debugData->GetDebugCheatSkipTimespan();
  const TimeSpan age = now - playerData->ProfileCreationTime();
  timeSinceProfileCreationLabel->SetText(
      Concat(age.Days(), " Days, ", age.Hours(), ":", age.Minutes(), ":", age.Seconds()));
}

}  // namespace lumaro
