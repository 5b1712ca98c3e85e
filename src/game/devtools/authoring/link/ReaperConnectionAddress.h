#pragma once

namespace lumaro {

// Finds this machine's address in the local network, for a workstation on another machine.
struct ReaperConnectionAddress {
  static std::string GetIP4Address();  // "UNKNOWN IP" when there is none
};

}  // namespace lumaro
