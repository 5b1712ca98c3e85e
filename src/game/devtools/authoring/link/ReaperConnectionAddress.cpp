#include "game/devtools/authoring/link/ReaperConnectionAddress.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if_arp.h>

#include <cerrno>
#include <fstream>
#include <system_error>

#include "engine/app/EngineLog.h"

namespace lumaro {

// Returns false for a VPN, for example, whose address the workstation cannot reach.
static bool IsWiredOrWireless(const char* networkInterface) {
  int kind = 0;
  std::ifstream(Concat("/sys/class/net/", networkInterface, "/type")) >> kind;
  return kind == ARPHRD_ETHER;  // wireless ones, too
}

std::string ReaperConnectionAddress::GetIP4Address() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) {
    Logger::Log("Reaper", "Exception getting IPAddress:", std::generic_category().message(errno));
    return "UNKNOWN IP";
  }
  std::string found;
  for (const ifaddrs* each = all; each && found.empty(); each = each->ifa_next) {
    if (!each->ifa_addr || each->ifa_addr->sa_family != AF_INET) continue;
    char text[INET_ADDRSTRLEN] = {};
    const auto* address = reinterpret_cast<const sockaddr_in*>(each->ifa_addr);
    if (!inet_ntop(AF_INET, &address->sin_addr, text, sizeof text)) continue;
    EngineLog::Write(EngineLogKind::Log, Concat(">> REAPER ADDRESSES ", text, " IPv4"));
    if (IsWiredOrWireless(each->ifa_name)) found = text;
  }
  freeifaddrs(all);
  return found.empty() ? "UNKNOWN IP" : found;
}

}  // namespace lumaro
