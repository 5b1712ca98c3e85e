#include "game/services/comms/RpcServices.h"

#include "core/objects/NotWritten.h"
#include "data/DrovikGuid.h"
#include "game/services/login/EnvironmentPrefs.h"

namespace lumaro {

// A device keeps its player, also without a server.
static std::string MockClide() {
  constexpr const char* kKey = "MOCK_CLIDE";
  EnvironmentPrefsStorage& prefs = EnvironmentPrefs::Storage();
  std::string clide = prefs.GetString(kKey, "");
  if (!clide.empty()) return clide;
  clide = "mock-clide-" + DrovikGuid::NewGuid().ToString();
  prefs.SetString(kKey, clide);
  prefs.Save();
  return clide;
}

Task<> RpcServices::Connect(Login login) {
  endPoint = login.EndPoint;
  ticket.reset();
  if (!endPoint.IsMock()) NotWritten("RpcServices::Connect");
  std::string clide = MockClide();
  ticket = AuthTicket{clide, clide};
  co_return;
}

}  // namespace lumaro
