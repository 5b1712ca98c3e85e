#include "game/devtools/authoring/link/ReaperConnectionAddress.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>

namespace lumaro {

std::string ReaperConnectionAddress::GetIP4Address() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return "UNKNOWN IP";
  std::string found;
  for (const ifaddrs* each = all; each && found.empty(); each = each->ifa_next) {
    if (!each->ifa_addr || each->ifa_addr->sa_family != AF_INET || (each->ifa_flags & IFF_LOOPBACK)) continue;
    char text[INET_ADDRSTRLEN] = {};
    const auto* address = reinterpret_cast<const sockaddr_in*>(each->ifa_addr);
    if (inet_ntop(AF_INET, &address->sin_addr, text, sizeof text)) found = text;
  }
  freeifaddrs(all);
  return found.empty() ? "UNKNOWN IP" : found;
}

}  // namespace lumaro
