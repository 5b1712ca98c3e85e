#pragma once
#include "game/services/login/social/BaseNoxSocial.h"

namespace lumaro {

// Adds the signed-in user of a sign-in service to each login. `TPlatform` is the service's class, a BaseNoxSocial<U>,
// which owns this provider.
template <class U, class TPlatform>
class BaseSocialAuthProvider : public SocialAuthProvider {
 public:
  explicit BaseSocialAuthProvider(TPlatform* platform) : platform(platform) {}

  bool IsSignedIn() const override { return bool(User()); }
  std::string GetCurrentLoginId() const override { return User() ? User()->id : ""; }
  Task<> LoadCredentials() override {
    if (platform) co_await platform->Init();
  }
  Task<> SignIn() override {
    if (platform && !User()) co_await platform->UserRequestedLogin();
  }
  void SignOut() override {
    if (IsSignedIn()) platform->SystemRequestedLogout();
  }

  void HandleResult(const AllInOneLoginCommand& command) override {
    if (!UsedLastLogin || !platform) return;
    if (command.Status == ReqRepStatus::INVALID_TOKEN) return platform->SystemRequestedNewToken();
    // If the default is off, it was read before the player signed in, so it must not undo the sign-in.
    if (command.Result.IsSuccess() && platform->AutomaticSignInDefaultValue()) platform->ResetToDefault();
  }

 protected:
  Ref<U> User() const { return platform ? platform->LocalUser() : nullptr; }

 private:
  const Weak<TPlatform> platform;
};

}  // namespace lumaro
