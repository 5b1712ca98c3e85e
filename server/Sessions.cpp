#include "Sessions.h"

#include <nlohmann/json.hpp>

#include "Secrets.h"
#include "core/storage/SafeFiles.h"
#include "core/time/Clock.h"

namespace lumaro::server {

using nlohmann::json;

// With a damaged file, all players must log in again.
Sessions::Sessions(TimeSpan ticketLifetime, const std::string& dataFolder)
    : lifetime(ticketLifetime), file(dataFolder + "/sessions.json") {
  const json saved = json::parse(SafeFiles::Read(file).value_or(Bytes()), nullptr, /*allow_exceptions=*/false);
  if (!saved.is_object()) return;
  for (const auto& [fingerprint, session] : saved.items())
    byTicket[fingerprint] = {
        .clide = session.value("clide", ""),
        .number = session.value("number", std::int64_t(0)),
        .device = session.value("device", ""),
        .expiry = DateTime::FromUnixMilliseconds(session.value("expiryMs", std::int64_t(0))),
        .replaced = session.value("replaced", false),
        .contentName = session.value("content", "")};
}

void Sessions::Save() const {
  json saved = json::object();
  for (const auto& [fingerprint, session] : byTicket)
    saved[fingerprint] = {
        {"clide", session.clide},       {"number", session.number},
        {"device", session.device},     {"expiryMs", session.expiry.UnixMilliseconds()},
        {"replaced", session.replaced}, {"content", session.contentName},
    };
  const std::string text = saved.dump();
  SafeFiles::Write(file, Bytes(text.begin(), text.end()));
}

std::string Sessions::Open(const std::string& clide, const std::string& device) {
  std::erase_if(byTicket, [](const auto& entry) { return entry.second.expiry <= SystemClock::Read(); });
  std::int64_t latest = 0;
  for (const auto& [fingerprint, session] : byTicket) latest = std::max(latest, session.number);
  const std::string ticket = RandomText(16);
  Extend(byTicket[Fingerprint(ticket)] = {.clide = clide, .number = latest + 1, .device = device});
  return ticket;
}

void Sessions::Use(Session& session, int connection) {
  if (std::exchange(session.connection, connection) != 0) return;
  for (auto& [ticket, other] : byTicket) {
    if (&other == &session || other.clide != session.clide || other.number > session.number || other.replaced) continue;
    const bool isElsewhere = other.device != session.device && other.connection != 0;
    if (isElsewhere && OnReplaced) OnReplaced(other.connection);
    other = {.clide = other.clide, .expiry = other.expiry, .replaced = true};
  }
  Save();
}

void Sessions::EndAllOf(const std::string& clide) {
  std::erase_if(byTicket, [&](const auto& entry) { return entry.second.clide == clide; });
  Save();
}

Session* Sessions::Find(const std::string& ticket) {
  const auto found = byTicket.find(Fingerprint(ticket));
  return found != byTicket.end() && found->second.expiry > SystemClock::Read() ? &found->second : nullptr;
}

void Sessions::Extend(Session& session) {
  session.expiry = SystemClock::Read() + lifetime;
  Save();
}

void Sessions::SetContent(Session& session, const std::string& name) {
  if (std::exchange(session.contentName, name) != name) Save();
}

}  // namespace lumaro::server
