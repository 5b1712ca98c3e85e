#pragma once
#include <deque>
#include <functional>
#include <map>
#include <set>

#include "Refusal.h"

namespace lumaro::server {

// A session lasts until the player goes on in another one, on this device or another. It may use several connections.
struct Session {
  struct Answered {
    std::string tokenId;
    Bytes payload;
  };
  std::string clide;
  std::int64_t number = 0;    // later logins have higher ones
  std::string device{};       // the fingerprint of the token that the device logged in with
  DateTime expiry{};          // in the machine's time, which the device uses too
  bool replaced = false;      // the player has gone on in another session
  int connection = 0;         // the connection of its latest call; 0 before the first one
  std::string contentName{};  // of the content that it began with; empty until its first batch
  // The latest answers of each service, the newest first. If an answer is lost, the game sends the same call again
  // before any other call to that service. The call must not run twice. Copies of earlier calls can arrive in between,
  // because a network may deliver them long after the game has given up their connection.
  static constexpr std::size_t kMostAnswers = 10;
  std::map<std::string, std::deque<Answered>> answersByService{};
  std::set<std::string> topics{};
};

// All sessions. Their tickets stay valid after a restart of the server, so that games that lost the connection can go
// on. The answers and topics are not kept.
class Sessions {
 public:
  Sessions(TimeSpan ticketLifetime, const std::string& dataFolder);

  std::string Open(const std::string& clide, const std::string& device = {});  // returns the ticket
  // Call this for each call of the session. The first one replaces the player's earlier sessions. The login itself must
  // not do this: a copy of it can arrive when the game has long received its ticket and plays on. A late first call
  // does not replace a later session either, because the game has given it up.
  void Use(Session& session, int connection);
  void EndAllOf(const std::string& clide);
  Session* Find(const std::string& ticket);  // null if it has expired
  void Extend(Session& session);             // its ticket is valid for another lifetime from now on
  void SetContent(Session& session, const std::string& name);
  std::map<std::string, Session>& All() { return byTicket; }
  std::function<void(int connection)> OnReplaced;  // called if the player has changed the device

 private:
  void Save() const;

  const TimeSpan lifetime;
  const std::string file;
  std::map<std::string, Session> byTicket;  // by the ticket's fingerprint
};

}  // namespace lumaro::server
