#include "game/frontend/musiclibrary/AppleMusicSyncDialog.h"

#include "game/app/contexts/PauseResumeOrRestartEvent.h"
#include "game/app/device/NativeUtils.h"
#include "game/app/events/AutoDetach.h"
#include "game/frontend/musiclibrary/AppleMusicSyncPanels.h"
#include "game/frontend/navigation/SongCollectionEvents.h"
#include "game/frontend/options/OptionsDialog.h"
#include "game/frontend/rewards/GenericRewardProcess.h"
#include "game/services/analytics/VantorAppAnalytics.h"
#include "game/services/musiclibrary/MusicKitLog.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "game/ui/screens/ScreenManager.h"
#include "logic/analytics/VantorAnalyticsConstants.h"
#include "logic/campaign/songs/CampaignSongsSystem.h"
#include "logic/campaign/songs/UserBeatmaps.h"
#include "logic/platform/VexorLegacyClient.h"
#include "logic/profile/SmallSubProfiles.h"
#include "logic/rewards/transactions/Transaction.h"
#include "model/config/beatmaps.h"
#include "model/config/game.h"
#include "model/config/songs.h"
#include "model/config/sounds.h"
#include "model/vantor.commands/campaign.h"

namespace lumaro {

using musickit::MusicKitNativeInterface;
using musickit::MusicKitStatusType;
using Panel = AppleMusicSyncDialogPanel;

// Ids of translations.
static constexpr const char* kConnecting = "apple-music-progress-bar-connecting";
static constexpr const char* kRefreshingAccount = "apple-music-progress-bar-refreshing-account";
static constexpr const char* kRequestingPermission = "apple-music-progress-bar-request-library-permission";
static constexpr const char* kRetrievingPlaylists = "apple-music-progress-bar-retrieving-playlists";
static constexpr const char* kSyncingPlaylist = "apple-music-progress-bar-syncing-playlist";
static constexpr const char* kScanningForReward = "apple-music-progress-bar-scanning-for-reward";

template <class... P> void AppleMusicSyncDialog::Log(const P&... pieces) const {
  musickit::LogIfVerbose(*developerSettings, pieces...);
}

// ---- Opening and closing

void AppleMusicSyncDialog::Open(ScreenManager& screens, EntryLocationType from) {
  screens.RequestScreen<AppleMusicSyncDialog>(
      {&screens, [from](AppleMusicSyncDialog* dialog) {
         if (!dialog) return;
         dialog->SetupForEntry(from);
         dialog->Enter();
       }});
}

void AppleMusicSyncDialog::OnInjected() {
  PromoInterstitialDialog::OnInjected();
  for (const Ref<UIButton>& button : closeButtons)
    button->AddListener({this, [this] { CloseBecause(ReasonForClose::Cancelled); }});
}

void AppleMusicSyncDialog::OnStarted() {
  signupUI->Setup(
      {this, [this] { Press(onSignupButtonPressed); }}, {this, [this] { CloseBecause(ReasonForClose::Cancelled); }});
  syncCompleteUI->Setup({this, [this] { Press(onSyncCompleteButtonPressed); }});
  AutoSignalDetach::Add(*pauseResumeOrRestart, {this, &Self::OnPauseResumeOrRestart}, *this);
}

void AppleMusicSyncDialog::Setup(const Ptr<config::PromoInterstitialTemplate>& promo, Callback<bool> whenComplete) {
  PromoInterstitialDialog::Setup(promo, std::move(whenComplete));
  SetupForEntry(EntryLocationType::Interstitial);
}

void AppleMusicSyncDialog::Enter(Callback<> onTransitionComplete) {
  reasonForClose = ReasonForClose::Unknown;
  PromoInterstitialDialog::Enter(std::move(onTransitionComplete));
  SendAudioTrigger(gameConfig->Audio->AppleMusicSyncUIStart());
  ShowPanel({});
}

void AppleMusicSyncDialog::OnTransitionInComplete() {
  PromoInterstitialDialog::OnTransitionInComplete();
  Start(entryLocationType == EntryLocationType::Upsell ? UpsellFlow() : HandleDefaultEntry());
}

void AppleMusicSyncDialog::Start(Task<> next) {
  EndFlow();
  flow = RunWhileOpen(std::move(next));
}

void AppleMusicSyncDialog::EndFlow() {
  StopTask(flow);
  activeAction = ActiveActionType::None;
  onSignupButtonPressed = {};
  onSyncCompleteButtonPressed = {};
}

void AppleMusicSyncDialog::Close(Callback<> onClosed) {
  if (CanClose()) {
    Log("Closing because of", EnumName(reasonForClose));
    EndFlow();
    SendAudioTrigger(gameConfig->Audio->AppleMusicSyncUIEnd());
  }
  PromoInterstitialDialog::Close(std::move(onClosed));
}

// A claimed reward is always presented, even if the player closes the dialog in another way than with its button.
void AppleMusicSyncDialog::CloseBecause(ReasonForClose reason) {
  if (!CanClose()) return;
  if (onSyncCompleteButtonPressed) return Press(onSyncCompleteButtonPressed);
  reasonForClose = reason;
  Close();
}

BackKey AppleMusicSyncDialog::OnBackKey() {
  if (!CanClose()) return BackKey::Stays;
  CloseBecause(ReasonForClose::Cancelled);
  return CanClose() ? BackKey::Stays : BackKey::Done;  // if there is a reward, the dialog closes a little later
}

void AppleMusicSyncDialog::Press(Callback<>& action) {
  if (const Callback<> once = std::exchange(action, {})) once();
}

// ---- Choosing what to show, depending on the status

struct AppleMusicSyncDialog::StatusPopup {
  MusicKitStatusType status;
  AnalyticsUIViewType view;
  const char *header, *body;
};

void AppleMusicSyncDialog::RefreshVisualState() {
  using enum MusicKitStatusType;
  using enum AnalyticsUIViewType;
  constexpr const char* kDisabledTitle = "apple-music-feature-disabled-title";
  constexpr const char* kDisabledBody = "apple-music-feature-disabled-body";
  constexpr const char* kCapabilitiesTitle = "apple-music-incorrect-capabilities-title";
  constexpr const char* kCapabilitiesBody = "apple-music-incorrect-capabilities-body";
  static constexpr StatusPopup kPopups[] = {
      {Unknown, AppleMusicDisabledState, kDisabledTitle, kDisabledBody},
      {DisabledDueToPlatform, AppleMusicDisabledState, kDisabledTitle, kDisabledBody},
      {DisabledDueToFeatureOff, AppleMusicDisabledState, kDisabledTitle, kDisabledBody},
      {DisabledDueToActiveRequirement, AppleMusicDisabledState, kDisabledTitle, kDisabledBody},
      {DisabledDueToMusicLibraryNotSupported, AppleMusicDisabledState, kDisabledTitle, kDisabledBody},
      {DisabledDueToMusicLibraryRestricted, AppleMusicLibraryRestricted, "apple-music-library-restricted-title",
       "apple-music-library-restricted-body"},
      {DisabledDueToNoCapabilities, AppleMusicNoCapabilities, kCapabilitiesTitle, kCapabilitiesBody},
      {DisabledDueToErrorRequestingCapabilities, AppleMusicErrorRequestingCapabilities, kCapabilitiesTitle,
       kCapabilitiesBody},
      {DisabledDueToHavingAppleMusicButCannotWriteToLibrary, AppleMusicNoWriteCapabilities, kCapabilitiesTitle,
       kCapabilitiesBody}};

  if (!dialogState || activeAction != ActiveActionType::None) return;
  const MusicKitStatusType status = musicKitStatus->Status();
  if (status == DisabledDueToMusicLibraryDenied) return ShowLibraryDeniedPopup();
  if (status == MusicLibraryPermissionNotDetermined || status == EligibleForAppleMusic) {
    ShowSignupState();
    onSignupButtonPressed = {this, [this] { Start(SignupFlow()); }};
    return;
  }
  const auto popup = std::ranges::find(kPopups, status, &StatusPopup::status);
  if (popup == std::end(kPopups)) return;
  TrackView(popup->view);
  ShowPopupWithOKButton(popup->header, popup->body);
}

Task<> AppleMusicSyncDialog::HandleDefaultEntry() {
  if (musicKitStatus->Status() == MusicKitStatusType::FullyEnabled) co_await SyncFlow();
  else RefreshVisualState();
}

// ---- Signing up

Task<> AppleMusicSyncDialog::UpsellFlow() {
  activeAction = ActiveActionType::Upsell;
  Completion<> pressed;
  ShowSignupState();
  onSignupButtonPressed = {this, [pressed]() mutable { pressed.Set(); }};
  co_await pressed;
  activeAction = ActiveActionType::None;
  const MusicKitStatusType status = musicKitStatus->Status();
  if (status == MusicKitStatusType::EligibleForAppleMusic ||
      status == MusicKitStatusType::MusicLibraryPermissionNotDetermined)
    co_await SignupFlow();
  else co_await HandleDefaultEntry();
}

Task<> AppleMusicSyncDialog::RequestPermission() {
  activeAction = ActiveActionType::RequestLibraryPermission;
  co_await ShowProgressPopupAndWait(kRequestingPermission, 1);
  Completion<> answered;
  nativeInterface->RequestMusicLibraryAuthorization(
      {this, [answered](MusicKitNativeInterface::SKCloudServiceAuthorizationStatus) mutable { answered.Set(); }});
  co_await answered;
  co_await ShowProgressPopupAndWait(kRefreshingAccount, 1);
  co_await musicKitStatus->RefreshStatusCoroutine();
}

Task<bool> AppleMusicSyncDialog::EnsurePermission() {
  using enum AnalyticsUIViewType;
  using enum MusicKitNativeInterface::SKCloudServiceAuthorizationStatus;
  if (musicKitStatus->Status() != MusicKitStatusType::MusicLibraryPermissionNotDetermined) co_return true;
  Log("Signup but not determined so asking for permission");
  TrackView(AppleMusicLibraryRequestAccess);
  co_await RequestPermission();
  const bool isAuthorised = nativeInterface->GetAuthorizationStatus() == SKCloudServiceAuthorizationStatusAuthorized;
  TrackView(isAuthorised ? AppleMusicLibraryRequestAccessApproved : AppleMusicLibraryRequestAccessDenied);
  if (isAuthorised && musicKitStatus->Status() == MusicKitStatusType::EligibleForAppleMusic) co_return true;
  activeAction = ActiveActionType::None;
  co_await HandleDefaultEntry();
  co_return false;
}

Task<> AppleMusicSyncDialog::SignupFlow() {
  using SignupResult = MusicKitNativeInterface::PresentAppleMusicSignupResultCode;
  const bool signsUp = co_await EnsurePermission();
  if (!signsUp) co_return;
  Log("Continuing to signup with status:", EnumName(musicKitStatus->Status()));
  activeAction = ActiveActionType::SignUp;
  co_await ShowProgressPopupAndWait(kConnecting, 1);
  Completion<SignupResult> answered;
  nativeInterface->PresentAppleMusicSignup({this, [answered](SignupResult result) mutable { answered.Set(result); }});
  const SignupResult result = co_await answered;
  if (result != SignupResult::Success) {
    activeAction = ActiveActionType::None;
    TrackSignup(/*success=*/false);
    TrackView(AnalyticsUIViewType::AppleMusicSignUpError);
    ShowPopupWithOKButton("apple-music-signup-error-title", "apple-music-signup-error-body");
    co_return;
  }
  co_await ShowProgressPopupAndWait(kRefreshingAccount, 5);
  co_await musicKitStatus->RefreshStatusCoroutine();
  activeAction = ActiveActionType::None;
  TrackSignup(/*success=*/musicKitStatus->Status() == MusicKitStatusType::FullyEnabled);
  co_await HandleDefaultEntry();
}

// ---- The sync

Task<> AppleMusicSyncDialog::SyncFlow() {
  using SyncResultType = SyncResult::SyncLikedSongsResultType;
  activeAction = ActiveActionType::Syncing;
  co_await ShowProgressPopupAndWait(kConnecting, 1);
  SyncResult result = co_await musicKitController->SyncLikedSongs({this, &Self::OnSyncProgress});
  co_await musicKitStatus->RefreshStatusCoroutine();
  activeAction = ActiveActionType::None;
  Log("Sync Result:", EnumName(result.Result));
  if (result.Result != SyncResultType::Success) {
    Logger::WarnCh(musickit::kMusicKitChannel, "Error syncing playlist, error:", EnumName(result.Result));
    co_return co_await ShowSyncError();
  }
  Log("Lumaro Playlist HREF:", result.LumaroPlaylist ? result.LumaroPlaylist->href : "");
  co_await FinishSync(result.SignupRewards.value_or(Songs()));
}

void AppleMusicSyncDialog::OnSyncProgress(const SyncProgress& progress) {
  using enum SyncProgress::SyncLikedSongsProgressType;
  if (activeAction != ActiveActionType::Syncing) return;
  switch (progress.ProgressType) {
    case SigningIn:
    case GettingStorefront: return ShowInProgressState(kConnecting, progress.Progress);
    case GettingUserPlaylists: return ShowInProgressState(kRetrievingPlaylists, progress.Progress);
    case CreatingPlaylist:
    case AddingSongsToPlaylist: return ShowInProgressState(kSyncingPlaylist, progress.Progress);
    case ScanningLibraryForReward: return ShowInProgressState(kScanningForReward, progress.Progress);
    case GetPlaylistContents: return;
  }
}

Task<> AppleMusicSyncDialog::ShowSyncError() {
  co_await musicKitStatus->RefreshStatusCoroutine();
  ShowPopupWithOKButton("apple-music-sync-playlist-error-title", "apple-music-sync-playlist-error-body");
}

Task<> AppleMusicSyncDialog::FinishSync(Songs matchedSongs) {
  using Names = logic::VantorAnalyticsConstants;
  const bool isFirstSync = !userMusicKit->HasReceivedSyncReward();
  if (isFirstSync)
    appAnalytics->TrackEvent(DynamicEvent(Names::AppleMusicLoginEvent).Add("apple_placement", Placement()));
  appAnalytics->TrackEvent(DynamicEvent(Names::AppleMusicSyncEvent).Add("apple_placement", Placement()));
  Ref<logic::Transaction> reward;
  if (isFirstSync) reward = co_await ClaimReward(std::move(matchedSongs));

  Completion<> pressed;
  onSyncCompleteButtonPressed = {this, [pressed]() mutable { pressed.Set(); }};
  ShowSyncComplete(/*hasReward=*/bool(reward));
  co_await pressed;

  constexpr float kSecondsUntilRewards = 1;
  if (reward) {
    reasonForClose = ReasonForClose::SyncCompleteWithReward;
    // These tasks continue after the dialog has been destroyed.
    RunToTheEnd(ClearHomeScreen(kSecondsUntilRewards));
    RunToTheEnd(PresentReward(reward, TakeCompletion()));
    co_await Wait(kSecondsUntilRewards);
  } else {
    reasonForClose = ReasonForClose::SyncCompleteWithoutReward;
    musicKitStatus->RefreshStatus();
  }
  Close();
}

// If src/logic rejects a command, the session ends. So the songs are checked here first.
Task<Ref<logic::Transaction>> AppleMusicSyncDialog::ClaimReward(Songs matchedSongs) {
  co_await vexorClient->Answered();
  if (userMusicKit->HasReceivedSyncReward()) co_return nullptr;
  if (matchedSongs.empty()) Log("Want to give reward now. Couldn't match song though.");
  auto audit = New<vantor::commands::ClaimAppleMusicSignup_VexorAudit>(gameConfig->Root());
  for (const Ptr<config::BeatmapTemplate>& song : matchedSongs) {
    if (userBeatmaps->IsOwned(song.get()) || !campaignSongs->IsUserPlayable(song.get())) continue;
    Log("Want to give reward now. Going to reward beatmap:", song->idLabel,
        " because matched song:", song->Song()->idLabel);
    audit->matchedBeatmaps_id.push_back(song->id);
  }
  co_return vexorClient->ExecuteAndCaptureEvent<logic::Transaction>(audit);
}

Task<> AppleMusicSyncDialog::PresentReward(Ref<logic::Transaction> reward, Callback<bool> report) {
  co_await genericRewardProcess->ShowRewardsProcess({.Transaction = reward, .HandleCurrencyRewardAsPopup = true});
  if (report) report(/*continueWithPopupFlow=*/true);
  musicKitStatus->RefreshStatus();
}

// Closes what covers the home screen, so that the player sees the rewards there.
Task<> AppleMusicSyncDialog::ClearHomeScreen(float delay) {
  co_await Wait(delay);
  const Ref<OptionsDialog> options = screenManager->Container().GetScreen<OptionsDialog>();
  if (options && options->State() == ScreenState::Active) options->CloseFromAnotherUIOnTop();
  eventBus->Fire(ShowSongCollectionEvent{ShowSongCollectionEvent::Style::WantsHide});
}

// ---- Returning from the device's settings

void AppleMusicSyncDialog::OnPauseResumeOrRestart(PauseResumeOrRestartEvent event) {
  Log("OnPauseResumeOrRestartEvent ", EnumName(event.Action));
  if (event.Action != PauseResumeOrRestart::Resumed || State() != ScreenState::Active) return;
  if (activeAction == ActiveActionType::EnablePermissionInSettings) Start(CheckPermissionAgain());
}

Task<> AppleMusicSyncDialog::CheckPermissionAgain() {
  Log("Resumed when sent out to enable permission...if the app hasn't restarted then they've not done anything");
  activeAction = ActiveActionType::EnablePermissionInSettings;
  co_await ShowProgressPopupAndWait(kRefreshingAccount, 1);
  co_await musicKitStatus->RefreshStatusCoroutine();
  activeAction = ActiveActionType::None;
  co_await HandleDefaultEntry();
}

// ---- The panels

void AppleMusicSyncDialog::ShowPanel(std::optional<Panel> panel) {
  if (!dialogState) return;
  const bool showedProgress = dialogState->GetStateActive(Panel::ShowProgress);
  for (Panel each : {Panel::CanSignup, Panel::ShowPopup, Panel::ShowProgress, Panel::SyncComplete})
    dialogState->SetStateActive(each, each == panel);
  const bool showsProgress = panel == Panel::ShowProgress;
  if (showsProgress == showedProgress) return;
  SendAudioTrigger(showsProgress ? gameConfig->Audio->AppleMusicSyncProgressStart()
                                 : gameConfig->Audio->AppleMusicSyncProgressEnd());
}

void AppleMusicSyncDialog::ShowSignupState() {
  ShowPanel(Panel::CanSignup);
  TrackView(AnalyticsUIViewType::AppleMusicSignUp);
}

void AppleMusicSyncDialog::ShowInProgressState(const std::string& textId, float progress) {
  ShowPanel(Panel::ShowProgress);
  inProgressUI->Setup(textId, progress);
}

Task<> AppleMusicSyncDialog::ShowProgressPopupAndWait(std::string textId, float delay) {
  ShowInProgressState(textId);
  co_await Wait(delay);
}

void AppleMusicSyncDialog::ShowSyncComplete(bool hasReward) {
  ShowPanel(Panel::SyncComplete);
  TrackView(AnalyticsUIViewType::AppleMusicSyncComplete);
  syncCompleteUI->RefreshAndShow(hasReward);
}

void AppleMusicSyncDialog::ShowPopupWithOKButton(const char* headerId, const char* bodyId) {
  popupUI->SetupPopup(headerId, bodyId, {{"button-ok", {this, [this] { CloseBecause(ReasonForClose::Error); }}}});
  ShowPanel(Panel::ShowPopup);
}

void AppleMusicSyncDialog::ShowLibraryDeniedPopup() {
  TrackView(AnalyticsUIViewType::AppleMusicLibraryDenied);
  const Callback<> openSettings{
      this, [this] {
        activeAction = ActiveActionType::EnablePermissionInSettings;
        NativeUtils::OpenApplicationSettings();
      }};
  popupUI->SetupPopup(
      "apple-music-library-denied-title", "apple-music-library-denied-body",
      {{"button-device-settings", openSettings},
       {"button-close", {this, [this] { CloseBecause(ReasonForClose::Error); }}}});
  ShowPanel(Panel::ShowPopup);
}

// ---- Analytics

std::string AppleMusicSyncDialog::Placement() const { return std::string(EnumName(entryLocationType)); }

void AppleMusicSyncDialog::TrackView(AnalyticsUIViewType view) {
  appAnalytics->TrackEvent(DynamicEvent("app.view").Add("app_funnel_page", EnumName(view)));
}

void AppleMusicSyncDialog::TrackSignup(bool success) {
  appAnalytics->TrackEvent(
      DynamicEvent(logic::VantorAnalyticsConstants::AppleMusicSignupEvent)
          .Add("apple_placement", Placement())
          .Add("signup_success", success));
}

}  // namespace lumaro
