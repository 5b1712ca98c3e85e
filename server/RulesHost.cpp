/*
 * Connects the rules to the server's data while one batch runs. Register installs the stub
 * providers and then replaces four of them: the rooms come from the given provider, and this
 * object answers for the other three. It reads other players from the account list and takes
 * presents from the batch's copy of the player. The callbacks are called before the methods
 * return.
 */
#include "RulesHost.h"

#include "Leaderboard.h"
#include "core/text/Ascii.h"
#include "data/ProtoInput.h"
#include "logic/rules/StubExternalLogicInstaller.h"
#include "model/vantor.commands/rewards.h"
#include "model/vantor.model.h"
#include "net/transport/EndPointConfig.h"

namespace lumaro::server {

void RulesHost::Register(DiContainer& container, logic::VexorContext& context) {
  // The stubs must be registered first, since the UnBind calls below make room for the server's
  // own providers.
  New<logic::StubExternalLogicInstaller>(net::EndPointConfig::Local().name)->Register(container, context);
  container.UnBind<logic::IClaimableRewardsProvider>();
  container.UnBind<logic::IGetPlayerProfileProvider>();
  container.UnBind<logic::INameChangeValidator>();
  container.UnBind<logic::IShowdownMultiplayerProvider>();
  container.Bind<logic::IShowdownMultiplayerProvider>().FromInstance(rooms);
  container.Bind<logic::IClaimableRewardsProvider>()
      .FromInstance(this)
      .And<logic::IGetPlayerProfileProvider>()
      .And<logic::INameChangeValidator>();
}

// Refuses names that sound like the game's staff, and the most common insults. Such a word may also stand inside
// another one, so no entry is part of a usual word or name. Only "admin" is, as in "Badminton".
bool RulesHost::IsNameAllowed(const std::string& newName) const {
  constexpr const char* kRefused[] = {
      "lumaro", "admin", "moderator", "support", "arschloch", "bitch", "fotze", "fuck", "hitler", "hurens", "wichser"};
  std::string name = ToLowerAscii(newName);
  // "Badminton Admin" becomes " admin" here and is still refused, while "Badminton" alone becomes
  // empty and is allowed.
  if (const std::size_t sport = name.find("badminton"); sport != name.npos) name.erase(sport, 9);
  return std::ranges::none_of(kRefused, [&](const char* word) { return name.find(word) != name.npos; });
}

void RulesHost::GetClaimableRewards(Callback<Rewards> callback) {
  Rewards rewards;
  // The exchange empties the player's list before the rewards are handed out, so a second call in
  // the same batch yields none.
  for (const Bytes& present : std::exchange(player.presents, {}))
    rewards.push_back(FromBytes<commands::ClaimableReward>(present));
  callback(rewards);
}

void RulesHost::GetProfile(const std::string& clide, Callback<logic::PublicProfileAnswer> callback) {
  const Player* other = players.Find(clide);
  // An unknown clide gives an answer without a profile, not an error.
  callback({other ? other->Profile() : nullptr, nullptr, ""});
}

void RulesHost::GetLeaderboardPosition(
    const std::string& clide, const std::string& leaderboardName, Callback<logic::PublicProfileAnswer> callback) {
  callback({nullptr, Leaderboard(players, leaderboardName).PlaceOf(clide), ""});
}

}  // namespace lumaro::server
