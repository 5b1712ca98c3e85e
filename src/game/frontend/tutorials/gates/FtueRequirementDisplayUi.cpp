#include "game/frontend/tutorials/gates/FtueRequirementDisplayUi.h"

#include "game/text/SwayText.h"
#include "game/ui/tutorials/FtueUiElement.h"
#include "game/ui/tutorials/FtueUiElements.h"
#include "logic/requirements/GameConfigMetaLogicExtensions.h"
#include "model/config/game.h"
#include "model/config/onboarding.h"

namespace lumaro {

using logic::GameConfigMetaLogicExtensions;

static int MilestoneNumberOf(const config::RequireTotalMedalScoreMilestone& item) {
  return item.milestone() ? item.milestone()->requiredTotalMedalScore : 0;
}

static int MilestoneNumberOf(const config::RequireStarMilestone& item) {
  return item.starMilestone() ? item.starMilestone()->starsRequired : 0;
}

static int RequiredNumberOf(const config::RequireTotalMedalScoreMilestone& item) {
  return item.milestone() ? MilestoneNumberOf(item) : item.orExactMedalCount;
}

static int RequiredNumberOf(const config::RequireStarMilestone& item) {
  return item.starMilestone() ? MilestoneNumberOf(item) : item.orExactStarCount;
}

static bool SetsFlag(const config::FtueTriggerTemplate& trigger, const config::FtueFlag* flag) {
  for (const config::BaseActionTemplate& action : trigger.actions) {
    const auto* setFlag = As<const config::SetFtueFlagAction>(&action);
    if (setFlag && setFlag->Flag() == flag) return true;
  }
  return false;
}

// Searches the requirement itself, and then the shared requirements that it refers to.
template <class TItem> static const TItem* FindTriggerItem(config::RequirementTemplate* requirement) {
  if (!requirement) return nullptr;
  if (const TItem* item = GameConfigMetaLogicExtensions::FindRequirementItem<TItem>(requirement)) return item;
  for (config::RequirementItem& entry : requirement->requirements) {
    const auto* shared = As<config::SharedRequirement>(&entry);
    if (const TItem* item =
            shared ? GameConfigMetaLogicExtensions::FindRequirementItem<TItem>(shared->requirement()) : nullptr)
      return item;
  }
  return nullptr;
}

template <class TItem> void FtueRequirementDisplayUi::ShowNumber(const FtueUiElement& element, SwayText& label) const {
  const config::FtueUiElementTemplate* row = ftueUiElements->FindAssociatedElementTemplate(element.FtueTaggableId());
  config::RequirementTemplate* requirement = row ? row->showRequirement.get() : nullptr;
  if (!requirement) return;

  const TItem* item = GameConfigMetaLogicExtensions::FindRequirementItem<TItem>(requirement);
  const auto* flagItem = GameConfigMetaLogicExtensions::FindRequirementItem<config::RequireFtueFlag>(requirement);
  const bool namesMilestone = item && MilestoneNumberOf(*item) > 0;
  if (!namesMilestone && flagItem && flagItem->Flag())
    for (const config::FtueTriggerTemplate& trigger : gameConfig->FtueTriggers)
      if (SetsFlag(trigger, flagItem->Flag()))
        // If several triggers set the flag, the last one counts.
        item = FindTriggerItem<TItem>(trigger.requirement.get());

  const int number = item ? RequiredNumberOf(*item) : 0;
  if (number > 0) label.SetLoc(number);
  else label.ClearLoc();
}

template void FtueRequirementDisplayUi::ShowNumber<config::RequireTotalMedalScoreMilestone>(
    const FtueUiElement& element, SwayText& label) const;

void FtueStarRequirementDisplayUi::OnStarted() {
  ShowNumber<config::RequireStarMilestone>(*ftueUiElement, *starCountLbl);
}

}  // namespace lumaro
