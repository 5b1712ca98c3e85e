#pragma once
#include "game/services/social/SocialNames.h"
#include "game/services/social/bots/NameGen.h"
#include "logic/random/VexorRandom.h"
#include "model/liveopsprofileiconconfig.fwd.h"
#include "model/sharedlang.fwd.h"
#include "model/vantor.liveopscallingcardsconfig.fwd.h"
#include "model/vantor.liveopsseasonsconfig.fwd.h"
#include "model/vantor.model/social.fwd.h"

namespace lumaro::logic {
class FeatureFlags;
}  // namespace lumaro::logic

namespace lumaro {

// Creates names and looks for an event's bots. They depend only on the event's end and the bot's number, so every
// device shows the same ones, even after a restart. The order of the random draws must not change.
class BotProfileGen final : public Object {
 public:
  BotProfileGen(DateTime endTime, const sharedlang::LangConfig* words);

  // The record must have its visuals and their calling card already, like one from SocialPlayers::CreateMockPlayer.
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
  std::vector<int> prefixIndexesUsed, suffixIndexesUsed;  // in the order of the bots' numbers
};

}  // namespace lumaro
