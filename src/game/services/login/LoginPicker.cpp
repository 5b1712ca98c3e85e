#include "game/services/login/LoginPicker.h"

#include "game/config/EnvironmentPrefs.h"
#include "game/config/LoginPrefs.h"
#include "game/services/login/providers/QuickLoginProvider.h"
#include "game/services/login/providers/VorlaProvider.h"

namespace lumaro {

using net::EndPointConfig;

static Ref<AuthConfig> LoginWith(std::vector<Ref<AuthProvider>> providers) {
  return New<AuthConfig>(LoginBy::UNKNOWN, std::move(providers));
}

static void Remember(bool online) {
  LoginPrefs::SetOnline(online);
  LoginPrefs::SetShowDevLogin(false);
  LoginPrefs::SetShowPlayerLogin(false);
}

LoginPicker::LoginPicker(lumaro::EndPoints endPoints, std::vector<Ref<AuthProvider>> providers,
                         ShowScreen onShowDevLogin, ShowScreen onShowPlayerLogin)
    : EndPoints(std::move(endPoints)),
      AuthProviders(std::move(providers)),
      QuickLogins(New<lumaro::QuickLogins>()),
      OnShowDevLogin(std::move(onShowDevLogin)),
      OnShowPlayerLogin(std::move(onShowPlayerLogin)) {}

Task<net::Login> LoginPicker::PickLogin() {
  picked.reset();
  if (LoginPrefs::ShowDevLogin()) Show(OnShowDevLogin, "dev");
  else if (LoginPrefs::ShowPlayerLogin()) Show(OnShowPlayerLogin, "player");
  else OnlineOrMock();
  while (!picked) co_await NextFrame();
  EnvironmentPrefs::SetEnvironment(picked->EndPoint.name);
  co_return *picked;
}

void LoginPicker::OnlineOrMock() {
  if (LoginPrefs::Online() && !IsEndPointMock()) Online();
  else Mock();
}

void LoginPicker::EnableDevLogin() { LoginPrefs::SetShowDevLogin(true); }

bool LoginPicker::IsEndPointMock() const {
  const EndPointConfig* usual = EndPoints.Default();
  return usual && usual->IsMock();
}

void LoginPicker::Online() {
  Remember(/*online=*/true);
  SetPicked(EndPoints.Default(), LoginWith(AuthProviders));
}

void LoginPicker::Mock() {
  Remember(/*online=*/false);
  const EndPointConfig mock = EndPointConfig::Mock();
  SetPicked(&mock, LoginWith({New<TemporaryVorlaProvider>("mock")}));
}

void LoginPicker::QuickLogin(const lumaro::QuickLogin& login) {
  QuickLogins->Use(login);
  // Comes first, because it fails when the environment has no endpoint.
  SetPicked(EndPoints.Get(login.environment),
            LoginWith({New<QuickLoginProvider>(
                login, Callback<const lumaro::QuickLogin&>(QuickLogins.get(), &lumaro::QuickLogins::Use))}));
  for (const Ref<AuthProvider>& provider : AuthProviders)
    if (provider->IsCrossDevice()) provider->SignOut();
}

AuthProvider* LoginPicker::GetProvider(LoginBy loginBy) const {
  const auto found = std::ranges::find(AuthProviders, loginBy, &AuthProvider::GetLoginBy);
  return found == AuthProviders.end() ? nullptr : found->get();
}

void LoginPicker::Show(const ShowScreen& screen, const char* whose) {
  if (screen) return screen(this);
  Logger::WarnCh(net::LOG_CH, Concat("Attempted to show the ", whose, " login but no action to show UI registered"));
  if (EndPoints.Default()) Online();
  else Mock();
}

void LoginPicker::SetPicked(const EndPointConfig* endPoint, Ref<AuthConfig> authConfig) {
  if (!endPoint) throw Error("No endpoint picked");
  if (!authConfig) throw Error("No authconfig picked");
  if (authConfig->Providers.empty()) throw Error("No auth providers picked");
  picked = net::Login{*endPoint, std::move(authConfig)};
}

}  // namespace lumaro
