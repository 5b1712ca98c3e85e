#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/onboarding.h"

namespace lumaro::logic {

// What the menus remember from one session to the next, on every device: the chosen song, where to go on, and when the
// home screen last pointed at a shop item.
class FrontendStateData final : public Object {
 public:
  void OnInjected() override;

  model::FrontendStateTO& Data() const { return *data; }
  model::ShopTO& ShopState() const { return *data->shop; }

  config::BeatmapTemplate* SelectedBeatmap() const { return data->selectedBeatmap(); }
  void SetSelectedBeatmap(config::BeatmapTemplate* beatmap) { data->set_selectedBeatmap(beatmap); }
  config::GameResumePoint ResumePoint() const { return data->resumePoint; }
  void SetResumePoint(config::GameResumePoint point) { data->resumePoint = point; }

  DateTime GetLastAlertShownTime(std::uint32_t shopItemId) const;  // the year 1: never
  void Cmd_SetAlertShownTime(std::uint32_t shopItemId, DateTime time);
  void Cmd_ClearInvalidShopItemAlerts(const std::vector<std::uint32_t>& activeShopItemIds);
  void Cmd_OnCheatSkipTime(TimeSpan amountTimeSkipped);

 private:
  model::ShopItemHomescreenAlertTO* FindAlert(std::uint32_t shopItemId) const;

  Inject<MyProfileTO> profileTO;
  Ptr<model::FrontendStateTO> data;
};

}  // namespace lumaro::logic
