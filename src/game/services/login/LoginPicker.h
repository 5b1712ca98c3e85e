#pragma once
#include "game/config/EndPoints.h"
#include "game/services/login/userservice/LoginRecords.h"
#include "net/hub/Login.h"

namespace lumaro {

class AuthProvider;
class QuickLogins;
struct QuickLogin;

// Decides for each session whether it is played with the server, with which, and as whom. A login screen may decide
// instead.
class LoginPicker final : public Object {
 public:
  using ShowScreen = Callback<LoginPicker*>;
  LoginPicker(lumaro::EndPoints endPoints, std::vector<Ref<AuthProvider>> providers, ShowScreen onShowDevLogin = {},
              ShowScreen onShowPlayerLogin = {});

  Task<net::Login> PickLogin();  // from then on EnvironmentPrefs are those of the picked environment
  void Online();
  void Mock();
  void OnlineOrMock();  // as this device plays at present
  void QuickLogin(const lumaro::QuickLogin& login);
  static void EnableDevLogin();  // the developer login screen comes before the next login
  bool IsEndPointMock() const;   // this build has no server

  AuthProvider* GetProvider(LoginBy loginBy) const;  // none: this device has no such login

  const lumaro::EndPoints EndPoints;
  const std::vector<Ref<AuthProvider>> AuthProviders;  // all that the device has
  const Ref<lumaro::QuickLogins> QuickLogins;

 private:
  void Show(const ShowScreen& screen, const char* whose);
  void SetPicked(const net::EndPointConfig* endPoint, std::vector<Ref<AuthProvider>> providers);

  const ShowScreen OnShowDevLogin, OnShowPlayerLogin;
  std::optional<net::Login> picked;
};

}  // namespace lumaro
