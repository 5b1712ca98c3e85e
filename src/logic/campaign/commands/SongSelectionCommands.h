#pragma once
#include "logic/platform/Commands.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro::logic {

class FrontendStateData;
class GachaBoxSystem;
class IVexorEventDispatcher;
class LikedBeatmapsSystem;
class UserBeatmaps;
class UserCampaignGachaBoxSlots;

struct LikedBeatmapsUpdatedEvent {
  int NumAdded = 0, NumRemoved = 0;
};

// Selects the song that the menus show and that Play starts.
class SetSelectedSong_VexorAuditCmd final : public AuditCommand<commands::SetSelectedSong_VexorAudit> {
 public:
  VexorResult Execute(const commands::SetSelectedSong_VexorAudit& audit) override;

 private:
  Inject<FrontendStateData> frontend;
  Inject<UserBeatmaps> beatmaps;
};

// A new player chooses the first song. The next boxes may depend on it.
class SelectFtueStarterSong_VexorAuditCmd final : public AuditCommand<commands::SelectFtueStarterSong_VexorAudit> {
 public:
  VexorResult Execute(const commands::SelectFtueStarterSong_VexorAudit& audit) override;

 private:
  Inject<GachaBoxSystem> gachaBoxes;
  Inject<UserBeatmaps> beatmaps;
  Inject<UserCampaignGachaBoxSlots> slots;
};

// Adds songs to the wish list and removes others.
class UpdateLikedBeatmaps_VexorAuditCmd final : public AuditCommand<commands::UpdateLikedBeatmaps_VexorAudit> {
 public:
  VexorResult Execute(const commands::UpdateLikedBeatmaps_VexorAudit& audit) override;

 private:
  Inject<IVexorEventDispatcher> events;
  Inject<LikedBeatmapsSystem> likedBeatmaps;
};

}  // namespace lumaro::logic
