#include "logic/campaign/venues/UserStarMilestoneGachaBoxes.h"

namespace lumaro::logic {

UserStarMilestoneGachaBoxes::Entry* UserStarMilestoneGachaBoxes::FindDataFromMilestone(
    const StarMilestoneTemplate* milestone) const {
  if (milestone)
    for (Entry& entry : data->gachaBoxes)
      if (entry.starMilestone_id == milestone->id) return &entry;
  return nullptr;
}

model::GachaBoxTO* UserStarMilestoneGachaBoxes::GetGachaBoxFromMilestone(const StarMilestoneTemplate* milestone) const {
  const Entry* entry = FindDataFromMilestone(milestone);
  return entry ? entry->gachaBox.get() : nullptr;
}

void UserStarMilestoneGachaBoxes::Cmd_StoreGachaBox(
    const StarMilestoneTemplate& milestone, Ptr<model::GachaBoxTO> box) {
  Ptr<Entry> entry = FindDataFromMilestone(&milestone);
  if (!entry) {
    entry = New<Entry>(data->Root());
    entry->starMilestone_id = milestone.id;
    data->gachaBoxes.Add(entry);
  }
  entry->gachaBox = std::move(box);
}

void UserStarMilestoneGachaBoxes::Cmd_GachaBoxClaimed(const StarMilestoneTemplate& milestone) {
  if (const Entry* entry = FindDataFromMilestone(&milestone)) data->gachaBoxes.Remove(*entry);
}

void UserStarMilestoneGachaBoxes::Cmd_ForgetGachaBoxesAboveMyStar(int stars) {
  for (std::size_t i = data->gachaBoxes.size(); i-- > 0;) {
    const StarMilestoneTemplate* milestone = data->gachaBoxes[i].starMilestone();
    if (!milestone || milestone->starsRequired > stars) data->gachaBoxes.RemoveAt(i);
  }
}

std::vector<config::BeatmapTemplate*> UserStarMilestoneGachaBoxes::GetStarRoadBeatmaps() const {
  std::vector<config::BeatmapTemplate*> beatmaps;
  for (const auto& entry : data->gachaBoxes)
    if (entry.gachaBox && entry.gachaBox->beatmapSelection)
      for (config::BeatmapTemplate* beatmap : entry.gachaBox->beatmapSelection->beatmaps())
        if (beatmap) beatmaps.push_back(beatmap);
  return beatmaps;
}

}  // namespace lumaro::logic
