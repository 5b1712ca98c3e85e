#include "game/frontend/profile/starroad/list/StarMilestonesScreenElement.h"

#include "game/frontend/profile/starroad/VenueElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenSubElement.h"
#include "game/frontend/profile/starroad/list/StarMilestonesScreenVenueSubElement.h"
#include "game/ui/screens/EngineFactory.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/OwnPapers.h"
#include "game/ui/widgets/Surface.h"
#include "game/ui/widgets/Theme.h"
#include "model/config/rewards.h"

namespace lumaro {

static constexpr int kNoVenuePanel = 3000;

StarMilestonesScreenVenueSubElement* StarMilestonesScreenElement::VenuePanel() const {
  return venueWithOwnPanel ? ownPanel.get() : venuePanel.get();
}

void StarMilestonesScreenElement::Refresh() {
  const StarMilestonesListEntryData& entry = Config();
  if (!entry.MilestoneGroup) return;
  papers->SetPapers(PapersOfStretch());
  litWay->Owner()->SetActive(entry.LitShare > 0);
  litWay->SetAnchorMax({litWay->AnchorMax().x, entry.LitShare});
  if (starCostLabel) {
    starCostLabel->SetText(Concat(entry.MilestoneGroup->StarsRequired));
    starCostLabel->Paint(entry.IsReached ? Ink::Dark : Ink::Soft);
    starCostPaper->SetKind(entry.IsReached ? Paper::Badge : Paper::Raised);
  }
  if (venuePanel) ShowVenuePanel();

  const bool isMirrored = entry.Mirror && !venuePanel;
  for (std::size_t index = 0; index < rewards.size(); ++index) {
    StarMilestonesScreenSubElement& place = *rewards[isMirrored ? rewards.size() - 1 - index : index];
    place.Setup(*entry.MilestoneGroup, index < entry.Rewards.size() ? entry.Rewards[index] : nullptr);
  }
}

std::string_view StarMilestonesScreenElement::PapersOfStretch() const {
  const logic::StarMilestoneGroup* group = Config().MilestoneGroup;
  for (const auto* stretch : model->GetVenueVisualsInfos(group))
    if (std::ranges::count(stretch->MilestoneGroups, group) > 0) return VenueElement::PapersOfVenue(stretch->Venue);
  return {};
}

void StarMilestonesScreenElement::ShowVenuePanel() {
  config::VenueTemplate* venue = Config().MilestoneGroup->GetVenueReward()->Venue();
  const Ptr<config::VenueTemplate> wanted = venue->venueSubElementPrefab() ? venue : nullptr;
  venuePanel->Owner()->SetActive(!wanted);
  if (wanted != venueWithOwnPanel) {
    venueWithOwnPanel = wanted;
    if (ownPanel) Destroy(std::exchange(ownPanel, nullptr)->Owner());
    auto onLoaded = [this, wanted](SceneObject* loaded) { OnPanelLoaded(wanted.get(), loaded); };
    if (wanted)
      engineFactory->InstantiateFromEngineAsset<SceneObject>(
          venue->venueSubElementPrefab(), {this, onLoaded}, venuePanel->Placement()->Parent());
  }
  if (StarMilestonesScreenVenueSubElement* panel = VenuePanel()) panel->Setup(*Config().MilestoneGroup);
}

void StarMilestonesScreenElement::OnPanelLoaded(const config::VenueTemplate* venue, SceneObject* loaded) {
  auto* panel = loaded ? loaded->GetComponent<StarMilestonesScreenVenueSubElement>() : nullptr;
  if (loaded && !panel) {
    Logger::ErrorCh(
        "UI", kNoVenuePanel,
        Concat("Trying to pull from prefab pool ", ShortName(KeyOf<StarMilestonesScreenVenueSubElement>()),
               " but it was null"));
    Destroy(loaded);
  }
  if (!panel) {
    venuePanel->Owner()->SetActive(true);  // shows the template's panel if the venue's own panel cannot be loaded
    if (Config().MilestoneGroup) venuePanel->Setup(*Config().MilestoneGroup);
    return;
  }
  if (venue != venueWithOwnPanel.get() || ownPanel) return Destroy(loaded);  // the row shows another venue now
  ownPanel = panel;
  if (Config().MilestoneGroup) ownPanel->Setup(*Config().MilestoneGroup);
}

}  // namespace lumaro
