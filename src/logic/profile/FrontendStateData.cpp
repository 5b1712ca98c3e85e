#include "logic/profile/FrontendStateData.h"

#include "model/vantor.model/shop.h"

namespace lumaro::logic {

void FrontendStateData::OnInjected() {
  data = EnsureRecord(profileTO->frontendState, profileTO->Root());
  EnsureRecord(data->shop, data->Root());
}

model::ShopItemHomescreenAlertTO* FrontendStateData::FindAlert(std::uint32_t shopItemId) const {
  for (auto& alert : data->shop->homescreenAlerts)
    if (alert.shopItemId == shopItemId) return &alert;
  return nullptr;
}

DateTime FrontendStateData::GetLastAlertShownTime(std::uint32_t shopItemId) const {
  const auto* alert = FindAlert(shopItemId);
  return alert ? alert->timeAlertLastShown() : DateTime();
}

void FrontendStateData::Cmd_SetAlertShownTime(std::uint32_t shopItemId, DateTime time) {
  if (auto* alert = FindAlert(shopItemId)) return alert->set_timeAlertLastShown(time);
  auto alert = New<model::ShopItemHomescreenAlertTO>(data->Root());
  alert->shopItemId = shopItemId;
  alert->set_timeAlertLastShown(time);
  data->shop->homescreenAlerts.Add(alert);
}

void FrontendStateData::Cmd_ClearInvalidShopItemAlerts(const std::vector<std::uint32_t>& activeShopItemIds) {
  auto& alerts = data->shop->homescreenAlerts;
  for (std::size_t i = alerts.size(); i-- > 0;) {
    std::uint32_t id = alerts[i].shopItemId;
    if (id == 0 || std::find(activeShopItemIds.begin(), activeShopItemIds.end(), id) == activeShopItemIds.end())
      alerts.RemoveAt(i);
  }
}

void FrontendStateData::Cmd_OnCheatSkipTime(TimeSpan amountTimeSkipped) {
  for (auto& alert : data->shop->homescreenAlerts)
    alert.set_timeAlertLastShown(alert.timeAlertLastShown() - amountTimeSkipped);
}

}  // namespace lumaro::logic
