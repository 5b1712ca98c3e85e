#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/onboarding.h"
#include "model/vantor.model/shop.fwd.h"

namespace lumaro::logic {

// The state of the menus that is kept between sessions and shared by the player's devices: the selected song, where to
// continue, and when the home screen last pointed to a shop item.
class FrontendStateData final : public Object {
 public:
  void OnInjected() override;

  model::FrontendStateTO& Data() const { return *data; }
  model::ShopTO& ShopState() const { return *data->shop; }

  config::BeatmapTemplate* SelectedBeatmap() const { return data->selectedBeatmap(); }
  void SetSelectedBeatmap(config::BeatmapTemplate* beatmap) { data->set_selectedBeatmap(beatmap); }
  config::GameResumePoint ResumePoint() const { return data->resumePoint; }
  void SetResumePoint(config::GameResumePoint point) { data->resumePoint = point; }

  DateTime GetLastAlertShownTime(std::uint32_t shopItemId) const;  // the year 1 if it was never shown
  void Cmd_SetAlertShownTime(std::uint32_t shopItemId, DateTime time);
  void Cmd_ClearInvalidShopItemAlerts(const std::vector<std::uint32_t>& activeShopItemIds);
  void Cmd_OnCheatSkipTime(TimeSpan amountTimeSkipped);

 private:
  model::ShopItemHomescreenAlertTO* FindAlert(std::uint32_t shopItemId) const;

  Inject<MyProfileTO> profileTO;
  Ptr<model::FrontendStateTO> data;
};

}  // namespace lumaro::logic
