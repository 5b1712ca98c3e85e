#pragma once
#include <map>
#include <set>

#include "Refusal.h"
#include "model/vantor.model/social.fwd.h"

namespace lumaro::server {

// A purchase for real money, from its start to its goods.
struct Purchase {
  std::string id, productId, sku;
  std::string transactionId{};  // the store's id; set when the purchase was paid
  bool given = false;           // the goods are in the profile
  bool claimed = false;         // the game has confirmed it
  std::string installId{};      // the attribution service's id, if the game has sent one
  std::int64_t startedMs = 0;   // in the time of the device
  bool operator==(const Purchase&) const = default;
};

// A player's place in a room of a leaderboard event.
struct Seat {
  std::string shard;                // only players with the same shard can join the room
  std::int64_t openUntilMsecs = 0;  // until this time
  Bytes room;                       // a ShowdownTO that contains only this player's entry
  bool operator==(const Seat&) const = default;
};

// The data of one account. It contains only plain data, because each batch works on a copy.
struct Player {
  std::string clide;
  std::set<std::string> logins{};    // fingerprints of its devices' tokens, and its sign-ins
  std::int64_t deletionDueMs = 0;    // when the account will be deleted; 0: the player has not asked for it
  std::int64_t lastMigrationMs = 0;  // when a sign-in last moved here from another account
  // Sign-ins that have moved to another account. The key is the token of a device that used the sign-in here.
  std::map<std::string, std::set<std::string>> detached{};
  Bytes profile{};  // encoded; empty before the first session

  std::set<std::string> likes{};        // two players who like each other are friends
  std::map<std::string, int> scores{};  // by leaderboard
  std::map<std::string, Seat> seats{};  // by room
  std::vector<Purchase> purchases{};
  std::vector<Bytes> presents{};                     // ClaimableReward records for the next session
  std::map<std::string, std::string> allocations{};  // the player's variant in each A/B test
  // The notification channels that the player has switched on and off.
  Bytes notificationPrefs{};
  std::vector<std::string> pushTokens{};  // of the player's devices, the latest last
  std::string groupingToken{};            // the fingerprint of the token for the store's grouping service

  Ptr<MyProfileTO> Profile() const;   // decoded at each call
  Ptr<model::PlayerTO> View() const;  // the data that other players may see
  bool operator==(const Player&) const = default;
};

// All accounts. Each has its own file, which is on the disk before a request that changes it is answered.
class Players {
 public:
  explicit Players(const std::string& dataFolder);

  const Player* Find(const std::string& clide) const;
  const Player* FindByLogin(const std::string& login) const;
  const std::map<std::string, Player>& All() const { return byClide; }

  const Player& Create();
  void Save(const Player& changed);
  void Change(const std::string& clide, const std::function<void(Player&)>& change);
  void Remove(const std::string& clide);  // also removes the player's scores, and the player from all friends' lists

 private:
  const std::string folder;
  std::map<std::string, Player> byClide;
};

}  // namespace lumaro::server
