#pragma once
#include "logic/profile/BaseSubProfile.h"
#include "model/config/beatmaps.fwd.h"
#include "model/config/milestones.h"
#include "model/vantor.model/boxes.h"

namespace lumaro::logic {

using config::StarMilestoneTemplate;

// The unopened boxes of the star road, at most one for each milestone.
class UserStarMilestoneGachaBoxes final : public Object {
 public:
  using Entry = model::StarMilestoneGachaBoxTO;

  void OnInjected() override { data = EnsureRecord(profileTO->starMilestoneGachaBoxesData, profileTO->Root()); }

  const List<Entry>& GetBoxData() const { return data->gachaBoxes; }
  Entry* FindDataFromMilestone(const StarMilestoneTemplate* milestone) const;
  model::GachaBoxTO* GetGachaBoxFromMilestone(const StarMilestoneTemplate* milestone) const;
  std::vector<config::BeatmapTemplate*> GetStarRoadBeatmaps() const;  // the songs in all these boxes
  // Replaces an earlier box of the milestone.
  void Cmd_StoreGachaBox(const StarMilestoneTemplate& milestone, Ptr<model::GachaBoxTO> box);
  void Cmd_GachaBoxClaimed(const StarMilestoneTemplate& milestone);
  void Cmd_ForgetGachaBoxesAboveMyStar(int stars);
  void Cmd_Remove(const Entry& entry) { data->gachaBoxes.Remove(entry); }

 private:
  Inject<MyProfileTO> profileTO;
  Ptr<model::StarMilestoneGachaBoxesTO> data;
};

}  // namespace lumaro::logic
