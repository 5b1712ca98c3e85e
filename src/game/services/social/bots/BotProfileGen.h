#pragma once
#include "game/services/social/SocialNames.h"
#include "game/services/social/bots/NameGen.h"
#include "logic/random/VexorRandom.h"
#include "model/liveopsprofileiconconfig.fwd.h"
#include "model/sharedlang.fwd.h"
#include "model/vantor.liveopscallingcardsconfig.fwd.h"
#include "model/vantor.liveopsseasonsconfig.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
}  // namespace lumaro::logic

namespace lumaro {

// Name and looks of the made-up opponents of one event. They follow from its end and the bot's number alone, so that
// every device, and every restart, shows the same ones. The order of the draws is part of that.
class BotProfileGen final : public Object {
 public:
  BotProfileGen(DateTime endTime, const sharedlang::LangConfig* words);

  // The record has its visuals and their calling card already, as one of SocialPlayers::CreateMockPlayer has.
  void PopulatePlayerTO(model::PlayerTO& playerTO, const config::ShowdownBot& botTemplate, int botIndex);
  std::string GetBotName(int index);

 private:
  void AddRandomIndexNotRepeating(std::vector<int>& used, int max);
  std::vector<std::uint32_t> PreviousSeasonCallingCards() const;

  Inject<vantor::liveopscallingcardsconfig::LiveOpsCallingCardsConfig> liveOpsCallingCardsConfig;
  Inject<liveopsprofileiconconfig::LiveOpsProfileIconConfig> liveOpsProfileIconConfig;
  Inject<vantor::liveopsseasonsconfig::LiveOpsSeasonConfig> seasonConfig;
  Inject<logic::FeatureFlags> featureFlags;

  const DateTime endTime;
  const NameGen nameGen;
  logic::VexorRandom nameRandom;
  std::vector<int> prefixIndexesUsed, suffixIndexesUsed;  // by the bot's number
};

}  // namespace lumaro
