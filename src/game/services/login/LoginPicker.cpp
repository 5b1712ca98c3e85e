#include "game/services/login/LoginPicker.h"

#include "game/config/LoginPrefs.h"
#include "game/services/login/EnvironmentPrefs.h"
#include "game/services/login/providers/QuickLoginProvider.h"
#include "game/services/login/providers/VorlaProvider.h"

namespace lumaro {

using net::EndPointConfig;

static void Remember(bool online) {
  LoginPrefs::SetOnline(online);
  LoginPrefs::SetShowDevLogin(false);
  LoginPrefs::SetShowPlayerLogin(false);
}

LoginPicker::LoginPicker(lumaro::EndPoints endPoints, std::vector<Ref<AuthProvider>> providers,
                         ShowScreen onShowDevLogin, ShowScreen onShowPlayerLogin)
    : EndPoints(std::move(endPoints)),
      AuthProviders(std::move(providers)),
      OnShowDevLogin(std::move(onShowDevLogin)),
      OnShowPlayerLogin(std::move(onShowPlayerLogin)) {}

Task<net::Login> LoginPicker::PickLogin() {
  picked.reset();
  const EndPointConfig* usual = EndPoints.Default();
  if (LoginPrefs::ShowDevLogin()) Show(OnShowDevLogin, "dev");
  else if (LoginPrefs::ShowPlayerLogin()) Show(OnShowPlayerLogin, "player");
  else if (LoginPrefs::Online() && !(usual && usual->IsMock())) Online();
  else Mock();
  while (!picked) co_await NextFrame();
  EnvironmentPrefs::SetEnvironment(picked->EndPoint.name);
  co_return *picked;
}

void LoginPicker::Online() {
  Remember(/*online=*/true);
  SetPicked(EndPoints.Default(), AuthProviders);
}

void LoginPicker::Mock() {
  Remember(/*online=*/false);
  const EndPointConfig mock = EndPointConfig::Mock();
  SetPicked(&mock, {New<TemporaryVorlaProvider>("mock")});
}

void LoginPicker::QuickLogin(const lumaro::QuickLogin& login) {
  const auto known = New<QuickLogins>();
  known->Use(login);
  for (const Ref<AuthProvider>& provider : AuthProviders)
    if (provider->IsCrossDevice()) provider->SignOut();
  SetPicked(EndPoints.Get(login.environment),
            {New<QuickLoginProvider>(login, Callback<const lumaro::QuickLogin&>(known, &QuickLogins::Use))});
}

void LoginPicker::Show(const ShowScreen& screen, const char* whose) {
  if (screen) return screen(this);
  Logger::WarnCh(net::LOG_CH, Concat("Attempted to show the ", whose, " login but no action to show UI registered"));
  Online();
}

void LoginPicker::SetPicked(const EndPointConfig* endPoint, std::vector<Ref<AuthProvider>> providers) {
  if (!endPoint) throw Error("No endpoint picked");
  if (providers.empty()) throw Error("No auth providers picked");
  picked = net::Login{*endPoint, New<AuthConfig>(LoginBy::UNKNOWN, std::move(providers))};
}

}  // namespace lumaro
