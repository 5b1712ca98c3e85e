#include "game/frontend/starroad/list/StarMilestonesScreenElement.h"

#include "game/frontend/starroad/list/StarMilestonesScreenSubElement.h"
#include "game/frontend/starroad/list/StarMilestonesScreenVenueSubElement.h"
#include "game/ui/theme/Face.h"
#include "game/ui/theme/Surface.h"

namespace lumaro {

using logic::StarMilestoneGroup;

static float ShareOfLeg(int stars, const StarMilestoneGroup& from, const StarMilestoneGroup& to) {
  return std::clamp(
      float(stars - from.StarsRequired) / float(std::max(1, to.StarsRequired - from.StarsRequired)), 0.0f, 1.0f);
}

// A row holds the second half of the way that leads to it, and the first half of the way on.
static float LitShareOf(const StarMilestoneGroup& group, int stars) {
  if (stars < group.StarsRequired)
    return group.PreviousGroup ? std::max(0.0f, ShareOfLeg(stars, *group.PreviousGroup, group) - 0.5f) : 0;
  return 0.5f + (group.NextGroup ? std::min(0.5f, ShareOfLeg(stars, group, *group.NextGroup)) : 0);
}

StarMilestonesScreenVenueSubElement* StarMilestonesScreenElement::VenuePanel() const { return venuePanel.get(); }

void StarMilestonesScreenElement::Refresh() {
  if (!Config().MilestoneGroup) return;
  const StarMilestoneGroup& group = *Config().MilestoneGroup;
  const bool isReached = Config().Stars >= group.StarsRequired;

  const float lit = LitShareOf(group, Config().Stars);
  litWay->Owner()->SetActive(lit > 0);
  litWay->SetAnchorMax({litWay->AnchorMax().x, lit});
  if (starCostLabel) {
    starCostLabel->SetText(Concat(group.StarsRequired));
    starCostLabel->Paint(isReached ? Ink::Dark : Ink::Soft);
    starCostPaper->SetKind(isReached ? Paper::Badge : Paper::Raised);
  }
  if (venuePanel) venuePanel->Setup(group);

  std::vector<config::StarMilestoneTemplate*> presents = group.Milestones;
  std::erase_if(presents, [](const auto* milestone) {
    return !milestone->reward || As<config::VenueRewardTemplate>(milestone->reward);
  });
  presents.resize(rewards.size());
  if (Config().Mirror && !venuePanel) std::ranges::reverse(presents);
  for (std::size_t place = 0; place < rewards.size(); ++place) rewards[place]->Setup(presents[place]);
}

}  // namespace lumaro
