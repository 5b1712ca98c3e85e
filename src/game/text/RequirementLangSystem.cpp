#include "game/text/RequirementLangSystem.h"

#include "logic/requirements/Requirements.h"
#include "model/config/campaign.h"
#include "model/config/game.h"
#include "model/config/milestones.h"

namespace lumaro {

using config::ComparisonOperator;

static std::string Say(const Translation* row, std::initializer_list<std::pair<const char*, std::string>> values = {}) {
  if (!row) return {};
  SwayLangTranslator& words = SwayLang::GetTranslator(row);
  for (const auto& [name, value] : values) words.Bind(name, value);
  return words.ToString();
}

std::string RequirementLangSystem::GetString(
    const Translation* topLevelTranslation, config::RequirementTemplate* requirement) const {
  if (!topLevelTranslation || !requirement) return Say(topLevelTranslation);
  const logic::RequirementContext verdict = requirements->Evaluate(requirement);
  if (!verdict.ResultFailed || !gameConfig->RequirementLangSettings) return {};
  const std::string lacking = GetTranslationFor(verdict.FailedItem);
  return Say(topLevelTranslation,
             {{"requirement",
               lacking.empty() ? Say(gameConfig->RequirementLangSettings->noRequirementFallbackText()) : lacking}});
}

std::string RequirementLangSystem::GetTranslationFor(config::RequirementItem* failedItem) const {
  const auto texts = gameConfig->RequirementLangSettings;
  if (!texts) return {};
  auto counted = [this](const Translation* row, ComparisonOperator comparer, int number) {
    return Say(row, {{"comparer", GetComparerString(comparer, number)}});
  };
  if (auto* stars = As<config::RequireStarMilestone>(failedItem))
    return counted(texts->requireStarMilestone(), stars->comparer,
                   stars->starMilestone() ? stars->starMilestone()->starsRequired + stars->milestoneStarAdjustment
                                          : stars->orExactStarCount);
  if (auto* owned = As<config::RequireBeatmapsOwnedCount>(failedItem))
    return counted(texts->requireBeatmapsOwnedCount(), owned->comparer, owned->count);
  if (auto* played = As<config::RequireBeatmapsPlayedCount>(failedItem))
    return counted(texts->requireBeatmapsPlayedCount(), played->numPlaysComparer, played->numPlays);
  if (auto* boxes = As<config::RequireCampaignBoxProgress>(failedItem))
    return counted(texts->requireCampaignBoxProgress(), boxes->numBoxesOpenedComparer, boxes->numBoxesOpened);
  if (auto* where = As<config::RequireLocalisedCampaign>(failedItem))
    return Say(texts->requireLocalisedCampaign(),
               {{"baseLocation", where->BaseLocation},
                {"activeLocation", where->ActiveLocation},
                {"campaignDescription", where->Campaign() ? Concat(where->Campaign()->id) : ""}});
  if (auto* login = As<config::RequireGkidLogin>(failedItem))
    return Say(login->requiresLoggedIn ? texts->requireGkidLogin() : texts->requireNoGkidLogin());
  if (auto* name = As<config::RequireUsernameSet>(failedItem))
    return Say(name->needsToBeSet ? texts->requireUsernameSet() : texts->requireNoUsernameSet());
  if (auto* wishes = As<config::RequireWishlistCount>(failedItem))
    return Say(wishes->selectedEnough == config::YesNoAny::Yes
                   ? texts->requireWishlistCountMoreSongs()
                   : texts->requireWishlistCountLessSongs());
  return {};
}

std::string RequirementLangSystem::GetComparerString(ComparisonOperator comparer, int number) const {
  const bool isOrdinal = comparer == ComparisonOperator::EveryNth || comparer == ComparisonOperator::EveryLastNth;
  return Say(
      GetComparerTranslation(comparer), {{"number", isOrdinal ? Lang::Ordinal(number).ToString() : Concat(number)}});
}

const Translation* RequirementLangSystem::GetComparerTranslation(ComparisonOperator comparer) const {
  const auto texts = gameConfig->RequirementLangSettings;
  switch (texts ? comparer : ComparisonOperator::None) {
    case ComparisonOperator::Equal: return texts->comparerStringEqual();
    case ComparisonOperator::NotEqual: return texts->comparerStringNotEqual();
    case ComparisonOperator::LessThan: return texts->comparerStringLessThan();
    case ComparisonOperator::LessThanOrEqual: return texts->comparerStringLessThanOrEqual();
    case ComparisonOperator::GreaterThan: return texts->comparerStringGreaterThan();
    case ComparisonOperator::GreaterThanOrEqual: return texts->comparerStringGreaterThanOrEqual();
    case ComparisonOperator::EveryNth: return texts->comparerStringEveryNth();
    case ComparisonOperator::EveryLastNth: return texts->comparerStringEveryLastNth();
    default: return nullptr;
  }
}

}  // namespace lumaro
