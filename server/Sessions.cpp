#include "Sessions.h"

#include "Secrets.h"
#include "core/time/Clock.h"

namespace lumaro::server {

std::string Sessions::Open(const std::string& clide, const std::string& device) {
  std::erase_if(byTicket, [](const auto& entry) { return entry.second.expiry <= SystemClock::Read(); });
  for (auto& [ticket, earlier] : byTicket)
    if (earlier.clide == clide) earlier = {.clide = clide, .expiry = earlier.expiry, .replaced = true};
  const std::string ticket = RandomText(16);
  Extend(byTicket[ticket] = {clide, device});
  return ticket;
}

void Sessions::EndAllOf(const std::string& clide) {
  std::erase_if(byTicket, [&](const auto& entry) { return entry.second.clide == clide; });
}

Session* Sessions::Find(const std::string& ticket) {
  const auto found = byTicket.find(ticket);
  return found != byTicket.end() && found->second.expiry > SystemClock::Read() ? &found->second : nullptr;
}

void Sessions::Extend(Session& session) const { session.expiry = SystemClock::Read() + lifetime; }

}  // namespace lumaro::server
