#pragma once

namespace lumaro {

// This machine's address in the local network, for an author whose workstation runs on another one.
struct ReaperConnectionAddress {
  static std::string GetIP4Address();  // "UNKNOWN IP" when there is none
};

}  // namespace lumaro
