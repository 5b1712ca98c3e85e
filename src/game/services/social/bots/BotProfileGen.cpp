#include "game/services/social/bots/BotProfileGen.h"

#include "core/collections/ListQueries.h"
#include "data/Record.h"
#include "logic/features/FeatureFlags.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "logic/utilities/FixedNumberUtils.h"
#include "model/config/events.h"
#include "model/liveopsprofileiconconfig.h"
#include "model/sharedlang.h"
#include "model/vantor.liveopscallingcardsconfig.h"
#include "model/vantor.liveopsseasonsconfig.h"
#include "model/vantor.model.h"
#include "model/vantor.model/cosmetics.h"
#include "model/vantor.model/social.h"

namespace lumaro {

BotProfileGen::BotProfileGen(DateTime endTime, const sharedlang::LangConfig* words)
    : endTime(endTime), nameGen(words), nameRandom(logic::VexorRandom::CreateFromDate(endTime)) {}

void BotProfileGen::PopulatePlayerTO(model::PlayerTO& playerTO, const config::ShowdownBot& botTemplate, int botIndex) {
  playerTO.name = GetBotName(botIndex);
  auto random = logic::VexorRandom::CreateFromLong(endTime.Ticks() + botIndex * 369693 + 86172);
  playerTO.totalStars = random.Range(botTemplate.minStars, botTemplate.maxStars + 1);

  std::vector<std::uint32_t> cards;
  if (logic::FixedNumberUtils::Chance3dp(random, botTemplate.seasonCallingCardChance3dp))
    cards = PreviousSeasonCallingCards();
  if (const auto& settings = liveOpsCallingCardsConfig->CallingCardSettings; settings && cards.empty())
    cards = settings->StartingCallingCards_id;
  playerTO.visuals->callingCard->template_id = PickOne(cards, random);
  playerTO.visuals->callingCard->seasonLevel = random.Range(30, 35);

  if (const auto& icons = liveOpsProfileIconConfig->ProfileIconSettings;
      icons && !icons->startingProfileIcons_id.empty())
    playerTO.visuals->profileIcon_id = PickOne(icons->startingProfileIcons_id, random);
  if (featureFlags->UseFakeBotProfilePictures()) playerTO.qvCustomImageKey.clear();
}

// If several levels gave a card, the card is in the list several times, and is more likely.
std::vector<std::uint32_t> BotProfileGen::PreviousSeasonCallingCards() const {
  std::vector<std::uint32_t> cards;
  for (const auto& season : seasonConfig->Seasons) {
    if (!season.enabled || season.endTime() >= endTime) continue;
    for (const auto& level : season.levels)
      for (config::BaseRewardTemplate* reward : {level.premiumReward.get(), level.freeReward.get()})
        if (const auto* card = logic::BaseRewardTemplateExtensions::GetCallingCardRewarded(reward))
          cards.push_back(card->id);
  }
  return cards;
}

std::string BotProfileGen::GetBotName(int index) {
  const int words = std::min(nameGen.GetMaxPrefix(), nameGen.GetMaxSuffix());
  while (index >= std::ssize(prefixIndexesUsed)) {
    AddRandomIndexNotRepeating(prefixIndexesUsed, nameGen.GetMaxPrefix());
    AddRandomIndexNotRepeating(suffixIndexesUsed, nameGen.GetMaxSuffix());
    if (std::ssize(prefixIndexesUsed) >= words) break;
  }
  if (index >= 0 && index < std::ssize(prefixIndexesUsed)) {
    const std::string prefix = nameGen.GetPrefixString(prefixIndexesUsed[index]);
    const std::string suffix = nameGen.GetSuffixString(suffixIndexesUsed[index]);
    if (!prefix.empty() && !suffix.empty()) return prefix + suffix;
  }
  return nameGen.GetName(index + static_cast<int>(endTime.UnixMilliseconds() / 1000), /*postfixNumber=*/-1);
}

void BotProfileGen::AddRandomIndexNotRepeating(std::vector<int>& used, int max) {
  constexpr int kMostRedraws = 5;
  int drawn = nameRandom.Range(0, max);
  for (int redraws = 0; redraws < kMostRedraws && Exists(used, drawn); ++redraws) drawn = nameRandom.Range(0, max);
  used.push_back(drawn);
}

}  // namespace lumaro
