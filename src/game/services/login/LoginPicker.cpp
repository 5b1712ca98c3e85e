#include "game/services/login/LoginPicker.h"

#include "game/services/login/EnvironmentPrefs.h"
#include "game/services/login/LoginPrefs.h"

namespace lumaro {

const EndPointConfig* EndPoints::Get(std::string_view name) const {
  auto found = std::ranges::find(EnvironmentEndPoints, name, &EndPointConfig::name);
  return found == EnvironmentEndPoints.end() ? nullptr : &*found;
}

static void Remember(bool online) {
  LoginPrefs::SetOnline(online);
  LoginPrefs::SetShowDevLogin(false);
  LoginPrefs::SetShowPlayerLogin(false);
}

void LoginPicker::Online() {
  Remember(/*online=*/true);
  SetPicked(EndPoints.Default());
}

void LoginPicker::Mock() {
  Remember(/*online=*/false);
  EndPointConfig mock = EndPointConfig::Mock();
  SetPicked(&mock);
}

void LoginPicker::SetPicked(const EndPointConfig* endPoint) {
  if (!endPoint) throw Error("No endpoint picked");
  picked = *endPoint;
}

void LoginPicker::ShowPlayerLogin() {
  if (onShowPlayerLogin) return onShowPlayerLogin(this);
  Logger::WarnCh("comms", "Attempted to show the player login but no action to show UI registered");
  Online();
}

Task<Login> LoginPicker::PickLogin() {
  picked.reset();
  const EndPointConfig* usual = EndPoints.Default();
  if (LoginPrefs::ShowDevLogin() || LoginPrefs::ShowPlayerLogin()) ShowPlayerLogin();
  else if (LoginPrefs::Online() && !(usual && usual->IsMock())) Online();
  else Mock();
  while (!picked) co_await NextFrame();
  EnvironmentPrefs::SetEnvironment(picked->name);
  co_return Login{*picked};
}

}  // namespace lumaro
