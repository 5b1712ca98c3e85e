#pragma once
#include <map>
#include <set>

#include "Refusal.h"

namespace lumaro::server {

// One thing bought for money, from the wish to the goods.
struct Purchase {
  std::string id, productId, sku;
  std::string transactionId{};  // the store's: it has been paid
  bool given = false;           // the profile has the goods
  bool claimed = false;         // and the game has said that it knows
  std::string installId{};      // the attribution service's, if the game has sent it with the receipt
  std::int64_t startedMs = 0;   // by the clock of the device
  bool operator==(const Purchase&) const = default;
};

// A player's place in a room of a leaderboard event.
struct Seat {
  std::string shard;                // who may join him
  std::int64_t openUntilMsecs = 0;  // and until when
  Bytes room;                       // a ShowdownTO with his entry alone
  bool operator==(const Seat&) const = default;
};

// All that the server knows of one account. It is plain data: a batch works on a copy.
struct Player {
  std::string clide;
  std::set<std::string> logins{};  // what opens it: the tokens of its devices, by their fingerprints, and its sign-ins
  std::int64_t deletionDueMs = 0;  // the player has asked for the deletion; 0: they have not
  std::int64_t lastMigrationMs = 0;  // of a sign-in that came from another account
  // Sign-ins that have moved to another account, by the token of each device that used this one with them.
  std::map<std::string, std::set<std::string>> detached{};
  Bytes profile{};  // encoded; empty before the first session

  std::set<std::string> likes{};        // two who like each other are friends
  std::map<std::string, int> scores{};  // by leaderboard
  std::map<std::string, Seat> seats{};  // by room
  std::vector<Purchase> purchases{};
  std::vector<Bytes> presents{};                     // ClaimableReward records that wait for the next session
  std::map<std::string, std::string> allocations{};  // variants by A/B test
  Bytes notificationPrefs{};                         // the channels that the player has switched on and off
  std::vector<std::string> pushTokens{};             // of the player's devices, the latest last
  std::string groupingToken{};                       // of the store's grouping service, by its fingerprint

  Ptr<MyProfileTO> Profile() const;   // decoded anew
  Ptr<model::PlayerTO> View() const;  // what anybody may see
  bool operator==(const Player&) const = default;
};

// All accounts. Each is one safe file, on the disk before any change to it is answered.
class Players {
 public:
  explicit Players(const std::string& dataFolder);

  const Player* Find(const std::string& clide) const;
  const Player* FindByLogin(const std::string& login) const;
  const std::map<std::string, Player>& All() const { return byClide; }

  const Player& Create();
  void Save(const Player& changed);
  void Change(const std::string& clide, const std::function<void(Player&)>& change);
  void Remove(const std::string& clide);  // with the player's scores, and out of all friends' lists

 private:
  const std::string folder;
  std::map<std::string, Player> byClide;
};

}  // namespace lumaro::server
