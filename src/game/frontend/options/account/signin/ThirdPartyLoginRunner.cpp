/*
 * Runs signing in and out as coroutines behind a loading screen and decides which account the
 * device opens next. SignIn() compares the account token before and after the provider's login:
 * the same token needs no restart, a missing one moves the sign-in to this account, and a
 * different one switches accounts or asks the player. A change of account is only noted in
 * needsToRestartForAccountChange, and RestartAppIfAccountChanged() acts on it once the result has
 * been shown. UnfinishedSignIn spans the whole attempt, so that an exception can undo it.
 */
#include "game/frontend/options/account/signin/ThirdPartyLoginRunner.h"

#include "game/frontend/options/account/signin/AccountBindingsConflictDialog.h"
#include "game/frontend/options/account/signin/AccountBindingsSignInResultDialog.h"
#include "game/frontend/options/account/signin/AccountBindingsSignOutConfirmDialog.h"
#include "game/services/comms/ConnectionNotice.h"
#include "game/services/login/LumaroLoginMigrationHandler.h"
#include "game/services/login/UnfinishedSignIn.h"
#include "game/services/login/providers/VorlaProvider.h"
#include "game/services/login/thirdparty/ThirdPartyLoginRegistrar.h"
#include "game/services/payments/PaymentSystem.h"
#include "game/ui/loading/LoadingScreenController.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/profile/UserCurrencies.h"
#include "logic/rewards/RewardTemplateExtensions.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/onboarding.h"
#include "model/config/rewards.h"

namespace lumaro {

static constexpr const char* kThirdPartyLogin = "ThirdPartyLogin";
static constexpr double kMinWaitTimeSecs = 1;  // a loading screen that only flashes would look like an error

static double SecondsSinceStart() { return FrameClock::Current().RealtimeSinceStartup(); }

// Counts from the start of the work, not from its end: with a minimum of 1 second, a login that
// took 0.4 seconds waits 0.6 more, and one that took 2 seconds does not wait.
static Task<> EnsureMinWaitTime(double startTime, double minWaitTimeSecs) {
  while (SecondsSinceStart() < startTime + minWaitTimeSecs) co_await NextFrame();
}

void ThirdPartyLoginRunner::OnSignInBtnClicked(Type providerType) {
  if (thirdPartyLoginRegistrar->IsLoggedIn(providerType)) {
    coroutineRunner->StartCoroutine(ShowSignOutConfirmation(providerType));
    return;
  }
  // Only signing in depends on the server. The sign-out above is offered without this check.
  if (!connection->CanAskServer()) return;
  const auto showResult = [this, providerType](bool wasSuccess) {
    coroutineRunner->StartCoroutine(ShowSignInResult(providerType, wasSuccess));
  };
  coroutineRunner->StartCoroutine(SignInCoroutine(providerType, {this, showResult}));
}

// The result points into the game config, so the caller must not delete it.
config::ThirdPartyLoginUiConfig* ThirdPartyLoginRunner::GetProviderUiConfig(Type providerType) const {
  for (config::ThirdPartyLoginUiConfig& row : gameConfig->ThirdPartyLoginUiConfigs)
    if (static_cast<Type>(row.providerType) == providerType) return &row;
  Logger::WarnCh(kThirdPartyLogin, Concat("No ThirdPartyLoginUiConfig found for ", EnumName(providerType)));
  return nullptr;
}

bool ThirdPartyLoginRunner::IsAccountAsNew() const {
  using Rewards = logic::BaseRewardTemplateExtensions;
  // What a player gets at the start does not count as progress. If the start gives 3 songs and 50
  // gems, an account with just these is still as new, and one with 51 gems is not. Without a start
  // config both limits stay 0, so a single unlocked song or gem makes the account worth asking
  // about.
  int songs = 0, gems = 0;
  if (const auto* start = gameConfig->FtueConfig ? gameConfig->FtueConfig->StartingCurrencyRewards.get() : nullptr) {
    songs = int(Rewards::GetAllBeatmapRewards(start->Rewards).Beatmaps().size());
    gems = Rewards::GetCurrencyAmount(start->Rewards, profile->Currencies->HardCurrencyDefinition());
  }
  return profile->Beatmaps->TotalStartedCount() == 0 && !profile->HasMadeAnyInAppPurchase() &&
         !paymentSystem->HasUnfinishedPurchase() && profile->Beatmaps->NumUnlockedSongs() <= songs &&
         profile->Currencies->ActualHardCurrencyAmount() <= gems;
}

void ThirdPartyLoginRunner::TellChanged(Type providerType) {
  thirdPartyLoginChangedSignal->Dispatch({providerType, thirdPartyLoginRegistrar->IsLoggedIn(providerType)});
}

void ThirdPartyLoginRunner::RestartAppIfAccountChanged() {
  // Clears the flag before dispatching, so that a second call does not restart again.
  if (std::exchange(needsToRestartForAccountChange, false)) restartForAccountChange->Dispatch({});
}

// ---- Signing in

Task<> ThirdPartyLoginRunner::SignInCoroutine(Type providerType, Callback<bool> onSignInComplete) {
  const Ref<IThirdPartyLoginProvider> provider = thirdPartyLoginRegistrar->GetProvider(providerType);
  // The flag is set before the first wait, so a second tap cannot slip in while the first sign-in
  // is under way.
  if (!provider || sequenceRunning) co_return;
  sequenceRunning = true;
  std::exception_ptr failure;
  try {
    co_await SignIn(provider);
  } catch (...) {
    // Kept for later, so that sequenceRunning is cleared on both paths. Otherwise one failure
    // would block every further sign-in.
    failure = std::current_exception();
  }
  sequenceRunning = false;
  if (failure) {
    // On failure the attempt is undone and the loading screen hidden before the exception goes on.
    // Neither the signal nor the callback is reached then.
    UnfinishedSignIn::Undo();
    loadingScreenController->Hide();
    std::rethrow_exception(failure);
  }
  TellChanged(providerType);
  onSignInComplete(provider->IsLoggedIn());
}

Task<> ThirdPartyLoginRunner::SignIn(Ref<IThirdPartyLoginProvider> provider) {
  const double startTime = SecondsSinceStart();
  // The login may replace the stored token, so the old one is kept for comparing and for putting
  // back.
  const std::string currentVorla = VorlaProvider::Vorla();
  // Has to come before the logout and the login, which already change what an undo must restore.
  UnfinishedSignIn::Begin();
  // Forgets the choice that the player made for an earlier sign-in.
  LumaroLoginMigrationHandler::SetAutoResolveOnRestart(AutoResolveMode::None);
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default);
  thirdPartyLoginRegistrar->LogoutProviders();
  const ThirdPartyLoginResult result = co_await provider->UserRequestedLogin();

  const std::string newVorla = VorlaProvider::Vorla();
  bool hasConflict = false;
  if (newVorla.empty() && !currentVorla.empty()) {
    // The new sign-in has no account yet, and this account is linked to another sign-in. The new one replaces it.
    LumaroLoginMigrationHandler::SetAutoResolveOnRestart(AutoResolveMode::MigrateLocalToCloudSave);
    // The login left no token. Putting the old one back keeps this account open, and the restart
    // then moves the sign-in to it.
    VorlaProvider::SetVorla(currentVorla);
    needsToRestartForAccountChange = true;
  } else if (newVorla != currentVorla) {
    Logger::LogCh(kThirdPartyLogin, "The sign-in belongs to another account");
    hasConflict = !IsAccountAsNew();
    if (hasConflict) {
      // While the question is open, the device holds its own token and does not log in with the
      // provider by itself. A restart before the answer thus comes back to this account.
      VorlaProvider::SetVorla(currentVorla);
      provider->SetAutomaticLoginEnabled(false);
    } else {
      needsToRestartForAccountChange = true;  // switching loses nothing
      openedClide = result.NewClide;
    }
  }
  // With a conflict the attempt stays unfinished until the player has answered.
  if (!hasConflict) UnfinishedSignIn::End();
  co_await EnsureMinWaitTime(startTime, kMinWaitTimeSecs);
  co_await loadingScreenController->HideCoroutine();
  if (!hasConflict) co_return;

  const std::optional<ConflictResolution> choice = co_await ResolveAccountConflict(result.NewClide);
  if (choice) {
    // Switching only needs the other account's token. Keeping leaves the current token in place
    // and has the restart move the sign-in to it.
    if (choice == ConflictResolution::UseNewAccount) VorlaProvider::SetVorla(newVorla);
    else LumaroLoginMigrationHandler::SetAutoResolveOnRestart(AutoResolveMode::MigrateLocalToCloudSave);
    provider->SetAutomaticLoginEnabled(true);
    needsToRestartForAccountChange = true;
  } else {
    // Without a choice the provider is logged out, so SignInCoroutine() reports that the player is
    // not signed in. The token was already put back above, and no restart is needed.
    provider->SystemRequestedLogout();
  }
  UnfinishedSignIn::End();
}

Task<std::optional<ThirdPartyLoginRunner::ConflictResolution>> ThirdPartyLoginRunner::ResolveAccountConflict(
    std::string newClide) {
  const auto dialog = co_await screenManager->GetScreen<AccountBindingsConflictDialog>();
  // A dialog that cannot be had counts as no choice, so neither account is given up.
  if (!dialog) co_return std::nullopt;
  Completion<std::optional<bool>> switches;
  dialog->Populate(newClide, {this, [switches](std::optional<bool> chosen) mutable { switches.Set(chosen); }});
  dialog->Enter();
  const std::optional<bool> answer = co_await switches;
  // The answer has three states: empty for neither account, true for the new one, false for the
  // current one.
  if (!answer) co_return std::nullopt;
  co_return *answer ? ConflictResolution::UseNewAccount : ConflictResolution::KeepCurrentAccount;
}

Task<> ThirdPartyLoginRunner::ShowSignInResult(Type providerType, bool wasSuccess) {
  const auto dialog = co_await screenManager->GetScreen<AccountBindingsSignInResultDialog>();
  // Without the dialog nobody would tap Continue, so the pending restart has to be triggered here.
  if (!dialog) co_return RestartAppIfAccountChanged();
  dialog->Populate(providerType, GetProviderUiConfig(providerType), wasSuccess,
                   {this, &ThirdPartyLoginRunner::RestartAppIfAccountChanged});
  // Set only when the account was switched without asking. It is taken out so that a later result
  // does not name it again.
  if (const std::string clide = std::exchange(openedClide, {}); !clide.empty()) dialog->TellWhichAccountOpens(clide);
  // SignIn() resets this mode at its start, so any value other than None belongs to the sign-in
  // just made.
  if (LumaroLoginMigrationHandler::AutoResolveOnRestart() != AutoResolveMode::None) dialog->TellThatSignInMoves();
  dialog->Enter();
}

// ---- Signing out

Task<> ThirdPartyLoginRunner::ShowSignOutConfirmation(Type providerType) {
  const auto dialog = co_await screenManager->GetScreen<AccountBindingsSignOutConfirmDialog>();
  if (!dialog) co_return;
  Completion<bool> choice;
  dialog->Populate(providerType, GetProviderUiConfig(providerType),
                   {this, [choice](bool signsOut) mutable { choice.Set(signsOut); }});
  dialog->Enter();
  if (co_await choice) co_await SignOutCoroutine(providerType);
  // Closes after the sign-out has finished. The dialog is tested again because it may have gone
  // during the wait.
  if (dialog) dialog->Close();
}

Task<> ThirdPartyLoginRunner::SignOutCoroutine(Type providerType) {
  const double startTime = SecondsSinceStart();
  co_await loadingScreenController->ShowCoroutine(LoadingScreenType::Default);
  if (const Ref<IThirdPartyLoginProvider> provider = thirdPartyLoginRegistrar->GetProvider(providerType))
    provider->SystemRequestedLogout();
  co_await EnsureMinWaitTime(startTime, kMinWaitTimeSecs);
  // Sent while the loading screen still covers the buttons, so that they have changed by the time
  // it goes.
  TellChanged(providerType);
  co_await loadingScreenController->HideCoroutine();
}

}  // namespace lumaro
