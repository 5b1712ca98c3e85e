#pragma once
#include <deque>
#include <functional>
#include <map>
#include <set>

#include "Refusal.h"

namespace lumaro::server {

// A session lasts until the player logs in on another device. It may use several connections.
struct Session {
  struct Answered {
    std::string tokenId;
    Bytes payload;
  };
  std::string clide;
  std::string device{};   // the fingerprint of the token that the device logged in with
  DateTime expiry{};      // in the machine's time, which the device uses too
  bool replaced = false;  // another device has logged in
  int connection = 0;     // the connection of its latest call
  std::string content{};  // the name of the content that it began with; empty until its first batch
  // The last answers of each service. If an answer is lost, the game sends the same call again before any other call to
  // that service. The call must not run twice. On a slow network, copies of earlier calls can arrive in between.
  static constexpr std::size_t kMostAnswers = 10;
  std::map<std::string, std::deque<Answered>> lastByService{};
  std::set<std::string> topics{};
};

// All sessions. Their tickets stay valid after a restart of the server, so that games that lost the connection can go
// on. The answers and topics are not kept.
class Sessions {
 public:
  Sessions(TimeSpan ticketLifetime, const std::string& dataFolder);

  // Returns the ticket. The player's sessions on other devices are replaced. Those on this device are not, because on a
  // slow network, a login can arrive after the game has sent another one and plays on.
  std::string Open(const std::string& clide, const std::string& device = {});
  void EndAllOf(const std::string& clide);
  Session* Find(const std::string& ticket);  // null if it has expired
  void Extend(Session& session);             // its ticket is valid for another lifetime from now on
  void SetContent(Session& session, const std::string& name);
  std::map<std::string, Session>& All() { return byTicket; }
  std::function<void(int connection)> OnReplaced;  // called if another device has opened the player's new session

 private:
  void Save() const;

  const TimeSpan lifetime;
  const std::string file;
  std::map<std::string, Session> byTicket;  // by the ticket's fingerprint
};

}  // namespace lumaro::server
