#pragma once
#include "game/config/EndPoints.h"
#include "game/services/login/userservice/LoginRecords.h"
#include "net/hub/Login.h"

namespace lumaro {

class AuthProvider;
class QuickLogins;
struct AuthConfig;
struct QuickLogin;

// Selects the server and the credentials for each session. In a developer's build, a login screen may select them
// instead.
class LoginPicker final : public Object {
 public:
  using ShowScreen = Callback<LoginPicker*>;
  LoginPicker(lumaro::EndPoints endPoints, std::vector<Ref<AuthProvider>> providers, ShowScreen onShowDevLogin = {},
              ShowScreen onShowPlayerLogin = {});

  Task<net::Login> PickLogin();  // also sets the environment of EnvironmentPrefs
  void Online();
  void Mock();
  void OnlineOrMock();  // logs in with the device's current settings
  void QuickLogin(const lumaro::QuickLogin& login);
  // Selects any server and any credentials, for a login screen of developers. Throws if one of them is missing.
  void SetPicked(const net::EndPointConfig* endPoint, Ref<AuthConfig> authConfig);
  static void EnableDevLogin();  // shows the developers' login screen before the next login
  bool IsEndPointMock() const;   // this build has no server

  AuthProvider* GetProvider(LoginBy loginBy) const;  // null if the device has no such login

  const lumaro::EndPoints EndPoints;
  const std::vector<Ref<AuthProvider>> AuthProviders;  // all providers of the device
  const Ref<lumaro::QuickLogins> QuickLogins;

 private:
  void Show(const ShowScreen& screen, const char* whose);

  const ShowScreen OnShowDevLogin, OnShowPlayerLogin;
  std::optional<net::Login> picked;
};

}  // namespace lumaro
