/*
 * Turns the callbacks of the Google SDK into tasks with a time limit, and keeps the resulting user
 * in localUser. Both the silent sign-in of Init and the interactive one of SignInToGoogle end in
 * OnSignInResponse, which alone decides whether there is a user. From there the identity reaches
 * the server in one of two ways: Populate adds it to the next login, or
 * UserRequestedLoginAndSyncWithServer sends it at once. A stored preference, changed by signing in
 * and out, controls whether Init tries at all.
 */
#include "game/services/login/thirdparty/NoxSocialSignInWithGoogle.h"

#include "engine/app/PlatformServices.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/login/userservice/UserService.h"

namespace lumaro {

using CmdResult = GetLoginOrAttachCommand::CmdResult;

static constexpr std::size_t kShortestWebServerId = 10;
static constexpr float kSilentSignInLimit = 10;        // seconds; the start of the game waits for it
static constexpr float kInteractiveSignInLimit = 180;  // seconds; the player may have to type a password

static GoogleSignIn& GoogleSdk() { return *PlatformServices::Current().googleSignIn; }

// Looks once per frame whether the callback has set the answer. The callback holds a copy of the
// completion, so an answer after the limit only sets that copy and no longer changes the user.
static Task<GoogleSignIn::Account> AnswerWithin(Completion<GoogleSignIn::Account> answer, float limit) {
  for (float waited = 0; waited < limit && !answer.Done(); waited += FrameClock::Current().UnscaledDeltaTime())
    co_await NextFrame();
  // Asked again after the loop, so an answer that arrives in the last frame still counts.
  if (answer.Done()) co_return co_await answer;
  // The empty user id makes OnSignInResponse treat this as a failed sign-in.
  co_return GoogleSignIn::Account{"Timeout", "", ""};
}

NoxSocialSignInWithGoogle::NoxSocialSignInWithGoogle(
    Ref<lumaro::LoginManager> loginManager, std::string id, AutoSignInMode signInMode)
    : BaseNoxSocial(std::move(loginManager), ShouldAutoSignIn(signInMode)), webServerId(std::move(id)) {
  GoogleSdk().Configure(webServerId, /*wantsIdToken=*/true);
  if (webServerId.empty()) Logger::WarnCh(kLoginChannel, "NoxSocialSignInWithGoogle: webServerId not set");
  else if (webServerId.size() < kShortestWebServerId)
    Logger::WarnCh(kLoginChannel, "NoxSocialSignInWithGoogle: webServerId possibly invalid:", webServerId);
}

// Static, because the constructor needs the result for its base class. For IfSignedInLastTime, the
// preference is read at that moment and stays the default of this object, even if the player signs
// in later.
bool NoxSocialSignInWithGoogle::ShouldAutoSignIn(AutoSignInMode mode) {
  switch (mode) {
    case AutoSignInMode::Always: return true;
    case AutoSignInMode::Never: return false;
    case AutoSignInMode::IfSignedInLastTime: return StaticAutomaticLoginEnabled();
  }
  throw OutOfRangeError("An unknown way to sign in automatically");
}

bool NoxSocialSignInWithGoogle::StaticAutomaticLoginEnabled() {
  return New<EnginePlayerPrefsStorage>()->GetInt(StaticAutomaticLoginKey, 0) > 0;
}
std::string NoxSocialSignInWithGoogle::AutomaticLoginKey() const { return StaticAutomaticLoginKey; }

Ref<SocialAuthProvider> NoxSocialSignInWithGoogle::GetAuthTokenProvider() {
  // One provider is reused, because it remembers between Populate and HandleResult whether it took
  // part in the login.
  if (!provider) provider = New<SignInWithGoogleAuthProvider>(this);
  return provider;
}

// ---- Signing in

Task<> NoxSocialSignInWithGoogle::Init() {
  if (!WebServerIdSet() || !AutomaticLoginEnabled()) co_return;
  Completion<GoogleSignIn::Account> answer;
  GoogleSdk().SignInSilently({this, [answer](const GoogleSignIn::Account& account) mutable { answer.Set(account); }});
  // A failure here leaves the preference as it is, so the next start tries again.
  OnSignInResponse(co_await AnswerWithin(answer, kSilentSignInLimit));
}

Task<> NoxSocialSignInWithGoogle::SignInToGoogle() {
  // The old user goes first, so that neither the early return nor the wait leaves a previous
  // identity in place.
  localUser = nullptr;
  if (!WebServerIdSet()) {
    Logger::WarnCh(kLoginChannel, "NoxSocialSignInWithGoogle.SignInToGoogle() - webServerId NOT SET UP");
    co_return;
  }
  Logger::InfoCh(kLoginChannel, "NoxSocialSignInWithGoogle.SignInToGoogle()");
  Completion<GoogleSignIn::Account> answer;
  GoogleSdk().SignIn({this, [answer](const GoogleSignIn::Account& account) mutable { answer.Set(account); }});
  OnSignInResponse(co_await AnswerWithin(answer, kInteractiveSignInLimit));
  // Failure and timeout also switch the automatic sign-in off, unlike in Init.
  SetAutomaticLoginEnabled(bool(localUser));
  Logger::InfoCh(
      kLoginChannel,
      "NoxSocialSignInWithGoogle.SignInToGoogle done. Was successfully logged in:", localUser ? "True" : "False");
}

void NoxSocialSignInWithGoogle::OnSignInResponse(const GoogleSignIn::Account& account) {
  localUser = nullptr;
  if (account.userId.empty()) {
    Logger::InfoCh(kLoginChannel, Concat("NoxSocialSignInWithGoogle sign in failed. result status: ", account.status));
    return;
  }
  Logger::InfoCh(kLoginChannel, Concat("NoxSocialSignInWithGoogle.OnSignedResponse() => ",
                                       BeginningOf(account.userId, 4), ", tokenLength: ", account.idToken.size()));
  // An id without a token cannot be proved to the server, so it counts as signed out.
  if (account.idToken.empty()) return;
  // The expiry date keeps its default, so this user's token never appears expired.
  localUser = New<NoxSocialUser>();
  localUser->id = account.userId;
  localUser->idToken = account.idToken;
}

Task<> NoxSocialSignInWithGoogle::UserRequestedLogin() {
  co_await SignInToGoogle();
  // The manager is held weakly and may be gone; the sign-in itself remains valid.
  if (localUser && loginManager) loginManager->OnIdentityChanged();
}

// Unlike UserRequestedLogin, this does not wait for the next login: it asks the server at once
// what the identity means for the account.
Task<CmdResult> NoxSocialSignInWithGoogle::UserRequestedLoginAndSyncWithServer(Ref<UserService> userService) {
  Logger::InfoCh(kLoginChannel, "NoxSocialSignInWithGoogle.UserRequestedLoginAndSyncWithServer");
  co_await SignInToGoogle();
  if (!localUser) {
    Logger::InfoCh(kLoginChannel, "NoxSocialSignInWithGoogle.UserRequestedLoginAndSyncWithServer .. failed to login");
    co_return CmdResult();
  }
  const auto command = New<GetLoginOrAttachCommand>(LoginBy::SIGN_IN_WITH_GOOGLE, localUser->id, localUser->idToken);
  co_await userService->Ask(command);
  // If the command brings no result, the caller gets the same value as after a failed sign-in.
  const CmdResult result = command->Result.value_or(CmdResult());
  // Otherwise Populate would add the refused identity to the next login, and the next start would
  // sign in with it again.
  if (!result.Success) LogOut();
  // The next login uses only this identity, so it gets its own account.
  if (result.WillCreateNewAccount && loginManager)
    loginManager->SignOut([](AuthProvider& each) { return each.GetLoginBy() != LoginBy::SIGN_IN_WITH_GOOGLE; });
  co_return result;
}

// ---- Signing out

void NoxSocialSignInWithGoogle::LogOut() {
  GoogleSdk().SignOut();
  localUser = nullptr;
  SetAutomaticLoginEnabled(false);
}

Task<> NoxSocialSignInWithGoogle::UserRequestedLogout() {
  LogOut();
  // The revert stands first in the condition, so the token is restored even if there is no manager
  // to tell.
  if (VorlaProvider::TryRevertToFirstVorla() && loginManager) loginManager->OnIdentityChanged();
  return {};
}

void SignInWithGoogleAuthProvider::Populate(AllInOneLoginCommand& command) {
  // HandleResult ignores the results of logins that did not carry this identity, and relies on
  // this flag for it.
  UsedLastLogin = IsSignedIn();
  if (!UsedLastLogin) return;
  command.Credentials->signInWithGoogleId = User()->id;
  command.Credentials->signInWithGoogleToken = User()->idToken;
}

}  // namespace lumaro
