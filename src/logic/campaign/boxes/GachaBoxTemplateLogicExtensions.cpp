#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"

namespace lumaro::logic {

model::CardAndCountTO* BoxTests::GetCardAndCountAtIndex(const BoxTO* box, int choiceIndex) {
  if (!IsCardRewards(box) || choiceIndex < 0 || std::size_t(choiceIndex) >= box->cardSelection->cardOptions.size())
    return nullptr;
  return &box->cardSelection->cardOptions[std::size_t(choiceIndex)];
}

bool BoxTests::PopulatedRewardChoiceIsWishlistCard(const BoxTO* box, int choiceIndex) {
  const model::CardAndCountTO* option = GetCardAndCountAtIndex(box, choiceIndex);
  return option && option->card() && option->card()->GiveLikedSong;
}

bool BoxTests::PopulatedRewardHasWishlistCard(const BoxTO* box) {
  for (int i = 0; GetCardAndCountAtIndex(box, i); ++i)
    if (PopulatedRewardChoiceIsWishlistCard(box, i)) return true;
  return false;
}

std::vector<config::CaseTemplate*> BoxTests::GetWildCardChoicesForOption(const BoxTO* box, int choiceIndex) {
  const model::CardAndCountTO* option = GetCardAndCountAtIndex(box, choiceIndex);
  return option && option->card() ? option->card()->CaseChoices() : std::vector<config::CaseTemplate*>();
}

}  // namespace lumaro::logic
