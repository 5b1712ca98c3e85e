#pragma once
#include "engine/app/PlatformServices.h"
#include "game/services/login/social/BaseSocialAuthProvider.h"
#include "game/services/login/social/NoxSocialUser.h"
#include "game/services/login/userservice/AccountCommands.h"

namespace lumaro {

class SignInWithGoogleAuthProvider;

// Signs the player in with Google, through the device's SDK. The identity is then added to each login, or attached to
// the account at once. If the SDK does not answer in time, the sign-in counts as refused.
class NoxSocialSignInWithGoogle final : public BaseNoxSocial<NoxSocialUser> {
 public:
  enum class AutoSignInMode { Always, Never, IfSignedInLastTime };
  // Under this key, the device stores whether the player was signed in last time.
  static constexpr const char* StaticAutomaticLoginKey = "NoxSocial_SignInWithGoogleAutomatic";

  // `webServerId` is the game server's client id at Google. Without it, the SDK is not used.
  NoxSocialSignInWithGoogle(Ref<lumaro::LoginManager> loginManager, std::string webServerId, AutoSignInMode signInMode);
  static bool ShouldAutoSignIn(AutoSignInMode mode);
  static bool StaticAutomaticLoginEnabled();

  bool WebServerIdSet() const { return !webServerId.empty(); }
  bool LoggedIn() const { return localUser && !localUser->id.empty(); }
  Ref<SocialAuthProvider> GetAuthTokenProvider() override;

  Task<> Init() override;
  Task<> UserRequestedLogin() override;
  // Signs in, and attaches the identity to this account. If the identity belongs to another account, the device gets
  // that account's token.
  Task<GetLoginOrAttachCommand::CmdResult> UserRequestedLoginAndSyncWithServer(Ref<UserService> userService);
  Task<> UserRequestedLogout() override;
  void SystemRequestedLogout() override { LogOut(); }

 protected:
  std::string AutomaticLoginKey() const override;

 private:
  Task<> SignInToGoogle();
  void OnSignInResponse(const GoogleSignIn::Account& account);
  void LogOut();

  const std::string webServerId;
  Ref<SignInWithGoogleAuthProvider> provider;
};

class SignInWithGoogleAuthProvider final : public BaseSocialAuthProvider<NoxSocialUser, NoxSocialSignInWithGoogle> {
 public:
  using BaseSocialAuthProvider::BaseSocialAuthProvider;
  LoginBy GetLoginBy() const override { return LoginBy::SIGN_IN_WITH_GOOGLE; }
  bool IsCrossDevice() const override { return true; }
  void Populate(AllInOneLoginCommand& command) override;
};

}  // namespace lumaro
