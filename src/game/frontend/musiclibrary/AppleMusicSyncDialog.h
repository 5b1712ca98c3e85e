#pragma once
#include "game/frontend/promos/PromoInterstitialDialog.h"
#include "game/services/musiclibrary/MusicKitController.h"
#include "game/ui/motion/widgets/FlowMultiToggle.h"

namespace lumaro {

class AppleMusicSyncDialog_InProgress;
class AppleMusicSyncDialog_Popup;
class AppleMusicSyncDialog_Signup;
class AppleMusicSyncDialog_SyncComplete;
class DeveloperSettings;
class GenericRewardProcess;
class VantorAppAnalytics;
struct PauseResumeOrRestartEvent;
namespace logic {
class Transaction;
class UserMusicKit;
}  // namespace logic
namespace musickit {
class MusicKitNativeInterface;
class MusicKitStatus;
enum class MusicKitStatusType;
}  // namespace musickit

enum class AppleMusicSyncDialogPanel { CanSignup, ShowPopup, ShowProgress, SyncComplete };
class AppleMusicSyncDialogState final : public TypedFlowMultiToggle<AppleMusicSyncDialogPanel> {
 public:
  using State = AppleMusicSyncDialogPanel;
  using Authored = Fields<TypedFlowMultiToggle<AppleMusicSyncDialogPanel>>;
};

// Links the game to the player's music library. Depending on what is missing, it shows the sign-up offer, asks for
// permission, explains an error, or syncs the liked songs. The first sync gives a reward.
class AppleMusicSyncDialog final : public PromoInterstitialDialog {
 public:
  enum class EntryLocationType { Upsell, Options, Wishlist, Interstitial };

  static void Open(ScreenManager& screens, EntryLocationType from);
  void SetupForEntry(EntryLocationType from) { entryLocationType = from; }

  void Setup(const Ptr<config::PromoInterstitialTemplate>& promo, Callback<bool> whenComplete) override;
  void Enter(Callback<> onTransitionComplete = {}) override;
  void Close(Callback<> onClosed = {}) override;
  BackKey OnBackKey() override;
  void OnInjected() override;
  void OnStarted() override;

 private:
  enum class ActiveActionType { None, SignUp, EnablePermissionInSettings, RequestLibraryPermission, Syncing, Upsell };
  enum class ReasonForClose { Unknown, Cancelled, Error, SyncCompleteWithoutReward, SyncCompleteWithReward };
  enum class AnalyticsUIViewType {
    AppleMusicSignUp,
    AppleMusicSyncComplete,
    AppleMusicLibraryRestricted,
    AppleMusicLibraryDenied,
    AppleMusicNoCapabilities,
    AppleMusicNoWriteCapabilities,
    AppleMusicErrorRequestingCapabilities,
    AppleMusicDisabledState,
    AppleMusicSignUpError,
    AppleMusicLibraryRequestAccess,
    AppleMusicLibraryRequestAccessApproved,
    AppleMusicLibraryRequestAccessDenied
  };
  struct StatusPopup;
  using SyncResult = musickit::MusicKitController::SyncLikedSongsResult;
  using SyncProgress = musickit::MusicKitController::SyncLikedSongsProgress;
  using Songs = std::vector<Ptr<config::BeatmapTemplate>>;

  void OnTransitionInComplete() override;
  void Start(Task<> flow);  // replaces the flow that is running
  void EndFlow();
  void CloseBecause(ReasonForClose reason);

  Task<> HandleDefaultEntry();
  Task<> UpsellFlow();
  Task<> SignupFlow();
  Task<bool> EnsurePermission();  // false: the player no longer needs to sign up, and the dialog shows the next step
  Task<> RequestPermission();
  Task<> SyncFlow();
  Task<> ShowSyncError();
  Task<> FinishSync(Songs matchedSongs);
  Task<Ref<logic::Transaction>> ClaimReward(Songs matchedSongs);
  Task<> PresentReward(Ref<logic::Transaction> reward, Callback<bool> report);
  Task<> ClearHomeScreen(float delay);
  Task<> CheckPermissionAgain();
  void OnPauseResumeOrRestart(PauseResumeOrRestartEvent event);
  void OnSyncProgress(const SyncProgress& progress);

  void RefreshVisualState();
  void ShowPanel(std::optional<AppleMusicSyncDialogPanel> panel);
  void ShowSignupState();
  void ShowInProgressState(const std::string& textId, float progress = 0);
  Task<> ShowProgressPopupAndWait(std::string textId, float delay);
  void ShowSyncComplete(bool hasReward);
  void ShowPopupWithOKButton(const char* headerId, const char* bodyId);
  void ShowLibraryDeniedPopup();
  void Press(Callback<>& action);  // calls the action and clears it

  void TrackView(AnalyticsUIViewType view);
  void TrackSignup(bool success);
  std::string Placement() const;
  template <class... P> void Log(const P&... pieces) const;

  Inject<musickit::MusicKitStatus> musicKitStatus;
  Inject<musickit::MusicKitNativeInterface> nativeInterface;
  Inject<musickit::MusicKitController> musicKitController;
  Inject<Signal<PauseResumeOrRestartEvent>> pauseResumeOrRestart;
  Inject<logic::UserMusicKit> userMusicKit;
  Inject<logic::UserBeatmaps> userBeatmaps;
  Inject<logic::CampaignSongsSystem> campaignSongs;
  Inject<logic::VexorLegacyClient> vexorClient;
  Inject<VantorAppAnalytics> appAnalytics;
  Inject<DeveloperSettings> developerSettings;
  Inject<GenericRewardProcess> genericRewardProcess;

  Ref<AppleMusicSyncDialogState> dialogState;
  std::vector<Ref<UIButton>> closeButtons;
  Ref<AppleMusicSyncDialog_Signup> signupUI;
  Ref<AppleMusicSyncDialog_InProgress> inProgressUI;
  Ref<AppleMusicSyncDialog_Popup> popupUI;
  Ref<AppleMusicSyncDialog_SyncComplete> syncCompleteUI;

  TaskHandle flow;
  ActiveActionType activeAction = ActiveActionType::None;  // while it is set, a new status does not change the panel
  EntryLocationType entryLocationType = EntryLocationType::Options;
  ReasonForClose reasonForClose = ReasonForClose::Unknown;
  Callback<> onSignupButtonPressed, onSyncCompleteButtonPressed;

 public:
  using Self = AppleMusicSyncDialog;
  using Authored = Fields<PromoInterstitialDialog, &Self::dialogState, &Self::closeButtons, &Self::signupUI,
                          &Self::inProgressUI, &Self::popupUI, &Self::syncCompleteUI>;
};

}  // namespace lumaro
