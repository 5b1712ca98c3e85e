#pragma once
#include <map>
#include <set>

#include "Refusal.h"

namespace lumaro::server {

// From a login to the next one of the same player. It outlives the connections that carry it.
struct Session {
  struct Answered {
    std::string tokenId;
    Bytes payload;
  };
  std::string clide;
  std::string device{};   // the token that it logged in with, by its fingerprint
  DateTime expiry{};      // by the machine's time, as the device reckons it
  bool replaced = false;  // by a login on another device
  int connection = 0;     // of its latest call
  // The game sends a call again when its answer was lost, and nothing else to that service before. It must not be done
  // twice.
  std::map<std::string, Answered> lastByService{};
  std::set<std::string> topics{};
};

// Kept in memory only: after a restart of the server everybody logs in again.
class Sessions {
 public:
  std::string Open(const std::string& clide, const std::string& device = {});  // its ticket
  void EndAllOf(const std::string& clide);
  Session* Find(const std::string& ticket);  // none once it has expired
  static void Extend(Session& session);
  std::map<std::string, Session>& All() { return byTicket; }

 private:
  std::map<std::string, Session> byTicket;
};

}  // namespace lumaro::server
