/*
 * Keeps all accounts in memory by clide, with one JSON file for each in the players folder. The
 * constructor fills the map from the files; afterwards lookups use only memory. Create and Change
 * both end in Save, which writes the file and then updates the map. Remove goes through Change for
 * the friends before it deletes the account itself. The profile stays encoded until Profile or
 * View asks for it.
 */
#include "Players.h"

#include <filesystem>
#include <nlohmann/json.hpp>

#include "Secrets.h"
#include "core/storage/SafeFiles.h"
#include "core/text/Base64.h"
#include "data/ProtoInput.h"
#include "model/config/game.h"
#include "model/config/shop.h"
#include "model/vantor.model.h"
#include "model/vantor.model/boxes.h"
#include "model/vantor.model/social.h"
#include "model/vantor.model/songs.h"

// JSON text cannot hold arbitrary bytes, so the bytes 1, 2, 3 are stored as "AQID". This must
// stand before the macros below, which convert Bytes fields.
template <>
struct nlohmann::adl_serializer<core::Bytes> {
  static void to_json(json& text, const core::Bytes& bytes) { text = core::ToBase64(bytes); }
  static void from_json(const json& text, core::Bytes& bytes) { bytes = core::FromBase64(text.get<std::string>()); }
};

namespace lumaro::server {

// The member names are the JSON keys. A key that a file lacks leaves the member's default, so a
// new field does not stop older files from loading. A member that is not listed here is lost at a
// restart.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(
    Purchase, id, productId, sku, transactionId, given, claimed, installId, startedMs)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Seat, shard, openUntilMsecs, room)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(
    Player, clide, logins, deletionDueMs, lastMigrationMs, detached, profile, likes, scores, seats, purchases, presents,
    allocations, notificationPrefs, pushTokens, groupingToken)

Ptr<MyProfileTO> Player::Profile() const { return FromBytes<MyProfileTO>(profile); }

// The player's balance of the star currency, as in the rules.
static int StarsOf(const MyProfileTO& profile) {
  const config::GameConfig& game = *profile.Root().GetDb<config::GameConfig>();
  for (const model::CurrencyAmountTO& balance : profile.currencies)
    if (balance.currency_id == game.CommonCurrencies->StarsCurrency_id) return balance.amount;
  return 0;
}

Ptr<model::PlayerTO> Player::View() const {
  const Ptr<MyProfileTO> shown = Profile();
  auto view = New<model::PlayerTO>();
  view->clide = clide;
  view->name = shown->name;
  view->nameUid = shown->nameUid;
  view->visuals = shown->playerVisuals;
  // A part that the profile lacks leaves its field of the view at the default.
  if (shown->basicInfo) view->qvCustomImageKey = shown->basicInfo->qvCustomImageKey;
  if (shown->starMilestoneData) view->venue_id = shown->starMilestoneData->currentVenue_id;
  view->totalStars = StarsOf(*shown);
  if (shown->grades) view->grades = shown->grades->highestGrades;
  return view;
}

// An unreadable file stops the server, because its player would otherwise get a new, empty account.
Players::Players(const std::string& dataFolder) : folder(dataFolder + "/players") {
  std::filesystem::create_directories(folder);
  for (const auto& entry : std::filesystem::directory_iterator(folder)) {
    std::filesystem::path file = entry.path();
    if (file.extension() == ".copy") file.replace_extension();  // the main file may be missing
    // "ab.json" and "ab.json.copy" are both "ab.json" by now, so the second one found is skipped,
    // whatever the order of the folder.
    if (file.extension() != ".json" || byClide.contains(file.stem())) continue;
    try {
      const Player player = nlohmann::json::parse(SafeFiles::Read(file).value());
      byClide[player.clide] = player;
    } catch (const std::exception& error) {
      throw Error(Concat(file.string(), " is no player: ", error.what()));
    }
  }
}

const Player* Players::Find(const std::string& clide) const {
  // The pointer stays valid until the player is removed, but a Save changes the player it points
  // to.
  const auto found = byClide.find(clide);
  return found == byClide.end() ? nullptr : &found->second;
}

const Player* Players::FindByLogin(const std::string& login) const {
  for (const auto& [clide, player] : byClide)
    if (player.logins.contains(login)) return &player;
  return nullptr;
}

const Player& Players::Create() {
  // Eight random bytes give a clide of 16 digits.
  const Player player{RandomText(8)};
  Save(player);
  return byClide.at(player.clide);
}

void Players::Save(const Player& changed) {
  if (const Player* known = Find(changed.clide); known && *known == changed) return;
  const std::string text = nlohmann::json(changed).dump(1);
  // The file comes first: if writing throws, the map still holds the old player.
  SafeFiles::WriteNow(Concat(folder, "/", changed.clide, ".json"), Bytes(text.begin(), text.end()));
  byClide[changed.clide] = changed;
}

void Players::Change(const std::string& clide, const std::function<void(Player&)>& change) {
  const Player* known = Find(clide);
  if (!known) throw Refusal(Refusal::NotFound, "There is no player " + clide);
  // The change works on a copy, so if it throws, neither the map nor the file has changed.
  Player changed = *known;
  change(changed);
  Save(changed);
}

void Players::Remove(const std::string& clide) {
  // The account itself goes last. If saving a friend throws, it still exists and Remove can run
  // again.
  std::vector<std::string> friends;
  for (const auto& [other, player] : byClide)
    if (player.likes.contains(clide)) friends.push_back(other);
  for (const std::string& other : friends) Change(other, [&](Player& player) { player.likes.erase(clide); });
  SafeFiles::Delete(Concat(folder, "/", clide, ".json"));
  byClide.erase(clide);
}

}  // namespace lumaro::server
